using ModelType = Ostrel.ModelType;

namespace Ostrel.Game;

// The ways into a battle that need no window.
public partial class UI_Controler_Enter
{
    /// <summary>Plays what was played last once more.</summary>
    public static void ReTriger()
    {
        Logger.Log($"UI Retriger: {prevOperation}");
        switch ((Choice)prevOperation)
        {
            case Choice.Room when UI_WndReadyControler.joinTableFaileDataNeedSendToServer is { } team:
                UI_PrefabMgr.setState(UISTATE.READY, false);
                UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(team.ruleid_, (ModelType)team.modeid_, null);

                // He has chosen nothing himself that the result could offer him again.
                UI_WndFinalControler.iAmIsInvitedIn = true;
                break;
            case Choice.Personal:
                goToRoom(ModelType.Personal);
                break;
            case Choice.Group:
                goToRoom(ModelType.Group);
                break;
            case Choice.Custom:
                goToRoom(ModelType.Custom);
                break;
            case Choice.Computer:
                PvC();
                break;
            case Choice.Race:
                OnRace();
                break;
        }
    }

    /// <summary>A race team fights, or trains.</summary>
    public static void OnRace()
    {
        UI_WndFinalControler.pvc = false;
        App._pvc = false;
        ruleID = RL_4V4;
        goToRoom(ModelType.Race);
    }

    /// <summary>A battle against the computer, by the difficulty that was set; the guided one until the account has had it.</summary>
    public static void PvC()
    {
        if (!UIManager.novicePacksStateInLogin)
        {
            (App.pvcDifficulty, ruleID) = (0, RL_1V1);
        }

        prevOperation = (int)Choice.Computer;
        App._pvc = true;
        UI_PrefabMgr.destroyWnd(WND.ENTER);
        UI_Controler3DLoading.Show(true, false);
        UI_WndFinalControler.pvc = true;
        UI_TolvManager._instance.ui_chatState = UI_TolvManager.UI_ChatState.COMMON;
        TeamAction.Instance.joinTeam(RL_PVC, (byte)ModelType.Personal, null, 0);
    }

    private static void goToRoom(ModelType mode)
    {
        prevOperation = (int)(mode == ModelType.Race ? Choice.Race : (Choice)mode);
        saveTypeID = mode;
        UI_PrefabMgr.setState(UISTATE.READY, false);
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(ruleID, mode, null);
    }
}
