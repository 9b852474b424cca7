namespace Ostrel.Game;

/// <summary>Puts a hint beside the finger, towards the middle of the screen, once its text has given it its size.</summary>
public class BesideTouch : Component
{
    private const float Distance = 40;

    /// <summary>What must not lie below the finger.</summary>
    public Widget frame;

    private Vector2 touched;

    protected override void OnCreated() => touched = Touches.Position;

    protected override void OnLateUpdate()
    {
        var place = Object.Parent!.ToLocal(InterfaceRoot.ToWorld(touched));
        var away = frame.Size / 2 + new Vector2(Distance);
        Object.LocalPosition = new Vector3(place.X + (place.X > 0 ? -away.X : away.X), place.Y + (place.Y > 0 ? -away.Y : away.Y), 0);
    }
}
