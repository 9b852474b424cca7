namespace Ostrel.Engine;

/// <summary>
/// Lets the user move what lies below a clipping panel. Scrolling moves the panel's object, and the visible part against it; so
/// content has its place, and rows that come or go elsewhere don't move what is in view. At its start a list stays there, and shows
/// what is new. Derive from it to follow the drags.
/// </summary>
public class ScrollView : Component, IDragListener, IWheelListener
{
    private const float WheelStep = 90;
    private const float Friction = 4.5f;
    private const float Spring = 13;

    private Panel panel = null!;
    private Vector2 speed, wheelLeft;
    private bool dragging, moving, settingBar;
    private bool atStart = true;

    /// <summary>What is in view, and where it stood among the rest.</summary>
    private SceneObject? held;
    private Vector3 heldPlace;

    public ScrollWay Way;

    /// <summary>The side at which content starts and to which it clings while there is less of it than room. Can be changed at any time.</summary>
    public Pivot Start = Pivot.TopLeft;

    /// <summary>Whether content that was drawn out of the panel comes back.</summary>
    public bool KeepsWithin = true;

    /// <summary>Off for a list in a row of another one, which the wheel shall move.</summary>
    public bool Wheel = true;

    /// <summary>Shows the position, and sets it when it is a slider; its length tells nothing.</summary>
    public ProgressBar? Bar;

    /// <summary>
    /// These happen for each drag, also of a list that can't move; a step of the wheel is one whole drag. <see cref="Touches.Step"/>
    /// tells how far the pointer went.
    /// </summary>
    public Handlers DragStarted = new();
    public Handlers Dragged = new();
    public Handlers DragEnded = new();

    /// <summary>The content moved, and came to rest.</summary>
    public Handlers Moved = new();
    public Handlers Stopped = new();

    /// <summary>Each frame, when everything has its place in view.</summary>
    internal event Action? Settled;

    public Panel Panel => panel ??= Get<Panel>() ?? Object.Add<Panel>();

    /// <summary>What the content covers, seen from the object.</summary>
    public Area Content => FlatPlace.ContentOf(Object);

    /// <summary>From 0 at the start to 1 at the end.</summary>
    public Vector2 Position
    {
        get => PositionOf(Content);
        set
        {
            var (content, room) = (Content, Panel.Area);
            if (content.IsNothing)
            {
                return;
            }

            var start = Start.Share();
            var across = start.X == 1 ? 1 - value.X : value.X;
            var down = start.Y == 0 ? 1 - value.Y : value.Y;
            Stop();
            held = null;
            MoveBy(Allowed(new Vector2(
                room.Left - content.Left - across * Math.Max(0, content.Width - room.Width),
                room.Top - content.Top + down * Math.Max(0, content.Height - room.Height))));
            MoveBy(Missing(content));
        }
    }

    /// <summary>Back to where the content starts, also when the room changes with this frame's layout.</summary>
    public void Reset()
    {
        Position = Vector2.Zero;
        atStart = true;
    }

    /// <summary>Moves the content, whether or not it stays within.</summary>
    public void MoveBy(Vector2 way)
    {
        if (way == Vector2.Zero)
        {
            return;
        }

        atStart = false;
        Object.LocalPosition += new Vector3(way, 0);
        Panel.ClipOffset -= way;
        Moved.Run(Object);
    }

    /// <summary>Moves it so far in a short while. Whoever drags it meanwhile ends that.</summary>
    public void GlideBy(Vector2 way)
    {
        speed = Vector2.Zero;
        wheelLeft += way;
        moving = true;
    }

    public void Stop() => (speed, wheelLeft) = (Vector2.Zero, Vector2.Zero);

    public virtual bool Accepts(Vector2 direction) =>
        Way == ScrollWay.Both || Way == ScrollWay.Across == Math.Abs(direction.X) > Math.Abs(direction.Y);

    public virtual void OnDragStart()
    {
        Stop();
        (dragging, moving) = (true, true);
        DragStarted.Run(Object);
    }

    public virtual void OnDrag(Vector2 step)
    {
        Dragged.Run(Object);
        step = Allowed(step);

        // Beyond its end the content follows with growing weight.
        var missing = KeepsWithin ? Missing(Content) : Vector2.Zero;
        step *= 1 / (1 + missing.Length() / 60);
        if (Frame.RealDelta > 0)
        {
            speed = Vector2.Lerp(speed, step / Frame.RealDelta, 0.5f);
        }

        MoveBy(step);
    }

    public virtual void OnDragEnd()
    {
        dragging = false;
        DragEnded.Run(Object);
    }

    bool IWheelListener.TurnsWithWheel => Wheel;

    public virtual void OnWheel(float steps)
    {
        var way = Way == ScrollWay.Across ? new Vector2(steps * WheelStep, 0) : new Vector2(0, -steps * WheelStep);
        DragStarted.Run(Object);
        GlideBy(way);
        Touches.Step = way;
        Dragged.Run(Object);
        Touches.Step = Vector2.Zero;
        DragEnded.Run(Object);
    }

    protected internal override void OnCreated()
    {
        Panel.Clips = true;
        TouchArea.Of(Object);
        if (Bar is Slider slider)
        {
            slider.Changed.Add(FollowBar);
        }
    }

    protected internal override void OnEnabled() => LayoutQueue.Lists.Add(this);

    protected internal override void OnDisabled()
    {
        LayoutQueue.Lists.Remove(this);
        (dragging, moving) = (false, false);
        Stop();
    }

    /// <summary>Once a frame, when everything in the list has its place.</summary>
    internal void Settle()
    {
        Hold();
        var content = Content;
        if (!dragging)
        {
            Glide(content);
        }

        Remember(content);
        Settled?.Invoke();
        if (!Bar.Alive())
        {
            return;
        }

        settingBar = true;
        var position = PositionOf(content);
        Bar.Value = Way == ScrollWay.Across ? position.X : 1 - position.Y;
        settingBar = false;
    }

    /// <summary>After rows came or went: what was in view goes back to where it stood on the screen.</summary>
    internal void Hold()
    {
        if (atStart && !dragging && !moving)
        {
            MoveBy(ToStart(Content));
        }
        else if (held.Alive() && held.Parent == Object && held.Active)
        {
            MoveBy(Allowed(new Vector2(heldPlace.X - held.LocalPosition.X, heldPlace.Y - held.LocalPosition.Y)));
        }

        heldPlace = held?.LocalPosition ?? default;
    }

    private void Remember(in Area content)
    {
        atStart = ToStart(content).LengthSquared() < 1;
        held = null;
        var (room, start) = (Panel.Area, Start.Share());
        var corner = new Vector2(room.Left + start.X * room.Width, room.Bottom + start.Y * room.Height);
        var nearest = float.MaxValue;
        foreach (var child in Object.ChildList)
        {
            var place = new Vector2(child.LocalPosition.X, child.LocalPosition.Y);
            var distance = Allowed(place - corner).LengthSquared();
            if (distance < nearest && child.Active && !child.Leaving && room.Contains(place) && child.Get<Extent>() == null)
            {
                (nearest, held, heldPlace) = (distance, child, child.LocalPosition);
            }
        }
    }

    private void FollowBar()
    {
        if (!settingBar)
        {
            Position = Way == ScrollWay.Across ? new Vector2(Bar!.Value, 0) : new Vector2(0, 1 - Bar!.Value);
        }
    }

    private void Glide(in Area content)
    {
        var missing = KeepsWithin ? Missing(content) : Vector2.Zero;
        if (!moving)
        {
            // Nobody pushed it: rows came or went, and the list shows them as if it had always been so.
            MoveBy(missing);
            return;
        }

        var time = Frame.RealDelta;
        var step = speed * time;
        speed *= MathF.Exp(-Friction * time);
        var turned = wheelLeft * (1 - MathF.Exp(-Spring * time));
        wheelLeft -= turned;
        step += turned;
        if (missing != Vector2.Zero)
        {
            Stop();
            step = missing.LengthSquared() < 0.25f ? missing : missing * (1 - MathF.Exp(-Spring * time));
        }

        if (step.LengthSquared() > 0.0004f)
        {
            MoveBy(step);
            return;
        }

        moving = false;
        Stop();
        Stopped.Run(Object);
    }

    private Vector2 PositionOf(in Area content)
    {
        if (content.IsNothing)
        {
            return Vector2.Zero;
        }

        var room = Panel.Area;
        var across = Share(room.Left - content.Left, content.Width - room.Width);
        var down = Share(content.Top - room.Top, content.Height - room.Height);
        var start = Start.Share();
        return new Vector2(start.X == 1 ? 1 - across : across, start.Y == 0 ? 1 - down : down);
    }

    /// <summary>The way that content must go to show its start.</summary>
    private Vector2 ToStart(in Area content)
    {
        if (content.IsNothing)
        {
            return Vector2.Zero;
        }

        var (room, start) = (Panel.Area, Start.Share());
        return Allowed(new Vector2(
            room.Left - content.Left + start.X * (room.Width - content.Width),
            room.Bottom - content.Bottom + start.Y * (room.Height - content.Height)));
    }

    /// <summary>The way that content must go to lie as it should.</summary>
    private Vector2 Missing(in Area content)
    {
        var room = Panel.Area;
        if (content.IsNothing)
        {
            return Vector2.Zero;
        }

        var start = Start.Share();
        return Allowed(new Vector2(
            Missing(content.Left, content.Right, room.Left, room.Right, start.X),
            Missing(content.Bottom, content.Top, room.Bottom, room.Top, start.Y)));
    }

    private static float Missing(float from, float to, float roomFrom, float roomTo, float start)
    {
        if (to - from <= roomTo - roomFrom)
        {
            return roomFrom - from + start * (roomTo - roomFrom - (to - from));
        }

        if (from > roomFrom)
        {
            return roomFrom - from;
        }

        return to < roomTo ? roomTo - to : 0;
    }

    private Vector2 Allowed(Vector2 way) => Way switch
    {
        ScrollWay.Down => way with { X = 0 },
        ScrollWay.Across => way with { Y = 0 },
        _ => way,
    };

    private static float Share(float moved, float most) => most <= 0.5f ? 0 : Math.Clamp(moved / most, 0, 1);
}
