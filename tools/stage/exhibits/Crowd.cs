/*
 * Sets up 600 toys in 20 rows of 30 and gives their renderers to the batcher, which draws them in
 * merged meshes. A handler on the interface's drawing then puts a bar over each toy.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Crowd : Exhibit
{
    public override string About => "600 walking toys merged into a few large meshes, a small bar over each";

    public override void Show()
    {
        Studio.Build(new Vector3(0, 33, -28), 50, 45);
        MeshBatcherManager.initManager();
        var paint = new Material { Name = "Toys" };
        var toys = new List<SceneObject>();
        for (var i = 0; i < 600; i++)
        {
            // Toy 31 is in column 1 of row 1, at x -24.2 and z -15.2, and turned by 1147 % 360 =
            // 67 degrees, so that neighbours face different ways.
            toys.Add(WalkingToy.Make(new Vector3(i % 30 * 1.8f - 26, 0, i / 30 * 1.8f - 17), i * 37 % 360, paint));
            var body = toys[i].Get<SkinnedRenderer>()!;
            MeshBatcherManager.addRenderer(body);
            // The batcher has the renderer by now; left on, it would draw the toy a second time.
            body.Enabled = false;
        }

        var bar = new QuadVertex[]
        {
            new(new Vector2(-14, 0), default, 0xff40c040), new(new Vector2(-14, 4), default, 0xff60f060),
            new(new Vector2(14, 4), default, 0xff60f060), new(new Vector2(14, 0), default, 0xff40c040),
        };
        Drawing.Interface += canvas =>
        {
            foreach (var toy in toys)
            {
                // Worked out anew at each drawing, so the bars follow the camera. Whole pixels
                // keep their edges sharp.
                var place = Camera.Main!.WorldToScreen(toy.Position + new Vector3(0, 2.3f, 0));
                canvas.Draw(null, bar, Matrix3x2.CreateTranslation(MathF.Round(place.X), MathF.Round(place.Y)), 1, ClipArea.None);
            }
        };
    }
}
