/*
 * Puts the listener on the camera and lets a toy carry looping music around it. Walk moves the toy
 * along its path in each update. Strikes, on an object of its own, waits for clicks and sets a box
 * with a sound where the pointer meets the ground.
 */
namespace Ostrel.Stage;

public sealed class Places : Exhibit
{
    public override string About => "positional sound: music that walks around you; click the green and something strikes there";

    public override void Show()
    {
        var camera = Studio.Build(new Vector3(0, 14, -24), 28, 50);
        camera.Object.Add<SoundListener>();
        var toy = WalkingToy.Make(Vector3.Zero, 0);
        toy.LocalScale = new Vector3(2);
        toy.Add<Walk>();
        var music = toy.Add<SoundSource>();
        (music.Clip, music.Positional, music.Loop) = (SoundClip.Find("sounds/lobby"), true, true);
        music.Play();
        new SceneObject("Strikes").Add<Strikes>();
    }

    /// <summary>Comes close, passes from ear to ear and goes far away.</summary>
    private sealed class Walk : Component
    {
        protected override void OnUpdate()
        {
            // The path is an ellipse around z 22: x swings between -26 and 26, and z runs from
            // -10, near the camera at -24, to 54. A round takes Tau / 0.4, about 15.7 seconds.
            var way = Frame.Time * 0.4f;
            var next = new Vector3(MathF.Sin(way) * 26, 0, 22 - MathF.Cos(way) * 32);
            // The toy faces the way it is about to go, so this must come before the position
            // changes; afterwards the difference would be zero.
            Object.Rotation = Space.LookAlong(next - Object.Position);
            Object.Position = next;
        }
    }

    private sealed class Strikes : Component
    {
        private SceneObject? mark;

        protected override void OnUpdate()
        {
            if (!Input.WentDown(Key.MouseLeft))
                return;
            var ray = Camera.Main!.ScreenRay(Input.Pointer);
            // The ground is taken as the plane at height 0. A ray that doesn't meet it, as when
            // one clicks above the horizon, leaves the old mark in place.
            if (!new Plane3(Vector3.UnitY, Vector3.Zero).Hit(ray, out var distance))
                return;
            // The old box goes, with the sound source on it, before the new one comes, so there is
            // one mark at most.
            mark?.Release();
            mark = Studio.Box(ray.At(distance), Vector3.One, new Vector4(0.9f, 0.4f, 0.2f, 1)).Object;
            var source = mark.Add<SoundSource>();
            source.Positional = true;
            source.PlayOnce(SoundClip.Find("sounds/strike"));
        }
    }
}
