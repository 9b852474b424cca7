using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Engine;

/// <summary>A text. Everything that changes its look takes effect at once, also on <see cref="PrintedSize"/>.</summary>
public partial class Label : Widget, INamesThings
{
    /// <summary>Those that show a text by its key; the others don't care for the language.</summary>
    private static readonly HashSet<Label> translated = new();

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
    private float outline, widest;

    static Label() => Texts.LanguageChanged += static () =>
    {
        foreach (var label in translated.ToArray())
        {
            label.ShowKey();
        }
    };

    /// <summary>Code may change the quads each time after they were made, for instance to set pictures into the text.</summary>
    public event Action<Label, Quads>? Filled;

    /// <summary>Setting it ends what <see cref="Key"/> did.</summary>
    [Authored, AllowNull]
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
    [Authored, AllowNull]
    public string Key
    {
        get => key;
        set
        {
            key = value ?? "";
            ShowKey();
        }
    }

    /// <summary>The text with a new line wherever the label begins one.</summary>
    public string Wrapped
    {
        get
        {
            Measure();
            var wrapped = new System.Text.StringBuilder(text);
            for (var i = lines.Count - 1; i > 0; i--)
            {
                var start = lines[i].Start < letters.Count ? letters[lines[i].Start].Index : text.Length;
                if (text[start - 1] != '\n')
                {
                    wrapped.Insert(start, '\n');
                }
            }

            return wrapped.ToString();
        }
    }

    [Authored] public float FontSize { get => fontSize; set => Change(ref fontSize, value); }
    [Authored] public bool Bold { get => bold; set => Change(ref bold, value); }
    [Authored] public TextFit Fits { get => fit; set => Change(ref fit, value); }
    [Authored] public TextAlign Align { get => align; set => Change(ref align, value); }

    /// <summary>Where a label that grows with its text begins a new line; 0 for nowhere.</summary>
    [Authored] public float Widest { get => widest; set => Change(ref widest, value); }

    /// <summary>Whether a text that is too long goes on in the next line.</summary>
    [Authored] public bool Wraps { get => wraps; set => Change(ref wraps, value); }

    /// <summary>Whether tags give colours and pictures; see <see cref="Engine.Markup"/>.</summary>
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

    string? INamesThings.Fault(string member, string name) => member switch
    {
        nameof(Key) when name.Length > 0 && !Texts.Has(name) => $"there is no text '{name}'",
        nameof(Icon) when name.Length > 0 && AtlasIndex.Holding(name) == null => $"no atlas has a picture '{name}'",
        _ => null,
    };

    protected internal override void OnEnabled() => ShowKey();

    protected internal override void OnDisabled() => translated.Remove(this);

    protected override void Resized() => LayOutAgain();

    private void ShowKey()
    {
        // Only labels in the scene show it: reading a template needs no texts.
        if (key.Length > 0 && Working)
        {
            translated.Add(this);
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
