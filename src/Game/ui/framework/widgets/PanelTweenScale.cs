/*
 * Opening switches the panel on and plays both tweens forward; closing plays them backwards and
 * leaves the panel on until the scale tween has finished.
 */
namespace Ostrel.Game;

/// <summary>Opens and closes a panel within a window.</summary>
public class PanelTweenScale : Component
{
    public Panel panel;
    public TweenScale ContainerScale;
    public TweenAlpha ContainerAlpha;

    private bool closes;

    [NoCaller("for templates: a panel that grows and shrinks by itself")]
    public void animOpenPanel()
    {
        closes = false;
        panel.Object.Active = true;
        if (panel.Object.ActiveInTree)
        {
            ContainerScale.PlayForward();
            ContainerAlpha.PlayForward();
        }
    }

    [NoCaller("for templates: a panel that grows and shrinks by itself")]
    public void animClosePanel()
    {
        closes = true;
        ContainerScale.PlayReverse();
        ContainerAlpha.PlayReverse();
    }

    protected override void OnCreated() => ContainerScale.Finished.Add(Dective);

    private void Dective()
    {
        // Only an end that follows a close hides the panel. Opening clears the flag, so a panel
        // reopened while it shrinks stays on.
        if (closes)
        {
            panel.Object.Active = false;
        }
    }
}
