namespace Ostrel.Engine;

/// <summary>
/// A picture for surfaces and widgets. The pixels are red, green, blue and premultiplied alpha, a byte each, the top row first.
/// They are kept here and brought to the graphics card when something draws them.
/// </summary>
public sealed class Texture : Asset
{
    /// <summary>Atlases of exactly this width and height share their draw calls, also with each other.</summary>
    public const int PageSize = 2048;

    private byte[] pixels;

    public int Width { get; private set; }
    public int Height { get; private set; }
    public ReadOnlySpan<byte> Pixels => pixels;

    /// <summary>Whether pixels blend into each other where the picture is drawn larger.</summary>
    public bool Smooth = true;

    /// <summary>Whether coordinates beyond 0 to 1 repeat the picture instead of stretching its edge.</summary>
    public bool Repeats;

    /// <summary>The rows that changed since they were last brought to the graphics card: the first, and the one behind the last.</summary>
    internal (int From, int To) ChangedRows { get; set; }

    internal CardTexture? OnCard { get; set; }

    /// <summary>A camera draws into it, so its pixels are on the graphics card only.</summary>
    internal bool DrawnByCard { get; private init; }

    public static Texture White { get; } = new(1, 1, [255, 255, 255, 255]) { Name = "white" };

    /// <summary>Without pixels it starts transparent.</summary>
    public Texture(int width, int height, byte[]? pixels = null)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        if (pixels is { Length: > 0 } && pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels take {width * height * 4} bytes, not {pixels.Length}");
        (Width, Height) = (width, height);
        this.pixels = pixels ?? new byte[width * height * 4];
        ChangedRows = (0, height);
    }

    /// <summary>A texture for a camera to draw into.</summary>
    public static Texture ForCamera(int width, int height) => new(width, height, []) { DrawnByCard = true };

    /// <summary>Replaces a part; x and y count from the upper left corner.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<byte> part)
    {
        if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > Width || y + height > Height)
            throw new ArgumentException($"{width} x {height} pixels at {x}, {y} don't fit into {Width} x {Height}");
        if (DrawnByCard)
            throw new InvalidOperationException($"{Name} is drawn by a camera");
        for (var row = 0; row < height; row++)
            part.Slice(row * width * 4, width * 4).CopyTo(pixels.AsSpan(((y + row) * Width + x) * 4));
        if (height == 0)
            return;
        ChangedRows = ChangedRows.To == 0
            ? (y, y + height)
            : (Math.Min(ChangedRows.From, y), Math.Max(ChangedRows.To, y + height));
    }
}
