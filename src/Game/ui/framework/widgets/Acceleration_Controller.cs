namespace Ostrel.Game;

/// <summary>Turns an object to the side to which the player tilts his machine. Where that can't be felt, the pointer tells it.</summary>
public class Acceleration_Controller : Component
{
    private const float minSpeedY = 5;

    /// <summary>How far it turns, to the left and to the right.</summary>
    public float mineulerAngleY, maxeulerAngleY;

    /// <summary>Degrees in a second when the machine stands upright on its side. It starts fast and settles.</summary>
    public float speedY = 10, deltaVy = 0.1f;

    private float metaSpeedY;

    private static float tilt => Input.Acceleration != Vector3.Zero ? Input.Acceleration.X
        : Input.Pointer == Vector2.Zero ? 0
        : Math.Clamp(Input.Pointer.X * 2 / Screen.Width - 1, -1, 1);

    protected override void OnStarted() => metaSpeedY = speedY;

    protected override void OnUpdate()
    {
        var (step, angles) = (tilt * Frame.Delta, Object.LocalAngles);
        var yaw = angles.Y > 180 ? angles.Y - 360 : angles.Y;
        if ((step < 0 && yaw < mineulerAngleY) || (step > 0 && yaw > maxeulerAngleY))
        {
            speedY = metaSpeedY;
            return;
        }

        Object.LocalAngles = angles with { Y = yaw + (step * speedY) };
        speedY = Math.Max(speedY - deltaVy, minSpeedY);
    }
}
