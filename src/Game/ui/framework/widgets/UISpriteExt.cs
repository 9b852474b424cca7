namespace Ostrel.Game;

/// <summary>A picture that can be shown as not to be had.</summary>
public class UISpriteExt : Image
{
    private static readonly Vector4 grey_ = new(0.45f, 0.45f, 0.5f, 1);

    private Vector4 own_ = Vector4.One;
    private bool isGrey_;

    public bool EnableCustomColor
    {
        get => isGrey_;
        set
        {
            if (isGrey_ != value)
            {
                (isGrey_, own_) = (value, isGrey_ ? own_ : Colour);
                Colour = value ? grey_ : own_;
            }
        }
    }
}
