namespace Ostrel.Engine;

/// <summary>What the pointer touches in the interface.</summary>
public static class Touches
{
    /// <summary>Where the touch is that an event is about, in pixels.</summary>
    public static Vector2 Position { get; internal set; }

    /// <summary>Where that touch began.</summary>
    public static Vector2 Start { get; internal set; }

    /// <summary>How many there are at the moment.</summary>
    public static int Count => Input.Touches.Count;

    /// <summary>How far it moved since the last frame, in units of the screen.</summary>
    public static Vector2 Step { get; internal set; }

    /// <summary>Steps of the wheel, during its event.</summary>
    public static float Wheel { get; internal set; }

    /// <summary>What is being dragged, during the events of that drag.</summary>
    public static SceneObject? Carried { get; internal set; }

    /// <summary>Whether a touch that is held, or else the mouse, belongs to the interface and not to the scene behind it.</summary>
    public static bool Busy { get; internal set; }

    /// <summary>What would be touched at that pixel.</summary>
    public static TouchArea? At(Vector2 pixel)
    {
        var point = InterfaceRoot.ToWorld(pixel);
        var found = Foremost(area => area.Covers(point), static area => area.Get<Widget>()?.Depth ?? 0, out var standing);
        var taker = Foremost(static area => area.TakesAllBelow != int.MinValue, static area => area.TakesAllBelow, out var taking);
        return taker != null && (found == null || !standing.IsInFrontOf(taking, orBeside: true)) ? taker : found;
    }

    private static TouchArea? Foremost(Predicate<TouchArea> counts, Func<TouchArea, int> depth, out Standing standing)
    {
        TouchArea? found = null;
        standing = new Standing();
        var next = new Standing();
        foreach (var area in TouchArea.Known)
        {
            if (!counts(area))
            {
                continue;
            }

            next.Set(area.Object, depth(area));
            if (found == null || next.IsInFrontOf(standing))
            {
                found = area;
                (standing, next) = (next, standing);
            }
        }

        return found;
    }

    internal static void Guard(Action listener)
    {
        try
        {
            listener();
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }
}
