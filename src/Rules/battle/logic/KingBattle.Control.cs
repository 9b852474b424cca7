namespace Ostrel;

/// <summary>Which player controls a king, and the target that he chose for it.</summary>
public sealed partial class KingBattle
{
    public enum KingOPType
    {
        Request = 0,
        GiveUp = 1,
        Hold = 2,
    }

    /// <summary>Control and target of one king in one round.</summary>
    public sealed class KingCtrl
    {
        public string? userSelectMonsterName;

        [NoCaller("for a view that tells of the kings alone; the battle knows its course by the round's step")]
        public Status battleStatus { get; set; }

        /// <summary>The player who controls the king; 0 for none.</summary>
        public long lastControllerID;

        /// <summary>The target that the controller chose; 0 for none.</summary>
        public int userSelectMonsterID;
    }

    /// <summary>Guards the two control maps: both threads read them.</summary>
    private readonly object kcLock_ = new();

    /// <summary>By round.</summary>
    private readonly SortedDictionary<int, KingCtrl> eastRoundCtrl_ = [], westRoundCtrl_ = [];

    /// <summary>A request to hand over my king waits for my answer. The view clears it when it asks me.</summary>
    public bool confirmBtnFlashing_;

    /// <summary>The player of my side who asks for my king.</summary>
    public long controlgraber_;

    public long getKingController(KingPos p, int round) => getKC(p, round)?.lastControllerID ?? 0;

    /// <summary>I control my side's king in that round.</summary>
    public bool hasKingControl(KingPos p, int round) => round >= 1 && p == myKingPos && getKingController(p, round) == myPlayerID;

    /// <summary>Stores who controls a king, and tells my side.</summary>
    public void saveKingControl(KingPos p, int round, long controllerId)
    {
        var control = getKC(p, round);
        if (control == null || control.lastControllerID == controllerId)
        {
            return;
        }

        if (isNeedRecord)
        {
            KingRec.Instance?.saveCtrl(round, step, p, controllerId);
        }

        control.lastControllerID = controllerId;
        if (p != myKingPos)
        {
            return;
        }

        var name = getPlayerName(controllerId);
        if (!BattleMode.is1V1 && controllerId != myPlayerID)
        {
            showAlert(Texts.Get("SystemMsgTitle") + name + Texts.Get("StartControlKing"));
        }

        getKingMonster(p)?.postMsg(MsgDir.Logic2UI, MsgID.KingController, MsgLevel.CannotDiscard, true, [round, controllerId, name]);
    }

    /// <summary>I ask for the control of a king.</summary>
    public void requestKingControl(KingPos p)
    {
        var round = curround;
        var controller = getKingController(p, round);
        if (controller == myPlayerID)
        {
            showAlert(Texts.Get("SystemMsgTitle") + Texts.Get("AlreadyControl"));
            return;
        }

        var handler = requestHandler_;
        if (handler == null)
        {
            notifyUIPromptConfirmDialog(p, round, controller);
            return;
        }

        if (controller != 0)
        {
            showAlert(Texts.Get("SystemMsgTitle") + Texts.Get("Requesting") + getPlayerName(controller) + Texts.Get("DeliverControl"));
        }

        handler.requestKingControl(p, round, KingOPType.Request);
    }

    /// <summary>My answer to a team-mate who asks for my king.</summary>
    public void kingControlConfirmed(KingPos p, bool refused)
    {
        var handler = requestHandler_;
        if (handler != null)
        {
            handler.requestKingControl(p, curround, refused ? KingOPType.Hold : KingOPType.GiveUp);
        }
        else if (!refused)
        {
            saveKingControl(p, curround, myPlayerID);
        }
    }

    /// <summary>Who was asked for a king keeps him. His side has waited for the answer.</summary>
    public void tellRefusal(KingPos p, long controller)
    {
        if (p == myKingPos && controller != myPlayerID)
        {
            showAlert(Texts.Get("SystemMsgTitle") + getPlayerName(controller) + Texts.Get("KeepControlKing"));
        }
    }

    /// <summary>A team-mate asks for the king that I control.</summary>
    public void notifyUIPromptConfirmDialog(KingPos p, int round, long controlgraber) =>
        getKingMonster(p)?.postMsg(MsgDir.Logic2UI, MsgID.NotifyUIPromptConfirmDialog, MsgLevel.UIMessage, true, [p, round, controlgraber]);

    /// <summary>Stores the king's target, for the current round only.</summary>
    public void saveSelectMonster(KingPos p, int round, int monsterID, string? name)
    {
        if (round != curround)
        {
            Logger.Log($"saveSelectMonsterID, round:{round} != curround_:{curround}");
            return;
        }

        if (getKC(p, round) is not { } control)
        {
            return;
        }

        control.userSelectMonsterID = monsterID;
        control.userSelectMonsterName = name;
        if (monsterID != 0)
        {
            Logger.Log($"target change, saveSelectMonsterID monsterID:{monsterID} name:{name}");
        }
    }

    public int getSelectMonsterID(KingPos p, int round) => curround < 1 ? 0 : getKC(p, round)?.userSelectMonsterID ?? 0;

    public string? getSelectMonsterName(KingPos p) => curround < 1 ? null : getKC(p, curround)?.userSelectMonsterName;

    private static void showAlert(string text) =>
        ComputeContext.battleManager.postMsg(MsgDir.Logic2UI, MsgID.ShowAlertMsg, MsgLevel.UIMessage, false, [text, false]);

    /// <summary>The record of a side's round, made when it is first asked for.</summary>
    private KingCtrl? getKC(KingPos p, int round)
    {
        if (p == KingPos.Unk)
        {
            return null;
        }

        lock (kcLock_)
        {
            var rounds = p == KingPos.East ? eastRoundCtrl_ : westRoundCtrl_;
            if (!rounds.TryGetValue(round, out var control))
            {
                rounds[round] = control = new KingCtrl();
            }

            return control;
        }
    }
}
