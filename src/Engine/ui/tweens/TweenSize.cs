namespace Ostrel.Engine;

/// <summary>The width and height of the object's widget.</summary>
public sealed class TweenSize : Tween
{
    public Vector2 From, To;

    protected override void Show(float share)
    {
        if (Get<Widget>() is { } widget)
        {
            widget.Size = From + (To - From) * share;
        }
    }
}
