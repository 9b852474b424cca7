namespace Ostrel.Engine;

/// <summary>A texture that belongs to no atlas: a photo, a map, what a camera sees.</summary>
public sealed class TextureImage : Widget
{
    private Texture? texture;
    private Vector4 part = new(0, 0, 1, 1);

    [Authored]
    public Texture? Texture
    {
        get => texture;
        set
        {
            texture = value;
            Refill();
        }
    }

    /// <summary>Left, bottom, width and height of what shows of it, from 0 to 1.</summary>
    [Authored]
    public Vector4 Part
    {
        get => part;
        set
        {
            part = value;
            Refill();
        }
    }

    /// <summary>As large as the screen needs, whatever its shape; what stands over is cut off.</summary>
    public bool CoversScreen;

    /// <summary>Of a texture with another shape than the widget's, the middle shows, and nothing is stretched.</summary>
    public bool KeepsShape;

    protected internal override void OnUpdate()
    {
        if (CoversScreen && texture != null)
        {
            var screen = InterfaceRoot.ScreenSize;
            var size = new Vector2(texture.Width, texture.Height) * MathF.Max(screen.X / texture.Width, screen.Y / texture.Height);
            if (Size != size)
            {
                Size = size;
            }
        }
    }

    protected override void Fill(Quads quads)
    {
        if (texture != null)
        {
            var (width, height) = KeepsShape ? Shown(texture) : (part.Z, part.W);
            var (left, bottom) = (part.X + (part.Z - width) / 2, part.Y + (part.W - height) / 2);
            quads.Add(texture, Area, new Area(left, bottom, left + width, bottom + height), Tint);
        }
    }

    /// <summary>How much of the part has the widget's shape.</summary>
    private (float Width, float Height) Shown(Texture texture)
    {
        var (across, up) = (Size.X / (texture.Width * part.Z), Size.Y / (texture.Height * part.W));
        return across < up ? (part.Z * across / up, part.W) : (part.Z, part.W * up / across);
    }
}
