namespace Ostrel;

public partial class PvcResponseListener
{
    private const int LastRound = 30;

    /// <summary>Ends a battle or a PK step: pays everybody and begins the next build step.</summary>
    public void roundEnd(int monsterCount, int enemyMonsterCount)
    {
        var table = battle.table;
        if (table == null)
        {
            Logger.LogError("Table is null");
            return;
        }

        var round = table.roundInfo.curround_;
        var step = (CommandLayer.RoundStep)table.roundInfo.step_;

        // A report that was overtaken by a showdown or a new round ends nothing.
        if (step is not (CommandLayer.RoundStep.Battle or CommandLayer.RoundStep.PK))
        {
            return;
        }

        var wasPK = step == CommandLayer.RoundStep.PK;
        if (round == LastRound && table.isBreakthrough)
        {
            BattleManager.pvcShowDown(table.enemyKingPos);
            return;
        }

        if (round == LastRound && wasPK)
        {
            BattleManager.pvcShowDown(monsterCount == 0 ? KingBattle.opposite(table.enemyKingPos) : table.enemyKingPos);
            return;
        }

        var frame = Logger.frameID_;
        int prize = wasPK ? gameData.getLevelInfo(-round).protectKingBonus : 0;
        var ended = gameData.getLevelInfo(round);
        table.setRoundInfo(nextStep(round, wasPK), 8);
        var slaveGold = gameData.scriptData.slave.endRoundCompute(null);
        table.roundEnd();

        var me = PlayerManager.player;
        var notice = KingMananger.Instance.addKingSkill(me.eastOrWest, table.roundInfo.curround_);
        if (!string.IsNullOrEmpty(notice))
        {
            show(MsgType.KingSkill, notice);
        }

        if (table.isNeedRecord)
        {
            var pkResult = !wasPK ? (byte)0 : monsterCount == 0 ? (byte)table.enemyKingPos : enemyMonsterCount == 0 ? (byte)me.eastOrWest : Replay.Draw;
            Record.Instance.saveRecRoundEnd(pkResult, table.addGoldByKingPerPlayer, prize, round, (byte)step, frame);
        }

        if (wasPK)
        {
            payPK(table, me, monsterCount, enemyMonsterCount, prize);
        }
        else
        {
            table.computePlayerExploit(ended, round, false, KingBattle.KingPos.Unk);
            show(MsgType.RoundStatistic, table.addGoldByKingPerPlayer, me.incomes, (int)ended.protectKingBonus, slaveGold,
                (int)gameData.getLevelInfo(table.roundInfo.curround_).bulidSec);
            table.addGoldByKing = 0;
        }

        table.stepChangeHandler();
        notifyRoundBegin(table.roundInfo, false);
        CommandLayer.Instance.getNetRequestListener()?.pvcReport(me.playerID, table.ruleID, BattleMode.pvcDifficulty, table.roundInfo.curround_);
    }

    private static RoundInfoPack nextStep(int round, bool wasPK)
    {
        var helper = ServerHelper.Instance;
        if (helper.nextRound != 0)
        {
            var jump = helper.nextRound;
            helper.nextRound = 0;
            return new RoundInfoPack { curround_ = jump, step_ = (byte)CommandLayer.RoundStep.Building };
        }

        return !wasPK && ServerHelper.isPK(round)
            ? new RoundInfoPack { curround_ = round, step_ = (byte)CommandLayer.RoundStep.PKBuilding }
            : new RoundInfoPack { curround_ = round + 1, step_ = (byte)CommandLayer.RoundStep.Building };
    }

    /// <summary>The side with fighters left takes the prize; with fighters on both sides both do.</summary>
    private static void payPK(Table table, Player me, int monsterCount, int enemyMonsterCount, int prize)
    {
        var result = monsterCount == 0 ? -1 : enemyMonsterCount == 0 ? 1 : 0;
        var mine = result == -1 ? 0 : prize;
        var theirs = result == 1 ? 0 : prize;
        show(MsgType.PKResult, result, mine);
        foreach (var player in table.players)
        {
            player?.changeGold(player.eastOrWest == me.eastOrWest ? mine : theirs, false, true);
        }
    }

    private static void show(MsgType type, params object[] values) =>
        battle.postMsg(MsgDir.Logic2UI, MsgID.ShowMsg, MsgLevel.UIMessage, false, [type, .. values]);
}
