/*
 * Makes a table of figures: a column for each of the 15 bodies and a row for each of the 6 clips,
 * 90 figures in all. Every figure is a separate copy that starts its clip within Show, so the
 * bodies can be compared at the same moment.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>Each sort of body does what skills ask of it, and falls.</summary>
public sealed class Gestures : Exhibit
{
    private static readonly string[] kinds =
    [
        "1_laobing", "4_mushi", "1_kulouzhanshi", "5_shanlingjuren", "1_xiulijiqiren", "4_shiguangzhishu", "2_yinghun", "h_shengqishi", "2_xuelang", "3_langqishi",
        "1_xueshanfeihu", "3_zhanche", "3_jipao", "4_zhanzhengfeiji", "1_xiaoxingdilei",
    ];

    private static readonly string[] clips = ["die", "cast", "smash", "stomp", "roar", "spin"];

    public override string About => "each sort of body falls, casts, smashes, stomps, roars and spins";

    public override void Show()
    {
        const float Across = 3.3f, Down = 4.2f;
        Studio.Build(new Vector3(0, 33, -27), 50, 45);
        Studio.Box(new Vector3(0, -0.03f, 0), new Vector3(90, 0.1f, 70), new Vector4(0.9f, 0.81f, 0.63f, 1)).CastsShadow = false;
        for (var kind = 0; kind < kinds.Length; kind++)
        {
            for (var clip = 0; clip < clips.Length; clip++)
            {
                // Each name must have a model, and the model a ModelAnimation, or Show stops here
                // with an exception.
                var figure = Model.Load(kinds[kind])!.Make(kinds[kind]);
                // Centred on the origin: x runs from -23.1 to 23.1, and z from 10.5 for "die",
                // farthest from the camera, down to -10.5 for "spin".
                figure.Position = new Vector3((kind - (kinds.Length - 1) / 2f) * Across, 0, ((clips.Length - 1) / 2f - clip) * Down);
                figure.Angles = new Vector3(0, 160, 0);
                figure.Get<ModelAnimation>()!.Play(clips[clip]);
            }
        }
    }
}
