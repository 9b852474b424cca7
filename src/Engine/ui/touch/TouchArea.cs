namespace Ostrel.Engine;

/// <summary>
/// Where an object of the interface can be touched, and what happens then. Switching it off leaves the look alone. With a size of
/// 0 it is as large as the object's widget or panel.
/// </summary>
public class TouchArea : BoxCollider
{
    private static readonly List<TouchArea> working = new();

    /// <summary>Hears of each tap, after those whom it was meant for.</summary>
    public static event Action<TouchArea>? AnyTapped;

    /// <summary>Every new touch that would go to something below this depth comes here, whatever it touches. In a window it is one of the window's depths: other windows count as far as they lie behind it.</summary>
    public int TakesAllBelow = int.MinValue;

    public Handlers Pressed = new();
    public Handlers Released = new();
    public Handlers Tapped = new();
    public Handlers DoubleTapped = new();
    public Handlers LongPressed = new();
    public Handlers LongPressEnded = new();
    public Handlers DragStarted = new();
    public Handlers Dragged = new();
    public Handlers DragEnded = new();

    /// <summary>Something that is dragged came over it, left it, or was let go on it: <see cref="Touches.Carried"/>.</summary>
    public Handlers DragEntered = new();
    public Handlers DragLeft = new();
    public Handlers Dropped = new();
    public Handlers Wheeled = new();

    public TouchArea() => Size = Vector3.Zero;

    /// <summary>In units from the object.</summary>
    public Area Area
    {
        get
        {
            if (Size != Vector3.Zero)
            {
                return Area.Around(new Vector2(Centre.X, Centre.Y), new Vector2(Size.X, Size.Y));
            }

            return Get<Widget>()?.Area ?? Get<Panel>()?.Area ?? default;
        }
    }

    internal static List<TouchArea> Known => working;

    /// <summary>The object's touch area, made when it has none.</summary>
    public static TouchArea Of(SceneObject thing) => thing.Get<TouchArea>() ?? thing.Add<TouchArea>();

    private protected virtual bool TakesTaps => true;

    /// <summary>Does what a tap does.</summary>
    public void Tap()
    {
        if (!TakesTaps)
        {
            return;
        }

        foreach (var listener in Object.Components.OfType<ITouchListener>().ToArray())
        {
            Touches.Guard(listener.OnTap);
        }

        Tapped.Run(Object);
        AnyTapped?.Invoke(this);
    }

    // Rays through the world don't stop at the interface, so these boxes keep a list of their own.
    protected internal override void OnEnabled() => working.Add(this);
    protected internal override void OnDisabled() => working.Remove(this);

    private protected override float Distance(Ray ray, Vector3 scale)
    {
        if (Size != Vector3.Zero)
        {
            return base.Distance(ray, scale);
        }

        var area = Area;
        (Centre, Size) = (new Vector3(area.Middle, 0), new Vector3(area.Width, area.Height, 0));
        var distance = base.Distance(ray, scale);
        (Centre, Size) = (default, default);
        return distance;
    }

    /// <summary>Whether the point of the interface's world lies on it, and what panels show of it there.</summary>
    internal bool Covers(Vector3 point)
    {
        if (!Contains(Area, Object, point))
        {
            return false;
        }

        for (var here = Object; here != null; here = here.Parent)
        {
            if (here.Get<Panel>() is { Working: true } panel && (panel.Alpha <= 0 && !FadesIn(here) || panel.Clips && !Contains(panel.Area, here, point)))
            {
                return false;
            }

            if (here != Object && here.Get<Widget>() is { Alpha: <= 0 } && !FadesIn(here))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>A window covers what lies behind it from its first frame on, or the second half of a double tap would go through it.</summary>
    private static bool FadesIn(SceneObject thing)
    {
        foreach (var component in thing.Components)
        {
            if (component is TweenAlpha { Playing: true } tween && (tween.Forward ? tween.To : tween.From) > 0)
            {
                return true;
            }
        }

        return false;
    }

    private static bool Contains(in Area area, SceneObject thing, Vector3 point)
    {
        var seen = thing.ToLocal(point);
        return area.Contains(new Vector2(seen.X, seen.Y));
    }
}
