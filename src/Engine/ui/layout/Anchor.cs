namespace Ostrel.Engine;

/// <summary>
/// Keeps edges of the object's widget or panel at another one's. An edge has a share, 0 for the target's left
/// or lower edge and 1 for the right or upper one, and a distance from there. With both edges of an axis the size follows, with
/// one the position, with none neither.
/// </summary>
public sealed class Anchor : Component
{
    private static readonly Vector2 free = new(float.NaN, 0);

    /// <summary>Without one the parent, if it is a widget or a panel that an anchor sizes, or else the screen.</summary>
    public SceneObject? Target;
    public Vector2 Left = free;
    public Vector2 Right = free;
    public Vector2 Bottom = free;
    public Vector2 Top = free;

    protected internal override void OnEnabled()
    {
        LayoutQueue.Anchors.Add(this);
        LayOut();
    }

    protected internal override void OnDisabled() => LayoutQueue.Anchors.Remove(this);

    /// <summary>Happens before each picture; call it to read the new place at once.</summary>
    public void LayOut()
    {
        if (Object.Parent is not { } parent)
        {
            return;
        }

        var target = TargetArea(parent);
        var scale = Get<Button>()?.RestingScale ?? Object.LocalScale;
        var (widget, panel) = (Get<Widget>(), Get<Panel>());
        var size = widget?.Size ?? panel?.Size ?? Vector2.Zero;
        var pivot = widget?.Pivot.Share() ?? new Vector2(0.5f);

        // What scrolls has moved the object below the part that can be seen.
        var shift = widget == null && panel != null ? panel.ClipOffset * new Vector2(scale.X, scale.Y) : Vector2.Zero;
        var (x, width) = Fit(target.Left, target.Width, Left, Right, size.X, scale.X, pivot.X, Object.LocalPosition.X + shift.X);
        var (y, height) = Fit(target.Bottom, target.Height, Bottom, Top, size.Y, scale.Y, pivot.Y, Object.LocalPosition.Y + shift.Y);
        (x, y) = (x - shift.X, y - shift.Y);
        if (new Vector2(width, height) != size)
        {
            if (widget != null)
            {
                widget.Size = new Vector2(width, height);
            }

            if (panel != null)
            {
                panel.Size = new Vector2(width, height);
                Get<Arrangement>()?.LayOutSoon();
            }
        }

        if ((x, y) != (Object.LocalPosition.X, Object.LocalPosition.Y))
        {
            Object.LocalPosition = new Vector3(x, y, Object.LocalPosition.Z);
        }
    }

    /// <summary>Place and size on one axis.</summary>
    private static (float Place, float Size) Fit(
        float start, float length, Vector2 low, Vector2 high, float size, float scale, float pivot, float place)
    {
        var from = start + length * low.X + low.Y;
        var to = start + length * high.X + high.Y;
        if (!float.IsNaN(from) && !float.IsNaN(to))
        {
            return (from + (to - from) * pivot, scale == 0 ? size : (to - from) / scale);
        }

        if (!float.IsNaN(from))
        {
            return (from + size * scale * pivot, size);
        }

        return float.IsNaN(to) ? (place, size) : (to - size * scale * (1 - pivot), size);
    }

    /// <summary>Seen from the object's parent.</summary>
    private Area TargetArea(SceneObject parent)
    {
        var target = Target.Alive() ? Target : HasSize(parent) ? parent : null;
        if (target == null)
        {
            var half = new Vector3((float)Screen.Width / Screen.Height, 1, 0);
            return Between(parent, -half, half);
        }

        var area = target.Get<Widget>()?.Area ?? target.Get<Panel>()?.Area ?? default;
        return target == parent
            ? area
            : Between(parent, target.ToWorld(new Vector3(area.Left, area.Bottom, 0)), target.ToWorld(new Vector3(area.Right, area.Top, 0)));
    }

    private static bool HasSize(SceneObject parent) =>
        parent.Get<Widget>() != null || (parent.Get<Panel>() != null && parent.Get<Anchor>() != null);

    private static Area Between(SceneObject parent, Vector3 from, Vector3 to)
    {
        var (low, high) = (parent.ToLocal(from), parent.ToLocal(to));
        return new Area(low.X, low.Y, high.X, high.Y);
    }
}
