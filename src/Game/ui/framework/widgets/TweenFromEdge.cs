namespace Ostrel.Game;

/// <summary>
/// Brings what hangs at the screen's edges from beyond them: its object or, when that has no anchor, all below it that have one. If the
/// object itself moved, they would hold on to the edges.
/// </summary>
public sealed class TweenFromEdge : Tween
{
    /// <summary>From its place to where it comes from.</summary>
    public Vector2 Away;

    /// <summary>Doesn't move with the others.</summary>
    public SceneObject? Stays;

    private Vector2 shown;

    protected override void Show(float share)
    {
        var step = Away * (1 - share) - shown;
        shown += step;
        foreach (var anchor in Get<Anchor>() is { } own ? [own] : Object.Children.Where(child => child != Stays).Select(static child => child.Get<Anchor>()))
        {
            if (anchor != null)
            {
                (anchor.Left.Y, anchor.Right.Y) = (anchor.Left.Y + step.X, anchor.Right.Y + step.X);
                (anchor.Bottom.Y, anchor.Top.Y) = (anchor.Bottom.Y + step.Y, anchor.Top.Y + step.Y);
            }
        }
    }
}
