/*
 * Places four walking toys with different materials in front of a row of boxes.
 */
namespace Ostrel.Stage;

public sealed class Toys : Exhibit
{
    public override string About => "lit, animated models with shadows, in several materials";

    public override void Show()
    {
        Studio.Build(new Vector3(0, 3.2f, -7.5f), 14, 45);
        WalkingToy.Make(new Vector3(-3, 0, 0), 150);
        WalkingToy.Make(new Vector3(-1, 0, 0.5f), 200, new Material { Colour = new Vector4(0.6f, 0.9f, 1, 1) });
        WalkingToy.Make(new Vector3(1, 0, 0), 170, new Material { Colour = new Vector4(1, 1, 1, 0.45f) });
        WalkingToy.Make(new Vector3(3, 0, 0.5f), 190, new Material { Glow = 0.35f });
        for (var i = 0; i < 7; i++)
        {
            // Heights repeat as 1, 1.5 and 2, and the centre is raised to half of that, so the
            // boxes stand on y = 0. They run from x = -7.5 to 7.5, in turn at depth 5 and 6.
            Studio.Box(new Vector3(i * 2.5f - 7.5f, 0.5f + i % 3 * 0.25f, 5 + i % 2), new Vector3(1, 1 + i % 3 * 0.5f, 1), new Vector4(0.5f + i * 0.07f, 0.8f - i * 0.06f, 0.55f, 1));
        }
    }
}
