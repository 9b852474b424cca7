namespace Ostrel.Game;

/// <summary>Brings taps on the field from the battle screen to the local player's view.</summary>
public sealed class InputManager
{
    public static InputManager Instance { get; } = new();

    public event Action? onClickEvent;

    /// <summary>Gives the place on the screen, in pixels.</summary>
    public event Action<Vector2>? onHoldTouch;

    public void notifyClickEvent() => onClickEvent?.Invoke();

    public void notifyHoldTouch(Vector2 posV2) => onHoldTouch?.Invoke(posV2);

    /// <summary>A press begins, or a drag ends. Nobody has to know.</summary>
    [NoCaller("nothing listens to the end of a drag")]
    public void Notify()
    {
    }
}
