/*
 * Runs the controls of a replay: whose it is, how far it has come, its speed and pause, and the
 * way out. The speed goes to FrameManager, the pause to the flags of App and UI_SceneCamCtl.
 * Asking to leave pauses the battle, and either answer first puts the former pause state back.
 */
namespace Ostrel.Game;

/// <summary>Says whose battle is played again, plays it faster, halts it, and leaves it.</summary>
public class UI_BtlReplay : UI_Window
{
    private const int FastestRate = 4;
    private const float Refresh = 0.8f;

    public Image ico, vipFream;
    public Label lblTitle, lblTime;

    /// <summary>The pictures of the buttons: how fast it goes, and what a tap would do.</summary>
    public Image btnRate, btnPlay;

    private int rate = 1;
    private bool playstate = true;
    private float deltaT;

    /// <summary>It stood still already when the player asked for the way out.</summary>
    private bool savedPausedState;

    public static string ConvertToTime(int t, int maxt) => $"{TimeText.Minutes(t)}/{TimeText.Minutes(maxt)}";

    public void OnRateClicked()
    {
        // Goes round from 1 to 4: 1 % 4 + 1 is 2, and 4 % 4 + 1 is 1 again. The picture's name and
        // PlaySpeed both follow this number.
        rate = rate % FastestRate + 1;
        btnRate.Picture = $"replay_x{rate}";
        FrameManager.playSpeed = (FrameManager.PlaySpeed)rate;
    }

    public void OnPlayBtnClicked()
    {
        playstate = !playstate;
        btnPlay.Picture = playstate ? "replay_stop" : "replay_play";
        App._pvcPaused = UI_SceneCamCtl.pausDrag = !playstate;
    }

    public void OnExitBtnClicked()
    {
        savedPausedState = App._pvcPaused;
        App._pvcPaused = true;
        UIManager.Ask(Texts.Get("BtlConfirmExitReplay"), ExitConfirmMsgBoxResult, "DialogBtn_Stop");
    }

    public void ExitConfirmMsgBoxResult(bool ok)
    {
        // Done for both answers: after a no, a replay that the player had halted stays halted and
        // a running one goes on.
        App._pvcPaused = savedPausedState;
        if (ok)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
            App.Instance.resetQuitStep();
        }
    }

    protected override void OnCreated()
    {
        var player = PlayerManager.player;
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(player.avatarName, ico, vipFream, false);
        lblTitle.Text = $"[5E7ACE]{Markup.Literal(player.playerName)}[-]{Texts.Get("ReplayNickSub")}";
        var duration = Record.Instance?.duration ?? 0;
        // Shows the full length on both sides until the first refresh; without a recording both
        // are 0.
        lblTime.Text = ConvertToTime(duration, duration);
    }

    protected override void OnUpdate()
    {
        deltaT += Frame.Delta;
        if (deltaT > Refresh)
        {
            deltaT = 0;
            lblTime.Text = ConvertToTime(Record.Instance?.curDuration ?? 0, Record.Instance?.duration ?? 0);
        }
    }
}
