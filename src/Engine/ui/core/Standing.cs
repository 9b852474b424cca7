namespace Ostrel.Engine;

/// <summary>
/// How far in front something lies: its depth within its window, that window's depth within the next one, and so on. Of equal
/// depths the later in the tree lies in front.
/// </summary>
internal sealed class Standing
{
    /// <summary>From the outside inwards.</summary>
    private readonly List<(SceneObject Thing, int Depth)> levels = new();

    internal void Set(SceneObject thing, int ownDepth)
    {
        levels.Clear();
        var (level, depth) = (thing, ownDepth);
        for (var here = thing; here != null; here = here.Parent)
        {
            if (here.Get<Panel>() is not { Enabled: true } panel)
            {
                continue;
            }

            if (panel.IsWindow)
            {
                levels.Add((level, depth));
                (level, depth) = (here, 0);
            }

            depth += panel.Depth;
        }

        levels.Add((level, depth));
        levels.Reverse();
    }

    /// <summary>Where the depths are equal the tree decides, unless the caller doesn't care.</summary>
    internal bool IsInFrontOf(Standing other, bool orBeside = false)
    {
        for (var i = 0; i < levels.Count && i < other.levels.Count; i++)
        {
            var (mine, its) = (levels[i], other.levels[i]);
            if (mine.Thing == its.Thing && i < levels.Count - 1 && i < other.levels.Count - 1)
            {
                continue;
            }

            return mine.Depth != its.Depth ? mine.Depth > its.Depth : orBeside || IsLater(mine.Thing, its.Thing);
        }

        return true;
    }

    /// <summary>Whether an object comes later in the tree than another one: below it, or behind it among the same parent's children.</summary>
    private static bool IsLater(SceneObject thing, SceneObject other)
    {
        var (mine, its) = (DepthInTree(thing), DepthInTree(other));
        var isDeeper = mine >= its;
        for (; mine > its; mine--)
        {
            thing = thing.Parent!;
        }

        for (; its > mine; its--)
        {
            other = other.Parent!;
        }

        if (thing == other)
        {
            return isDeeper;
        }

        while (thing.Parent != other.Parent)
        {
            (thing, other) = (thing.Parent!, other.Parent!);
        }

        return thing.Order > other.Order;
    }

    private static int DepthInTree(SceneObject thing)
    {
        var depth = 0;
        for (var here = thing; here != null; here = here.Parent)
        {
            depth++;
        }

        return depth;
    }
}
