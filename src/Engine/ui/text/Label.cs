namespace Ostrel.Engine;

/// <summary>A text. Everything that changes its look takes effect at once, also on <see cref="PrintedSize"/>.</summary>
public partial class Label : Widget, INamesThings
{
    /// <summary>Thousands come and go at once, and each handler of an event would make the next one dearer.</summary>
    private static readonly HashSet<Label> working = new();

    private string text = "";
    private string key = "";
    private float fontSize = 22;
    private TextFit fit;
    private TextAlign align;
    private bool bold, wraps = true, markup = true;
    private int mostLines;
    private Vector2 spacing;
    private Vector4 outlineColour = new(0, 0, 0, 1), shadowColour = new(0, 0, 0, 0.5f), lowerColour = Vector4.One;
    private Vector2 shadow;
    private float outline;

    /// <summary>Code may change the quads each time after they were made, for instance to set pictures into the text.</summary>
    public event Action<Label, Quads>? Filled;

    /// <summary>Setting it ends what <see cref="Key"/> did.</summary>
    [Authored]
    public string Text
    {
        get => text;
        set
        {
            key = "";
            Show(value ?? "");
        }
    }

    /// <summary>A key of <see cref="Texts"/>: the label shows its text, also after the language changed.</summary>
    [Authored]
    public string Key
    {
        get => key;
        set
        {
            key = value ?? "";
            ShowKey();
        }
    }

    [Authored] public float FontSize { get => fontSize; set => Change(ref fontSize, value); }
    [Authored] public bool Bold { get => bold; set => Change(ref bold, value); }
    [Authored] public TextFit Fits { get => fit; set => Change(ref fit, value); }
    [Authored] public TextAlign Align { get => align; set => Change(ref align, value); }

    /// <summary>Whether a text that is too long goes on in the next line.</summary>
    [Authored] public bool Wraps { get => wraps; set => Change(ref wraps, value); }

    /// <summary>Whether tags give colours; see <see cref="Engine.Markup"/>.</summary>
    [Authored] public bool Markup { get => markup; set => Change(ref markup, value); }

    /// <summary>0 for as many as there are.</summary>
    [Authored] public int MostLines { get => mostLines; set => Change(ref mostLines, value); }

    /// <summary>More room between letters and between lines.</summary>
    [Authored] public Vector2 Spacing { get => spacing; set => Change(ref spacing, value); }

    /// <summary>The width of a line around the letters; 0 for none.</summary>
    [Authored] public float Outline { get => outline; set => Change(ref outline, value); }
    [Authored] public Vector4 OutlineColour { get => outlineColour; set => Change(ref outlineColour, value); }

    /// <summary>How far the shadow falls; 0 0 for none.</summary>
    [Authored] public Vector2 Shadow { get => shadow; set => Change(ref shadow, value); }
    [Authored] public Vector4 ShadowColour { get => shadowColour; set => Change(ref shadowColour, value); }

    /// <summary>Multiplies the colour towards the foot of each line.</summary>
    [Authored] public Vector4 LowerColour { get => lowerColour; set => Change(ref lowerColour, value); }

    protected internal override float Margin => 4 + outline + Math.Abs(shadow.X) + Math.Abs(shadow.Y);

    string? INamesThings.Fault(string field) => field switch
    {
        nameof(Key) when !Texts.Has(key) => $"there is no text '{key}'",
        nameof(Icon) when icon.Length > 0 && IconPicture == null => $"no atlas has a picture '{icon}'",
        _ => null,
    };

    static Label() => Texts.LanguageChanged += static () =>
    {
        foreach (var label in working.ToArray())
        {
            label.ShowKey();
        }
    };

    protected internal override void OnEnabled()
    {
        working.Add(this);
        ShowKey();
    }

    protected internal override void OnDisabled() => working.Remove(this);

    protected override void Resized() => LayOutAgain();

    private void ShowKey()
    {
        // Only labels in the scene show it: reading a template needs no texts.
        if (key.Length > 0 && Working)
        {
            Show(Texts.Get(key));
        }
    }

    private void Show(string next)
    {
        if (text == next)
        {
            return;
        }

        text = next;
        LayOutAgain();
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }

        field = value;
        LayOutAgain();
    }
}
