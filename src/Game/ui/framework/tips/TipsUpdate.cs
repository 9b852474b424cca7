namespace Ostrel.Game;

/// <summary>Drives the hints, once a frame. What fails in one of them is told and forgotten.</summary>
public class TipsUpdate : Component
{
    public event Action? onUpdate;

    protected override void OnLateUpdate() => onUpdate?.Invoke();
}
