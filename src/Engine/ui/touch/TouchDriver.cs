/*
 * Step follows the frame's touches first, then the area below the pointer, then the wheel, and at
 * last sets Touches.Busy, which tells the interface's input from the scene's. A touch lives in
 * held under its id from press to release, while Follow takes it through Press, Move and End.
 * Touches.Start and Position are set before those calls, so that they describe the touch whose
 * events are running.
 */
namespace Ostrel.Engine;

/// <summary>Turns the input of each frame into events of the interface.</summary>
internal static class TouchDriver
{
    private static readonly Dictionary<long, HeldTouch> held = new();
    private static readonly QuickTaps quickTaps = new();
    private static TouchArea? hovered;

    internal static void Step()
    {
        Touches.TakesWheel = false;
        // A touch still held must get its release, even when the last area is gone.
        if (TouchArea.Known.Count == 0 && held.Count == 0)
        {
            Touches.Busy = false;
            return;
        }

        // Handlers may report input themselves.
        foreach (var touch in Input.Touches.ToArray())
        {
            Follow(touch);
        }

        var below = Touches.At(Input.Pointer);
        // While a touch is held the hovered area stays as it was, so a drag across others tells
        // them nothing.
        Hover(held.Count == 0 ? below : hovered);
        if (Input.Wheel != 0)
        {
            Turn(below);
        }

        Touches.Busy = held.Count == 0 ? below != null : held.Values.Any(static touch => touch.Area != null || touch.IsLost);
    }

    private static void Follow(in Touch touch)
    {
        if (touch.WentDown)
        {
            var area = Touches.At(touch.Start);
            // A touch let through is lost from the start and has no area, yet it keeps Busy true.
            var begun = quickTaps.GoThroughTo(area, touch.Start) ? new HeldTouch(null, touch.Start, isLost: true) : new HeldTouch(area, touch.Start);
            InputField.TouchedElsewhere(area);
            held[touch.Id] = begun;
            (Touches.Start, Touches.Position) = (touch.Start, touch.Start);
            begun.Press();
        }

        if (!held.TryGetValue(touch.Id, out var following))
        {
            return;
        }

        (Touches.Start, Touches.Position) = (following.Start, touch.Position);
        following.Move(touch.Position);
        if (!touch.WentUp)
        {
            return;
        }

        // Taken out first: during its last events it no longer counts as held.
        held.Remove(touch.Id);
        following.End();
        Touches.TellEnded();
    }

    private static void Hover(TouchArea? now)
    {
        if (now == hovered)
        {
            return;
        }

        Tell(hovered, false);
        Tell(hovered = now, true);

        static void Tell(TouchArea? area, bool over)
        {
            if (!area.Alive())
            {
                return;
            }

            foreach (var listener in area.Object.Components.OfType<ITouchListener>().ToArray())
            {
                Touches.Guard(() => listener.OnHover(over));
            }
        }
    }

    private static void Turn(TouchArea? area)
    {
        if (area == null)
        {
            return;
        }

        Touches.Wheel = Input.Wheel;
        area.Wheeled.Run(area.Object);
        // Climbs to the nearest listener that turns with the wheel; without one TakesWheel stays
        // false.
        for (var here = area.Object; here != null; here = here.Parent)
        {
            if (here.Get<IWheelListener>() is { TurnsWithWheel: true } listener)
            {
                Touches.TakesWheel = true;
                Touches.Guard(() => listener.OnWheel(Input.Wheel));
                return;
            }
        }
    }
}
