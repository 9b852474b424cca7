namespace Ostrel.Game;

/// <summary>Halts a battle against the computer, and leaves it.</summary>
public class UI_BtlPause : UI_BtlPart
{

    public SceneObject pause, exit;

    /// <summary>Says what the next tap does.</summary>
    public Image picture;
    public bool isPaused;

    /// <summary>The battle stood still already when the player asked for the way out.</summary>
    private bool stoodStill;

    public void Begin()
    {
        pause.Active = screen.isTraining;

        // Who plays the guided battle again may leave it.
        exit.Active = screen.isTraining || (UIManager.oldNovicePacksStateInLogin && !UI_Controler_BattleField.isNormalMode);
    }

    public void Switch()
    {
        isPaused = !isPaused;
        picture.Picture = isPaused ? "btl_continue" : "btl_stop";
        App._pvcPaused = UI_SceneCamCtl.pausDrag = isPaused;
        if (!screen.replay)
        {
            screen.building.ShowReady(!isPaused && screen.roundCountDown > 0);
        }
    }

    /// <summary>The battle waits for the answer.</summary>
    public void AskToLeave()
    {
        stoodStill = App._pvcPaused;
        App._pvcPaused = true;
        var (question, deed) = screen.replay ? ("BtlConfirmExitReplay", "DialogBtn_Stop") : ("BtlConfirmExit", "DialogBtn_Leave");
        UIManager.Ask(Texts.Get(question), Leave, deed);
    }

    public void Leave(bool yes)
    {
        App._pvcPaused = stoodStill;
        if (yes)
        {
            UIAction.Instance.closePVC();
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
            App.Instance.resetQuitStep();
        }
    }
}
