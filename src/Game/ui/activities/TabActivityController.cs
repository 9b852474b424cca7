namespace Ostrel.Game;

/// <summary>A tab of the activity window. Its words come from the server.</summary>
public class TabActivityController : UI_Tab_BtnItem
{
    public Label ActivityName;
    public Image icon;

    /// <summary>In its look while it is chosen.</summary>
    public SceneObject edge;

    public void ShowUI(ActMaininfo info)
    {
        ActivityName.Text = Markup.Literal(info.actName);
        icon.Picture = info.acttype switch
        {
            ActMaininfo.Kind.SignUp => "icon_calendar",
            ActMaininfo.Kind.GiftCode => "icon_ticket",
            ActMaininfo.Kind.Picture => "icon_gift",
            _ => "icon_task",
        };
        ShowRedDot(info.canget);
    }
}
