namespace Ostrel.Engine;

/// <summary>A progress bar that the user sets by touching or dragging.</summary>
public sealed class Slider : ProgressBar, ITouchListener, IDragListener, IWheelListener
{
    /// <summary>Stands at the end of the bar.</summary>
    public SceneObject? Thumb;

    /// <summary>How many values there are; 0 for any.</summary>
    public int Steps;

    /// <summary>The user let go.</summary>
    public Handlers Released = new();

    void ITouchListener.OnPress(bool pressed)
    {
        if (pressed)
        {
            Follow();
        }
        else
        {
            Released.Run(Object);
        }
    }

    void IDragListener.OnDragStart() => Follow();
    void IDragListener.OnDrag(Vector2 step) => Follow();
    void IDragListener.OnDragEnd() { }
    void IWheelListener.OnWheel(float steps) => Set(Value + steps * (Steps > 1 ? 1f / (Steps - 1) : 0.05f));

    protected internal override void OnCreated()
    {
        TouchArea.Of(Object);
        base.OnCreated();
    }

    protected override void Show()
    {
        base.Show();
        if (!Thumb.Alive() || FullLength < 0)
        {
            return;
        }

        var (low, _) = Ends();
        var place = low + FullLength * Value;
        Thumb.LocalPosition = Upright ? Thumb.LocalPosition with { Y = place } : Thumb.LocalPosition with { X = place };
    }

    private void Follow()
    {
        var point = Object.ToLocal(InterfaceRoot.ToWorld(Touches.Position));
        var (low, high) = Ends();
        Set(((Upright ? point.Y : point.X) - low) / Math.Max(1, high - low));
    }

    private void Set(float share) => Value = Steps > 1 ? MathF.Round(share * (Steps - 1)) / (Steps - 1) : share;

    /// <summary>Where the bar starts and where it would end, seen from the object.</summary>
    private (float Low, float High) Ends()
    {
        if (!Bar.Alive())
        {
            return (0, 0);
        }

        var pivot = Bar.Pivot.Share();
        var at = Bar.Object == Object ? Vector3.Zero : Bar.Object.LocalPosition;
        var low = Upright ? at.Y - pivot.Y * FullLength : at.X - pivot.X * FullLength;
        return (low, low + FullLength);
    }
}
