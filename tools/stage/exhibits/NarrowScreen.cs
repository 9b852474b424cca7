using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>Figures in a list have a camera of their own, which must fit the list on every screen.</summary>
public sealed class NarrowScreen : Exhibit
{
    public override string About => "a camera inside a list: take it at 1280x720 and at 960x720";

    public override void Show()
    {
        var camera = Studio.Build(new Vector3(0, 2.2f, -8), 10, 45);
        camera.ParallelSize = 2.4f;
        camera.Object.Add<CamActivityScrollClipAdapter>();
        for (var i = 0; i < 5; i++)
        {
            WalkingToy.Make(new Vector3(i * 1.7f - 3.4f, 0, 0), 180);
        }
    }
}
