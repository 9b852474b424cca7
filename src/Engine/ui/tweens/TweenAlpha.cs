namespace Ostrel.Engine;

/// <summary>The alpha of the object's panel or, without one, of its widget.</summary>
public sealed class TweenAlpha : Tween
{
    public float From, To = 1;

    protected override void Show(float share)
    {
        var alpha = Math.Clamp(From + (To - From) * share, 0, 1);
        if (Get<Panel>() is { } panel)
        {
            panel.Alpha = alpha;
        }
        else if (Get<Widget>() is { } widget)
        {
            widget.Alpha = alpha;
        }
    }
}
