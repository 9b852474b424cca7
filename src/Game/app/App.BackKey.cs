namespace Ostrel.Game;

/// <summary>
/// The way out by the back key, once it finds nothing to close: the first press warns, a second one between half a second and three
/// seconds later confirms. In a battle it leaves the table, elsewhere it ends the program. The guided first battle has no way out.
/// </summary>
public partial class App
{
    private const float PromptSeconds = 0.5f;
    private const float LapseSeconds = 3;
    private const float LeaveSeconds = 2;

    private SceneObject? quitPrompt;
    private Routine[] promptDelays = [];

    /// <summary>A window is open, or on its way.</summary>
    private static bool isBusy => UI_WayOut.IsThere || UI_Controler_Lobby._instance is { isLeaving: true };

    /// <summary>Asks whoever runs the frames to end them.</summary>
    public bool quitting { get; private set; }

    internal void leave() => quitting = true;

    /// <summary>True ends this frame's work.</summary>
    private bool checkBackKey()
    {
        if (!Input.WentDown(Key.Escape) || UI_MessageBoxBtnHandler.GoBack() || UI_Chat_Manager.GoBack()
            || UI_PrefabMgr.isBattle()?.GoBack() == true || (UI_PrefabMgr.ctlBtl.Alive() && !UIManager.novicePacksStateInLogin)
            || UI_WayOut.GoBack() || EffectLotteryTenCtl.GoBack())
        {
            return false;
        }

        switch (quitStep_)
        {
            case QuitStep.None when ComputeContext.battleManager.table is { } table && PlayerManager.player is { } player:
                if (mayLeave(table, player))
                {
                    var question = pvc || ComputeContext.battleManager._replay ? "TapBackEscape" : "battle.flee";
                    say(question);
                    warn(QuitStep.PressedInBattle, question);
                }
                else
                {
                    say("FairBattle");
                }

                return false;
            case QuitStep.None when isBusy:
                return false;
            case QuitStep.None:
                warn(QuitStep.PressedInUI, null);
                return false;
            case QuitStep.PromptedInBattle:
                quitStep_ = QuitStep.Leaving;

                // The rounds that were played count, as by the battle's own way out.
                UIAction.Instance.closePVC();
                UIAction.Instance.leave();
                StartRoutine(leaveDealy());
                say("Leaving");
                Logger.Log("Player leaving");
                return true;
            case QuitStep.PromptedInUI:
                Logger.Log("back key quits the application");
                quitStep_ = QuitStep.Leaving;
                quitting = true;
                return true;
            default:
                return false;
        }
    }

    /// <summary>The warning shows for exactly as long as a second press ends the program. Whoever opens a window goes on.</summary>
    private void showQuitPrompt()
    {
        var isAsked = quitStep_ is QuitStep.PressedInUI or QuitStep.PromptedInUI;
        if (isAsked && isBusy)
        {
            (quitStep_, isAsked) = (QuitStep.None, false);
        }

        if (!isAsked)
        {
            quitPrompt.release();
            quitPrompt = null;
        }
        else if (quitPrompt == null)
        {
            quitPrompt = Templates.Load("ui/common/quit_prompt").Copy(parent: InterfaceRoot.Main.Object);
        }
    }

    /// <summary>Nobody leaves a fair battle among people by accident. Without a server it may never go on.</summary>
    internal static bool mayLeave(Table table, Player player)
    {
        if (pvc || ComputeContext.battleManager._replay || ComputeContext.battleManager.networkDisconnected_)
        {
            return true;
        }

        var balance = 0;
        foreach (var seated in table.players)
        {
            balance += seated is null or { playerType: Player.PlayerType.Invisible } || ServerHelper.isComputer(seated) ? 0 : seated.eastOrWest == player.eastOrWest ? 1 : -1;
        }

        return balance != 0;
    }

    /// <summary>While its map loads a battle has no lines of its own yet.</summary>
    private static void say(string key)
    {
        if (isBattleLoading)
        {
            UI_TolvManager.IfAny?.ToastInfo(Texts.Get(key));
        }
        else
        {
            UIManager.ShowAlertMsg(lineOf(key));
        }
    }

    private static string lineOf(string key) => Texts.Get("SystemMsgTitle") + Texts.Get(key);

    /// <param name="question">What the battle's lines ask; none elsewhere.</param>
    private void warn(QuitStep step, string? question)
    {
        quitStep_ = step;
        Logger.Log("pressed eascape");

        // Those of an earlier question would end this one too soon.
        Array.ForEach(promptDelays, StopRoutine);
        promptDelays = [StartRoutine(closePromptDelay(question)), StartRoutine(promptStateDelay())];
    }

    private IEnumerator promptStateDelay()
    {
        yield return Wait.Seconds(PromptSeconds);
        Logger.Log($"promptDelay timeout, quitStep_:{quitStep_}");
        quitStep_ = quitStep_ switch
        {
            QuitStep.PressedInUI => QuitStep.PromptedInUI,
            QuitStep.PressedInBattle => QuitStep.PromptedInBattle,
            var other => other,
        };
    }

    private IEnumerator closePromptDelay(string? question)
    {
        yield return Wait.Seconds(LapseSeconds);
        Logger.Log("quitDelay timeout");
        if (quitStep_ != QuitStep.Leaving)
        {
            quitStep_ = QuitStep.None;
            if (question != null)
            {
                UIManager.TakeBackAlertMsg(lineOf(question));
            }
        }
    }

    private IEnumerator leaveDealy()
    {
        yield return Wait.Seconds(LeaveSeconds);
        Logger.Log("leaveDealy timeout");

        // Whoever has got out another way may be in his next battle by now.
        if (quitStep_ == QuitStep.Leaving)
        {
            ComputeContext.battleManager.postMsg(MsgDir.Logic2UI, MsgID.ShowPlayerLeave, MsgLevel.CannotDiscard, false, null, true);
        }
    }
}
