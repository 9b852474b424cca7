/*
 * Follows a press through Press, repeated Move calls and End, and tells it apart as tap, double
 * tap, long press or drag. Once the pointer has gone further than Touches.Still, the touch stays a
 * drag: no long press can begin any more and End gives no tap. At each stage listeners hear first,
 * then the area's own handlers run. Either may release objects, which is why Alive is asked again
 * between the steps. Without an area nothing is told.
 */
namespace Ostrel.Engine;

/// <summary>One touch from its press to its release.</summary>
/// <param name="isLost">It was meant for something that has gone. The scene behind doesn't get it either.</param>
internal sealed class HeldTouch(TouchArea? area, Vector2 position, bool isLost = false)
{
    private const float DoubleTapTime = 0.35f;
    private const float LongPressTime = 0.5f;

    /// <summary>
    /// Shared by all touches, because the two taps of a double tap are two objects of this class.
    /// </summary>
    private static SceneObject? lastTapped;
    private static float lastTapAt;

    private readonly float since = Frame.RealTime;
    private readonly Vector2 start = position;
    private Vector2 last = position;
    private IDragListener? dragged;
    private SceneObject? carried;
    /// <summary>
    /// The area the drag was last over, so that entering and leaving are told once per change.
    /// </summary>
    private TouchArea? over;
    private bool moved, longPressed;

    internal TouchArea? Area => area;
    internal bool IsLost => isLost;
    internal Vector2 Start => start;

    internal void Press()
    {
        if (area == null)
        {
            return;
        }

        Tell(static listener => listener.OnPress(true));
        area.Pressed.Run(area.Object);
    }

    internal void Move(Vector2 pixel)
    {
        if (area == null)
        {
            return;
        }

        var step = (pixel - last) / InterfaceRoot.PixelsPerUnit;
        last = pixel;
        var way = (pixel - start) / InterfaceRoot.PixelsPerUnit;
        // The first step is the whole way since the press, so nothing is lost to the threshold. If
        // Still were 10, and moves of 6 and 5 units went the same way, the drag would begin with
        // 11.
        if (!moved && way.Length() > Touches.Still)
        {
            moved = true;
            StartDrag(way);
            step = way;
        }

        if (moved)
        {
            Drag(step);
        }
        else if (!longPressed && Frame.RealTime - since >= LongPressTime && area.Alive())
        {
            StartLongPress();
        }
    }

    internal void End()
    {
        if (moved)
        {
            EndDrag();
        }

        if (!area.Alive())
        {
            return;
        }

        Tell(static listener => listener.OnPress(false));
        if (area.Alive())
        {
            area.Released.Run(area.Object);
        }

        if (longPressed && area.Alive())
        {
            Tell(static listener => listener.OnLongPress(false));
            area.LongPressEnded.Run(area.Object);
        }

        // Who pressed long to read a hint didn't mean to do what it tells.
        if (moved || !area.Working || longPressed && area.LongPressed.Any)
        {
            return;
        }

        // Kept before the tap, whose handlers may release the area.
        var thing = area.Object;
        area.Tap();
        // The second tap has run as a tap too. Forgetting the object here makes a third quick tap
        // count as a first one. Taps that end 0.3 s apart are double, 0.4 s apart are two single
        // ones.
        if (lastTapped == thing && Frame.RealTime - lastTapAt <= DoubleTapTime)
        {
            lastTapped = null;
            if (!area.Alive())
            {
                return;
            }

            Tell(static listener => listener.OnDoubleTap());
            area.DoubleTapped.Run(thing);
            return;
        }

        (lastTapped, lastTapAt) = (thing, Frame.RealTime);
    }

    private void StartLongPress()
    {
        longPressed = true;
        Tell(static listener => listener.OnLongPress(true));
        area!.LongPressed.Run(area.Object);
    }

    private void StartDrag(Vector2 way)
    {
        if (!area.Alive())
        {
            return;
        }

        // Goes from the pressed object up through its parents; on one object the first working
        // component that accepts the direction wins. With none, the area's own drag handlers still
        // run.
        for (var here = area.Object; here != null && dragged == null; here = here.Parent)
        {
            foreach (var component in here.ComponentList)
            {
                if (component is IDragListener listener && component.Working && listener.Accepts(way))
                {
                    dragged = listener;
                    break;
                }
            }
        }

        carried = area.Object;
        Touches.Carried = carried;
        if (dragged != null)
        {
            Touches.Guard(dragged.OnDragStart);
        }

        // Only known after OnDragStart, which sets Moving: the object itself or its copy.
        if (dragged is DragItem item)
        {
            carried = item.Moving;
        }

        area.DragStarted.Run(area.Object);
    }

    private void Drag(Vector2 step)
    {
        (Touches.Step, Touches.Carried) = (step, carried);
        if (step != Vector2.Zero && dragged is Component component && component.Alive())
        {
            Touches.Guard(() => dragged.OnDrag(step));
        }

        if (step != Vector2.Zero && area.Alive())
        {
            area.Dragged.Run(area.Object);
        }

        // Also looked up when the step is zero, since what lies below may change while the pointer
        // rests.
        Enter(Touches.At(last));
        Touches.Carried = null;
    }

    private void EndDrag()
    {
        (Touches.Step, Touches.Carried) = (Vector2.Zero, carried);
        // The order matters: the area below hears that the drag left, then of the drop, and only
        // then does the dragged one hear its end. A DragItem puts down what it carries in
        // OnDragEnd and releases a copy, so a later drop would have nothing to hand over. Letting
        // go over the pressed area itself is no drop.
        var below = Touches.At(last);
        Enter(null);
        if (below != null && below != area && carried.Alive())
        {
            TellDrop(below, (listener, thing) => listener.OnDrop(thing));
            if (below.Alive())
            {
                below.Dropped.Run(below.Object);
            }
        }

        if (dragged is Component component && component.Alive())
        {
            Touches.Guard(dragged.OnDragEnd);
        }

        if (area.Alive())
        {
            area.DragEnded.Run(area.Object);
        }

        Touches.Carried = null;
    }

    /// <summary>
    /// Null stands for leaving without entering another. When what is carried has gone, neither
    /// side is told.
    /// </summary>
    private void Enter(TouchArea? next)
    {
        if (next == over || !carried.Alive())
        {
            return;
        }

        if (over.Alive())
        {
            TellDrop(over, static (listener, thing) => listener.OnDragOut(thing));
            over.DragLeft.Run(over.Object);
        }

        over = next;
        if (!next.Alive())
        {
            return;
        }

        TellDrop(next, static (listener, thing) => listener.OnDragOver(thing));
        next.DragEntered.Run(next.Object);
    }

    private void Tell(Action<ITouchListener> happened)
    {
        // The array is made first, so listeners may add or remove components while they are told.
        foreach (var listener in area!.Object.Components.OfType<ITouchListener>().ToArray())
        {
            Touches.Guard(() => happened(listener));
        }
    }

    private void TellDrop(TouchArea at, Action<IDropListener, SceneObject> happened)
    {
        foreach (var listener in at.Object.Components.OfType<IDropListener>().ToArray())
        {
            Touches.Guard(() => happened(listener, carried!));
        }
    }
}
