namespace Ostrel.Engine;

/// <summary>Pitch, yaw and roll in degrees; a roll turns on the flat.</summary>
public sealed class TweenAngles : Tween
{
    public Vector3 From, To;

    protected override void Show(float share) => Object.LocalAngles = From + (To - From) * share;
}
