namespace Ostrel.Game;

/// <summary>A special activity's own window, in the room of all of them.</summary>
public abstract class UI_ActivityChild : UI_Window
{
    public Label title;

    protected static UI_TolvManager hub => UI_TolvManager._instance;

    /// <summary>As the server told last; none when it was over before the window opened.</summary>
    protected ActivityPack? activity { get; private set; }

    protected abstract SpecialActivity kind { get; }

    /// <summary>The server has told anew how the activities stand. One that is over stays as it was.</summary>
    public void Refresh()
    {
        if (wnd_Activity_SpecialActivity_Manager.instance_?.find(kind) is { } now)
        {
            activity = now;
            updateData(now);
        }
    }

    /// <summary>The window has closed.</summary>
    public virtual void OnReturnLobbyClicked()
    {
        Object.ReleaseNow();
        wnd_Activity_SpecialActivity_Manager.instance_?.Return();
    }

    protected override void OnCreated() => Refresh();

    protected virtual void updateData(ActivityPack activity) => title.Text = Markup.Literal(activity.name_);
}
