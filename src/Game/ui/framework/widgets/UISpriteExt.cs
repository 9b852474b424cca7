namespace Ostrel.Game;

/// <summary>A picture with a second look, such as that of what can't be had.</summary>
public class UISpriteExt : Image
{
    private static readonly Vector4 grey_ = new(0.45f, 0.45f, 0.5f, 1);

    /// <summary>The second look; grey without one.</summary>
    public Material? ColorMaterial;

    private Vector4 own_ = Vector4.One;
    private bool isGrey_;

    [Authored]
    public bool EnableCustomColor
    {
        get => isGrey_;
        set
        {
            if (isGrey_ != value)
            {
                (isGrey_, own_) = (value, isGrey_ ? own_ : Colour);
                Colour = value ? ColorMaterial?.Colour ?? grey_ : own_;
            }
        }
    }
}
