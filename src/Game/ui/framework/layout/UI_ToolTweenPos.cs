namespace Ostrel.Game;

/// <summary>On screens wider than 16:9 its object comes from the edge that is there.</summary>
public class UI_ToolTweenPos : Component
{
    public bool right = true;

    protected override void OnCreated()
    {
        if (WideScreen.is16To9Exceeded && Get<TweenPosition>() is { } tween)
        {
            Vector3 further = new(WideScreen.halfWidth - InterfaceRoot.DesignWidth / 2, 0, 0);
            tween.From += right ? further : -further;
            tween.To += right ? further : -further;
        }
    }
}
