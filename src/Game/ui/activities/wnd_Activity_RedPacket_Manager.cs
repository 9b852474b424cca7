namespace Ostrel.Game;

/// <summary>A single red packet, which opens in the middle of the screen and goes by itself.</summary>
public class wnd_Activity_RedPacket_Manager : UI_Window
{
    private const float OpenSeconds = 2;

    public SceneObject UnOpenRedPacket, OpenedRedPacket;

    /// <summary>The open packet pales.</summary>
    public TweenAlpha fade;

    public void GetRedPacket()
    {
        UnOpenRedPacket.Active = false;
        OpenedRedPacket.Active = true;
        StartRoutine(goSoon());

        IEnumerator goSoon()
        {
            yield return Wait.Seconds(OpenSeconds);
            OnReturnLobbyClicked();
        }
    }

    public void OnReturnLobbyClicked()
    {
        fade.Restart();
        Close();
        UIAction.Instance.clearAllCmdResend();
    }
}
