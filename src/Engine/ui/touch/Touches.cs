namespace Ostrel.Engine;

/// <summary>What the pointer touches in the interface.</summary>
public static class Touches
{
    /// <summary>Where the touch is that an event is about, in pixels.</summary>
    public static Vector2 Position { get; internal set; }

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
        TouchArea? found = null, taker = null;
        var depth = 0;
        foreach (var area in TouchArea.Known)
        {
            if (area.TakesAllBelow != int.MinValue && (taker == null || area.TakesAllBelow >= taker.TakesAllBelow))
            {
                taker = area;
            }

            if (!area.Covers(point))
            {
                continue;
            }

            var next = area.FullDepth;
            if (found != null && (next < depth || next == depth && !IsLater(area.Object, found.Object)))
            {
                continue;
            }

            (found, depth) = (area, next);
        }

        return taker != null && (found == null || depth < taker.TakesAllBelow) ? taker : found;
    }

    /// <summary>Whether an object comes later in the tree than another one: below it, or behind it among the same parent's children.</summary>
    private static bool IsLater(SceneObject thing, SceneObject other)
    {
        var (mine, its) = (PathTo(thing), PathTo(other));
        for (var i = 0; i < mine.Count && i < its.Count; i++)
        {
            if (mine[i] != its[i])
            {
                return mine[i].Order > its[i].Order;
            }
        }

        return mine.Count >= its.Count;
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

    private static List<SceneObject> PathTo(SceneObject thing)
    {
        var path = new List<SceneObject>();
        for (var here = thing; here != null; here = here.Parent)
        {
            path.Add(here);
        }

        path.Reverse();
        return path;
    }
}
