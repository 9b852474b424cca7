/*
 * Keeps a camera on a sphere around a fixed point, from angles and a distance that each frame's
 * input changes before the camera is placed anew.
 */
namespace Ostrel.Stage;

/// <summary>A camera that looks at a point: dragging turns around it, the wheel comes nearer.</summary>
internal sealed class Orbit : Component
{
    private Vector3 middle;
    private float distance;
    private Vector2 angles = new(24, 20);
    private Vector2 last;

    internal static void Around(Camera camera, Vector3 middle, float distance)
    {
        var orbit = camera.Object.Add<Orbit>();
        (orbit.middle, orbit.distance) = (middle, distance);
        orbit.Place();
    }

    protected override void OnUpdate()
    {
        // The frame of the press turns nothing; it only leaves its pointer position in last for
        // the next one.
        if (Input.IsHeld(Key.MouseLeft) && !Input.WentDown(Key.MouseLeft))
        {
            var moved = (Input.Pointer - last) * 0.4f;
            angles = new Vector2(Math.Clamp(angles.X - moved.Y, -5, 89), angles.Y + moved.X);
        }

        last = Input.Pointer;
        // Multiplying keeps the distance above zero: two notches turn 10 into 8.1.
        distance *= MathF.Pow(0.9f, Input.Wheel);
        Place();
    }

    private void Place()
    {
        Object.Angles = new Vector3(angles.X, angles.Y, 0);
        // Forward follows from the angles, so they are set first.
        Object.Position = middle - Object.Forward * distance;
    }
}
