using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>The quads of a widget, four vertices each, in units from the widget's object.</summary>
public sealed class Quads
{
    private readonly List<QuadVertex> vertices = new();
    private readonly List<(Texture? Texture, int Start)> runs = new();

    /// <summary>Pixels that a unit takes on the screen. Edges on whole pixels are the sharpest.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    public int Count => vertices.Count / 4;

    /// <summary>For changes after a fill. Quad n starts at vertex 4n and goes around from the lower left.</summary>
    public Span<QuadVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public void Add(Texture? texture, in Area place, in Area part, uint colour) => Add(texture, place, part, colour, colour);

    public void Add(Texture? texture, in Area place, in Area part, uint below, uint above)
    {
        var quad = Room(texture);
        quad[0] = new QuadVertex(new Vector2(place.Left, place.Bottom), new Vector2(part.Left, part.Bottom), below);
        quad[1] = new QuadVertex(new Vector2(place.Left, place.Top), new Vector2(part.Left, part.Top), above);
        quad[2] = new QuadVertex(new Vector2(place.Right, place.Top), new Vector2(part.Right, part.Top), above);
        quad[3] = new QuadVertex(new Vector2(place.Right, place.Bottom), new Vector2(part.Right, part.Bottom), below);
    }

    /// <summary>A picture of an atlas in its own colours; nothing for an unknown name.</summary>
    public void Add(Atlas? atlas, string picture, in Area place)
    {
        if (atlas?.Get(picture) is { } found && atlas.Find(found, PixelsPerUnit) is { Page: { } page, Part: var part })
        {
            Add(page, place, part, uint.MaxValue);
        }
    }

    /// <summary>Any four-sided shape, its corners in order around it.</summary>
    public void Add(Texture? texture, in QuadVertex a, in QuadVertex b, in QuadVertex c, in QuadVertex d)
    {
        var quad = Room(texture);
        (quad[0], quad[1], quad[2], quad[3]) = (a, b, c, d);
    }

    /// <summary>The nearest place on a whole pixel, as seen from the widget's object.</summary>
    public float Snap(float place) => MathF.Round(place * PixelsPerUnit) / PixelsPerUnit;

    internal void Clear()
    {
        vertices.Clear();
        runs.Clear();
    }

    internal void Draw(IQuadCanvas canvas, in Matrix3x2 place, float alpha, in ClipArea clip, bool grey)
    {
        var all = Vertices;
        for (var i = 0; i < runs.Count; i++)
        {
            var end = i + 1 < runs.Count ? runs[i + 1].Start : all.Length;
            canvas.Draw(runs[i].Texture, all[runs[i].Start..end], place, alpha, clip, grey);
        }
    }

    private Span<QuadVertex> Room(Texture? texture)
    {
        var start = vertices.Count;
        if (runs.Count == 0 || runs[^1].Texture != texture)
        {
            runs.Add((texture, start));
        }

        CollectionsMarshal.SetCount(vertices, start + 4);
        return CollectionsMarshal.AsSpan(vertices)[start..];
    }
}
