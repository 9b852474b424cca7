/*
 * Lays out one column for each value of FogCover.Look, with two pieces of ground in it, and hangs
 * a fog cover over each. A short routine on the cover gives it its look.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Fogs : Exhibit
{
    public override string About => "the fog over the other side: closed, with a gap over the ways, and open as far as its king";
    public override float BestMoment => 1.6f;

    public override void Show()
    {
        Studio.Build(new Vector3(0, 104, -78), 54, 52);
        var looks = Enum.GetValues<FogCover.Look>();
        for (var i = 0; i < looks.Length; i++)
        {
            // Centres the columns on x 0: three looks stand at -34, 0 and 34.
            var middle = (i - (looks.Length - 1) / 2f) * 34;
            Over(new Vector3(middle, 9, -16), new Vector3(26, 1, 44), looks[i]);
            Over(new Vector3(middle, 9, 28), new Vector3(30, 1, 30), looks[i]);
        }
    }

    private static void Over(Vector3 place, Vector3 size, FogCover.Look look)
    {
        Studio.Box(place with { Y = 0 }, size with { Y = 0.2f }, new Vector4(0.78f, 0.67f, 0.5f, 1)).CastsShadow = false;
        var cover = new SceneObject("Fog") { Position = place, LocalScale = size }.Add<FogCover>();
        // The look comes 0.3 seconds after the cover is made, so the cover has had time to start
        // before show is called.
        cover.StartRoutine(Later());

        IEnumerator Later()
        {
            yield return Wait.Seconds(0.3f);
            cover.show(look);
        }
    }
}
