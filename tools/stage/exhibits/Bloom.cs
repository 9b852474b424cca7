/*
 * Sets five toys in a row with a box behind each, and puts the bloom effect on the main camera. A
 * second camera looks straight down on the same scene and fills a small part of the screen.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Bloom : Exhibit
{
    public override string About => "an image effect: bright spots shine into their surroundings; a second camera in a corner";

    public override void Show()
    {
        var camera = Studio.Build(new Vector3(0, 3.2f, -7.5f), 14, 45);
        camera.Object.Add<MoblieBloom>().intensity = 1.2f;
        for (var i = 0; i < 5; i++)
        {
            WalkingToy.Make(new Vector3(i * 1.8f - 3.6f, 0, 0), 150 + i * 15);
            // The glow grows along the row, 0, 0.4, 0.8, 1.2 and 1.6, so one picture compares no
            // glow with a strong one.
            Studio.Box(new Vector3(i * 1.8f - 3.6f, 0.4f, 3), new Vector3(0.8f), new Vector4(1, 0.9f, 0.5f, 1)).SharedMaterial!.Glow = i * 0.4f;
        }

        var above = new SceneObject("Above") { Position = new Vector3(0, 12, 0), Angles = new Vector3(90, 0, 0) }.Add<Camera>();
        (above.Part, above.DrawOrder, above.ParallelSize) = (new Vector4(0.72f, 0.68f, 0.26f, 0.28f), 1, 3.5f);
    }
}
