namespace Ostrel.Game;

/// <summary>Takes a battle's report to the windows of victory or defeat and of the result.</summary>
internal sealed class BattleEnd(UI_Controler_BattleField screen)
{
    /// <summary>The player's level when the battle began.</summary>
    private readonly int level_ = screen._myPlayer.level;

    /// <summary>What a battle against the computer earned, and the tag of the report that it belongs to.</summary>
    private int experience_;
    private long earnedIn;

    /// <summary>Comes before the report, whose record lacks it.</summary>
    public void OnEarned(int experience, long operation) => (experience_, earnedIn) = (experience, operation);

    public void OnReport(LinkedList<ShowDownPack> report, byte allEscaped, long operation, ShowDownTeamPack? team)
    {
        // The new state ends the battle and destroys its screen, whose plain fields stay readable.
        var againstComputer = App.pvc;
        var mine = ownRecord(report);
        var haveFled = !againstComputer && allEscaped != 0 && mine.win_ != 0;
        var why = haveFled ? Texts.Get("final.fled") : !againstComputer && allEscaped != 0 ? Texts.Get("final.away") : reason();
        UI_PrefabMgr.setState(UISTATE.FINAL, false);
        if (againstComputer && operation == earnedIn)
        {
            mine.expadded_ = (short)experience_;
        }

        (experience_, earnedIn) = (0, 0);
        var result = UI_PrefabMgr.getWndComponent<UI_WndFinalControler>(WND.FINAL);
        (result.replay, result.OtherTeamEscaped) = (screen.replay, haveFled);
        result.SetSelfWin(mine.win_ != 0, team != null);
        fill(result, report);

        var effect = mine.win_ == 0 ? WND.FINAL_LOST_EFFACT : team == null ? WND.FINAL_WIN_EFFACT : WND.FINAL_RACETEAMWIN_EFFACT;
        var celebration = UI_PrefabMgr.getWndComponent<UI_FinalAni>(effect);
        celebration.pvc = againstComputer;
        celebration.lblWhy.Text = why;
        celebration.lblLevel.Text = screen.replay ? "" : newLevel(againstComputer ? PlayerManager.myPlayer?.level ?? 0 : mine.level_);
        celebration.Show(mine, team);
        if (screen.replay)
        {
            celebration.goHideAll.Active = false;
        }

        UI_PrefabMgr.showWnd(effect);
        if (!screen.replay && PlayerManager.myPlayer?.level != level_)
        {
            UI_LoginController.SavedPwdInfo();
        }
    }

    /// <summary>Who has no record of his own shares his side's fate.</summary>
    private ShowDownPack ownRecord(LinkedList<ShowDownPack> report) =>
        report.FirstOrDefault(record => record.position_ == screen.myPosition)
        ?? new ShowDownPack { win_ = report.FirstOrDefault(record => record.position_ > 4 == screen.myPosition > 4)?.win_ ?? 0 };

    /// <returns>Empty when the player has the level that he had.</returns>
    private string newLevel(int level)
    {
        if (level <= level_)
        {
            return "";
        }

        var opened = UI_Controler_Enter.FieldOpenedBetween(level_, level);
        return string.Format(Texts.Get(opened == null ? "final.level" : "final.opened"), level, opened);
    }

    private string reason()
    {
        var fallen = new[] { KingBattle.KingPos.East, KingBattle.KingPos.West }.Where(static side => KingBattle.Instance.getKingMonster(side)?.isDead == true).ToArray();
        return fallen is not [var side] ? tell("final.over") : side == screen._myPlayer.eastOrWest ? defeat(Battle.Current.side(side).wounds) : tell("final.theirking");
    }

    /// <summary>Whoever has lost reads where he could have held.</summary>
    private string defeat(KingWounds wounds)
    {
        var (seat, isSent) = wounds.Worst;
        if (playerAt(seat) is not { } player)
        {
            return tell("final.ownking");
        }

        return isSent ? tell("final.sent", nameOf(player, "final.theothers"))
            : player == screen._myPlayer ? tell("final.mylane") : tell("final.lane", nameOf(player, "final.teammate"));
    }

    /// <param name="role">In practice the others all have one name.</param>
    private static string nameOf(Player player, string role) =>
        App.pvc ? Texts.Get(role) : Markup.Literal(ServerHelper.nameOf(player.playerID, player.playerName));

    /// <summary>Who plays two against two guards the next lane as well.</summary>
    private static Player? playerAt(byte seat) => ComputeContext.battleManager.table is not { } table ? null
        : table.getPlayerByPos(seat) is { playerType: Player.PlayerType.Invisible } ? table.getPlayerByPos((byte)(seat - 1)) : table.getPlayerByPos(seat);

    private static string tell(string key, string player = "") => string.Format(Texts.Get(key), KingBattle.Instance.curround, player);

    private void fill(UI_WndFinalControler result, LinkedList<ShowDownPack> report)
    {
        result.ShowSides(screen.myPosition);
        var free = Enumerable.Range(0, SeatedPlayers.Count).ToHashSet();
        foreach (var record in report)
        {
            var line = record.position_ - 1;
            if (!free.Remove(line))
            {
                Logger.LogError($"Battle report: no free seat {record.position_}");
                continue;
            }

            var seat = UI_Controler_BattleField.seats[line];
            result.SetLineInfo(line, record.position_ == screen.myPosition, ServerHelper.nameOf(record.playerid_, record.name_), record.powerfullmedal_ == 1, record.killmedal_ == 1,
                record.woodhighestmedal_ == 1, record.spiritmedal_ == 1, record.spirit_, record.techefficiency_, record.lumber_, record.troops_,
                record.totalincome_, record.exploit_, seat.avatar, record.playerid_, seat.vipLevel);
            result.SetMvp(line, record.mvpmedal_ == 1);
            result.SetLineInfoHint(line, record, seat.avatar);
        }

        foreach (var line in free)
        {
            result.ClearLineInfo(line);
        }
    }
}
