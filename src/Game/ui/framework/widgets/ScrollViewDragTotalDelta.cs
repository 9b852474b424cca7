namespace Ostrel.Game;

/// <summary>How far its list has been drawn since it last asked for more.</summary>
public class ScrollViewDragTotalDelta : Component
{
    public float TotalDelta;

    protected override void OnEnabled() => TotalDelta = 0;
}
