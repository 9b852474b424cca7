namespace Ostrel.Engine;

/// <summary>Clips, fades or raises everything below its object.</summary>
public sealed class Panel : Component
{
    /// <summary>Added to the depths of all widgets below; the depth of the whole, if it is a window.</summary>
    public int Depth;

    /// <summary>
    /// What stands outside lies wholly in front of it or behind it, whatever depths are used inside. When it opens, it comes in
    /// front of the others with its depth.
    /// </summary>
    public bool IsWindow;
    public float Alpha = 1;

    /// <summary>Whether nothing shows outside of <see cref="Area"/>.</summary>
    public bool Clips;
    public Vector2 Size = new(100, 100);

    /// <summary>Where the middle of the visible part lies, seen from the object. Content that scrolls moves the object and this against it.</summary>
    public Vector2 ClipOffset;

    /// <summary>The part that can be seen, in units from the object.</summary>
    public Area Area => Area.Around(ClipOffset, Size);

    protected internal override void OnEnabled()
    {
        if (IsWindow)
        {
            Object.Order = int.MaxValue;
        }
    }
}
