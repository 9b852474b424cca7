namespace Ostrel.Game;

/// <summary>Lets a picture reach across screens wider than 16:9.</summary>
public class UI_ToolSetSpriteWidth : Component
{
    public uint padMore;

    protected override void OnCreated()
    {
        if (WideScreen.is16To9Exceeded && Get<Widget>() is { } widget)
        {
            widget.Width = padMore + UI_Root.nscreenW;
        }
    }
}
