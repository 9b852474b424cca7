namespace Ostrel.Game;

/// <summary>On screens narrower than 16:9 the camera beside it sees more above and below, so that as much of the width stays in view.</summary>
public class KeepsWidth : Component
{
    private const float DesignShape = 16f / 9;

    private float opening;

    protected override void OnCreated() => opening = MathF.Tan(float.DegreesToRadians(Need<Camera>().FieldOfView / 2));

    protected override void OnUpdate()
    {
        var missing = Math.Max(1, DesignShape * Screen.Height / Screen.Width);
        Need<Camera>().FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(opening * missing));
    }
}
