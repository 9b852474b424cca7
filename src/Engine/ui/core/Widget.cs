namespace Ostrel.Engine;

/// <summary>
/// Something flat with a size that can be seen. Derive from it and override <see cref="Fill"/> to draw quads of one's own;
/// they are kept until <see cref="Refill"/> is called, wherever the widget moves.
/// </summary>
public abstract class Widget : Component
{
    private readonly Quads quads = new();
    private Vector2 size = new(100, 100);
    private Pivot pivot;
    private Vector4 colour = Vector4.One;
    private Vector4 light = Vector4.One;
    private int filledFor = -1;
    private int filledStep;

    /// <summary>Added to the depths of the panels around it: higher draws later and is touched first, among equals the later in the tree.</summary>
    public int Depth;

    /// <summary>Takes the colours out of the widget and of everything below it in the tree.</summary>
    public bool Grey;

    [Authored]
    public Vector2 Size
    {
        get
        {
            Measure();
            return size;
        }
        set
        {
            if (size == value)
            {
                return;
            }

            size = value;
            Resized();
        }
    }

    /// <summary>As it was last set, without measuring.</summary>
    protected Vector2 GivenSize => size;

    public float Width { get => Size.X; set => Size = new Vector2(value, size.Y); }
    public float Height { get => Size.Y; set => Size = new Vector2(size.X, value); }

    [Authored]
    public Pivot Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            Refill();
        }
    }

    /// <summary>Multiplies the picture. Its alpha also counts for everything below in the tree.</summary>
    [Authored]
    public Vector4 Colour
    {
        get => colour;
        set
        {
            if (colour == value)
            {
                return;
            }
            // What only fades keeps its quads.
            if (colour with { W = 0 } != value with { W = 0 })
            {
                Refill();
            }

            colour = value;
        }
    }

    public float Alpha { get => colour.W; set => Colour = colour with { W = value }; }

    /// <summary>In units from the object.</summary>
    public Area Area
    {
        get
        {
            var all = Size;
            var start = -pivot.Share() * all;
            return new Area(start.X, start.Y, start.X + all.X, start.Y + all.Y);
        }
    }

    /// <summary>The colour without its alpha, as quads take it.</summary>
    protected uint Tint => TintBy(Vector4.One);

    /// <summary>Brightens or darkens the picture for a while, beside the colour that it was given. Its alpha counts for the tree, too.</summary>
    internal Vector4 Light
    {
        get => light;
        set
        {
            if (light == value)
            {
                return;
            }

            if (light with { W = 0 } != value with { W = 0 })
            {
                Refill();
            }

            light = value;
        }
    }

    /// <summary>What all active widgets below an object cover together, in units from it.</summary>
    public static Area BoundsOf(SceneObject tree) => FlatPlace.ContentOf(tree);

    /// <summary>How far the picture may reach over the area.</summary>
    protected internal virtual float Margin => 0;

    /// <summary>Has the quads made anew before the next picture.</summary>
    public void Refill() => filledFor = -1;

    protected abstract void Fill(Quads quads);

    /// <summary>The tint where the picture has one more colour, as towards its foot.</summary>
    protected uint TintBy(Vector4 other) => QuadVertex.Pack((colour * light * other) with { W = 1 });

    /// <summary>Called before the size is read, for widgets whose size follows from something.</summary>
    protected virtual void Measure() { }

    protected virtual void Resized() => Refill();

    /// <summary>Changes the size without being told of it.</summary>
    protected void Fit(Vector2 measured)
    {
        if (size == measured)
        {
            return;
        }

        size = measured;
        Refill();
    }

    /// <summary>Brings the quads up to date. Pictures and letters come in steps of size, so that a growing widget isn't made anew each frame.</summary>
    internal Quads Drawn(float scale)
    {
        var step = scale is > 0.999f and < 1.001f or <= 0 ? 0 : (int)MathF.Round(MathF.Log(scale) * 4);
        if (filledFor == InterfaceRoot.Version && step == filledStep)
        {
            return quads;
        }

        quads.Clear();
        quads.PixelsPerUnit = InterfaceRoot.PixelsPerUnit * MathF.Exp(step / 4f);
        Fill(quads);
        (filledFor, filledStep) = (InterfaceRoot.Version, step);
        return quads;
    }
}
