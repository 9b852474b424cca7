namespace Ostrel.Engine;

/// <summary>Clips, fades or raises everything below its object.</summary>
public sealed class Panel : Component
{
    /// <summary>Added to the depths of all widgets below.</summary>
    public int Depth;
    public float Alpha = 1;

    /// <summary>Whether nothing shows outside of <see cref="Area"/>.</summary>
    public bool Clips;
    public Vector2 Size = new(100, 100);

    /// <summary>Where the middle of the visible part lies, seen from the object. Content that scrolls moves the object and this against it.</summary>
    public Vector2 ClipOffset;

    /// <summary>The part that can be seen, in units from the object.</summary>
    public Area Area => Area.Around(ClipOffset, Size);

    internal static int DepthAround(SceneObject thing)
    {
        var depth = 0;
        for (var here = thing; here != null; here = here.Parent)
        {
            depth += here.Get<Panel>() is { Enabled: true } panel ? panel.Depth : 0;
        }

        return depth;
    }
}
