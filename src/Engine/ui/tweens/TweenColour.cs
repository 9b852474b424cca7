/*
 * Blends all four channels of the widget's colour unclamped; without a widget nothing changes.
 */
namespace Ostrel.Engine;

public sealed class TweenColour : Tween
{
    public Vector4 From = Vector4.One, To = Vector4.One;

    protected override void Show(float share)
    {
        if (Get<Widget>() is { } widget)
        {
            widget.Colour = From + (To - From) * share;
        }
    }
}
