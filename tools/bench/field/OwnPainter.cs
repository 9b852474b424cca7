/*
 * Draws the toy field with the engine itself. The constructor sets the screen's options, opens the
 * window and builds camera, sun, ground and toys, with a LateFight on request. DrawFrame moves on
 * by a fixed 1/60 of a second, so what a frame shows depends on how many came before and not on
 * how long they took.
 */
using Ostrel.Stage;

namespace Ostrel.Bench;

internal sealed class OwnPainter : IFieldPainter
{
    private readonly Window window;
    private const float FrameSeconds = 1 / 60f;

    private readonly List<SceneObject> things = new();
    private readonly LateFight? fight;

    /// <summary>
    /// With rich the picture gets four samples, a shadow and the sky, and keeps the light's own
    /// haze; without it these are one, 0, false and 0.
    /// </summary>
    internal OwnPainter(bool rich, bool fights = false)
    {
        Screen.VerticalSync = false;
        Screen.Samples = rich ? 4 : 1;
        window = Window.Open("Field", ToyField.Width, ToyField.Height);
        var view = new SceneObject("Camera") { Position = ToyField.Eye, Rotation = Space.LookAlong(ToyField.LookedAt - ToyField.Eye) };
        var camera = view.Add<Camera>();
        (camera.IsMain, camera.FieldOfView) = (true, ToyField.FieldOfView);
        var sun = new SceneObject("Daylight") { Angles = new Vector3(48, -35, 0) };
        var light = sun.Add<Daylight>();
        light.Shadow = rich ? 0.9f : 0;
        light.ShowsSky = rich;
        light.HazeEnd = rich ? light.HazeEnd : 0;
        things.AddRange([view, sun]);

        var ground = new SceneObject("Ground") { Position = new Vector3(0, -0.5f, 0), LocalScale = new Vector3(400, 1, 400) };
        var surface = ground.Add<MeshRenderer>();
        (surface.Mesh, surface.CastsShadow) = (Mesh.Box, false);
        surface.SharedMaterial = new Material { Colour = new Vector4(0.55f, 0.72f, 0.38f, 1) };
        things.Add(ground);
        for (var i = 0; i < ToyField.Count; i++)
        {
            var (position, yaw) = ToyField.PlaceOf(i);
            things.Add(WalkingToy.Make(position, yaw));
        }

        fight = fights ? new LateFight() : null;
    }

    public void DrawFrame()
    {
        // Both calls need the same seconds, as LateFight spots a shot's new start by the length of
        // one step.
        fight?.Advance(FrameSeconds);
        Frame.Step(FrameSeconds);
    }

    public void Dispose()
    {
        // The fight's shots are not among the things, so it clears them up itself, while the
        // window is still open.
        fight?.Dispose();
        foreach (var thing in things)
        {
            thing.ReleaseNow();
        }

        window.Dispose();
    }
}
