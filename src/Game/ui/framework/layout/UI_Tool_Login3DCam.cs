namespace Ostrel.Game;

/// <summary>Screens wider than 16:9 see the scene from closer by, so that nothing missing comes into view.</summary>
public class UI_Tool_Login3DCam : Component
{
    private const float Usual = 16f / 9;
    private const float Widest = 20f / 9;

    /// <summary>The field of view on the widest screens, and on those of 16:9.</summary>
    public float minValue = 23, maxValue = 30;

    protected override void OnUpdate() => Need<Camera>().FieldOfView = fieldOfView((float)Screen.Width / Screen.Height);

    internal float fieldOfView(float shape) => float.Lerp(maxValue, minValue, Math.Clamp((shape - Usual) / (Widest - Usual), 0, 1));
}
