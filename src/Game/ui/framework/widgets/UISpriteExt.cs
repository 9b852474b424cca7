namespace Ostrel.Game;

/// <summary>A picture with a second look, such as that of what can't be had.</summary>
public class UISpriteExt : Image
{
    private static readonly Vector4 grey = new(0.45f, 0.45f, 0.5f, 1);

    /// <summary>The second look; grey without one.</summary>
    public Material? ColorMaterial;

    private Vector4 own = Vector4.One;
    private bool isGrey;

    [Authored]
    public bool EnableCustomColor
    {
        get => isGrey;
        set
        {
            if (isGrey != value)
            {
                (isGrey, own) = (value, isGrey ? own : Colour);
                Colour = value ? ColorMaterial?.Colour ?? grey : own;
            }
        }
    }
}
