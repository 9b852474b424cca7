namespace Ostrel.Game;

/// <summary>News, purse, mails and settings.</summary>
public class UI_Lobby_Top : UI_LobbyBar
{
    public SceneObject goAppShareBtn, MailRedDotGo;

    protected override void OnStarted() => goAppShareBtn.Active = UIManager.appShareEnabled;
}
