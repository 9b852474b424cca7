namespace Ostrel.Game;

/// <summary>Reminds of a long time online.</summary>
public partial class UI_OnlineTimeCtl : UI_Window
{
    public static UI_OnlineTimeCtl ins;

    public void OnLoginOk(int seconds)
    {
    }

    public void OnLogout()
    {
    }
}
