namespace Ostrel.Game;

/// <summary>What windows derive from. README.md beside this file shows how one is made.</summary>
public abstract class UI_Window : Component
{
    /// <summary>A button with an id was tapped, anywhere in the window.</summary>
    public virtual void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
    }

    /// <summary>The server refused one of these commands: what the window shows no longer holds.</summary>
    protected void WhenRefused(Action handle, params int[] commands) => Listen(() => ref UIDelegate.Instance.errorResponse, (command, _, _) =>
    {
        if (commands.Contains(command))
        {
            handle();
        }
    });

    /// <summary>Closes the window as its template shows it.</summary>
    public void Close()
    {
        if (Get<EffectBkgInAndOut>() is { } effect)
        {
            effect.ShowEffectOut();
        }
        else
        {
            Object.ReleaseNow();
        }
    }
}
