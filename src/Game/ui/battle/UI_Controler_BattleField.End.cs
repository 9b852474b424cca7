/*
 * Handles the ways a battle stops: a pause, a confirmed exit and the final report. The pause
 * button and the exit question both write App._pvcPaused, so the exit question stores its former
 * value and gives it back. Against the computer OnPvcShowDownRes arrives first and leaves the
 * experience in pvcAddExp for OnBattleReport. That method gathers what it needs, switches to the
 * final state and fills the result window and the win or loss effect.
 */
namespace Ostrel.Game;

// Pause, the way out, and the battle's end.
public partial class UI_Controler_BattleField
{
    private const int OkAndCancel = 1;

    public SceneObject goBtnExit;

    /// <summary>The pause button's picture.</summary>
    public Image appPaus;
    public bool AppPaused;

    /// <summary>What a battle against the computer earned, and the tag of the report that it belongs to.</summary>
    private int pvcAddExp;
    private long pvcOp;

    /// <summary>The battle stood still already when the player asked for the way out.</summary>
    private int savedPausedState;

    /// <summary>The back key closes what lies over the field.</summary>
    /// <returns>False when nothing did.</returns>
    public bool GoBack()
    {
        if (replay)
        {
            return false;
        }

        // One layer closes per press, the first that is open in this order; a false answer leaves
        // the key to the caller.
        if (infoPanVisable)
        {
            onHideInfoPan();
        }
        else if (goTextChatWnd is { ActiveInTree: true } words)
        {
            words.Active = false;
        }
        else if (UI_WndWoodMonsterControler.showMode)
        {
            wnd_wood_controller_.OnCloseBtnClicked();
        }
        else if (chooseHeroCtl is { isOpen: true })
        {
            chooseHeroCtl.OnCloseBtnClicked();
        }
        else if (UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER))
        {
            UI_PrefabMgr.getWndComponent<UI_ControlerBtlCollectedMonster>(WND.WND_BTL_SEL_MONSTER).OnCloseBtnClicked();
        }
        else if (UI_PrefabMgr.getWndVisable(WND.DETIAL_INFO) || condition is { selfMst: not null })
        {
            OnMenuCloseClicked(true);
        }
        else
        {
            return false;
        }

        return true;
    }

    public void OnExitBtnClicked()
    {
        savedPausedState = App._pvcPaused ? 1 : 0;
        App._pvcPaused = true;
        UIManager.CreatMessageBox(true, Texts.Get(replay ? "BtlConfirmExitReplay" : "BtlConfirmExit"), ExitConfirmMsgBoxResult, OkAndCancel);
    }

    public void ExitConfirmMsgBoxResult(bool ok)
    {
        // A battle that was paused before the question stays paused after it, whatever the answer.
        if (savedPausedState == 0)
        {
            App._pvcPaused = false;
        }

        if (ok)
        {
            UIAction.Instance.closePVC();
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
            App.Instance.resetQuitStep();
        }
    }

    public void OnPausedBtnClicked()
    {
        AppPaused = !AppPaused;
        appPaus.Picture = AppPaused ? "btl_continue" : "btl_stop";
        App._pvcPaused = UI_SceneCamCtl.pausDrag = UI_SceneCamCtlDrager.pausDrag = AppPaused;
        if (!replay)
        {
            // Resuming brings the button back while the build time still runs; with the countdown
            // at 0 or below it stays hidden.
            goFastReadyBtn.Active = !AppPaused && canHurry && roundCountDown > 0;
        }
    }

    /// <summary>Comes before the report, whose record lacks it.</summary>
    private void OnPvcShowDownRes(int addExp, long op) => (pvcAddExp, pvcOp) = (addExp, op);

    private void OnBattleReport(LinkedList<ShowDownPack> report, byte allEscaped, long op, ShowDownTeamPack team)
    {
        // The new state destroys this screen; its plain fields stay readable.
        var againstComputer = App.pvc;
        // Taken before setState along with the mode and the reason. If the player at position 6
        // has no record, the first one from positions 5 to 8 decides; with none there either he
        // counts as beaten.
        var mine = ownRecord(report);
        var haveFled = !againstComputer && allEscaped != 0 && mine.win_ != 0;
        var why = string.Format(Texts.Get(haveFled ? "final.fled" : endKey()), KingBattle.Instance.curround);
        UI_PrefabMgr.setState(UISTATE.FINAL, false);
        // The tags must match, so the experience of another battle is not credited here; both
        // fields are cleared afterwards in any case.
        if (againstComputer && op == pvcOp)
        {
            mine.expadded_ = (short)pvcAddExp;
        }

        (pvcAddExp, pvcOp) = (0, 0);
        if (UI_PrefabMgr.getWndComponent<UI_WndFinalControler>(WND.FINAL) is { } result)
        {
            result.OtherTeamEscaped = haveFled;
            result.SetSelfWin(mine.win_ != 0, team != null);
            fill(result, report);
        }

        // A loss has one effect whether or not there is a team pack; the pack matters for a win.
        var effect = mine.win_ == 0 ? WND.FINAL_LOST_EFFACT : team == null ? WND.FINAL_WIN_EFFACT : WND.FINAL_RACETEAMWIN_EFFACT;
        if (UI_PrefabMgr.getWndComponent<UI_FinalAni>(effect) is { } celebration)
        {
            celebration.pvc = againstComputer;
            celebration.lblWhy.Text = why;
            celebration.Show(mine, team);
            if (replay)
            {
                celebration.goHideAll.Active = false;
            }
        }

        UI_PrefabMgr.showWnd(effect);
        // A missing player counts as a change here, since null differs from any number.
        if (!replay && PlayerManager.myPlayer?.level != levelCached)
        {
            UI_LoginController.SavedPwdInfo();
        }
    }

    /// <summary>Who has no record of his own shares his side's fate.</summary>
    private ShowDownPack ownRecord(LinkedList<ShowDownPack> report) =>
        report.FirstOrDefault(record => record.position_ == myPosition)
        ?? new ShowDownPack { win_ = report.FirstOrDefault(record => record.position_ > 4 == myPosition > 4)?.win_ ?? 0 };

    private string endKey()
    {
        // The array pattern fits exactly one fallen king; with none or both down the neutral text
        // is used. A king that is not there does not count as fallen.
        var fallen = new[] { KingBattle.KingPos.East, KingBattle.KingPos.West }.Where(static side => KingBattle.Instance.getKingMonster(side)?.isDead == true).ToArray();
        return fallen is not [var side] ? "final.over" : side == _myPlayer.eastOrWest ? "final.ownking" : "final.theirking";
    }

    private void fill(UI_WndFinalControler result, LinkedList<ShowDownPack> report)
    {
        var free = Enumerable.Range(0, tableAvataNames.Length).ToHashSet();
        foreach (var record in report)
        {
            var line = record.position_ - 1;
            if (!free.Remove(line))
            {
                Logger.LogError($"Battle report: no free seat {record.position_}");
                continue;
            }

            result.SetLineInfo(line, record.position_ == myPosition, record.name_, record.powerfullmedal_ == 1, record.killmedal_ == 1,
                record.woodhighestmedal_ == 1, record.spiritmedal_ == 1, record.spirit_, record.techefficiency_, record.lumber_, record.troops_,
                record.totalincome_, record.exploit_, tableAvataNames[line], record.playerid_, tablePlayerVipLv[line]);
            result.SetMvp(line, record.mvpmedal_ == 1);
            result.SetLineInfoHint(line, record, tableAvataNames[line]);
        }

        foreach (var line in free)
        {
            result.ClearLineInfo(line);
        }
    }
}
