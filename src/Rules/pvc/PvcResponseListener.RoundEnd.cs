/*
 * Closes a fight once the local server has the monster counts: it either ends the whole battle
 * with a showdown or moves the table to its next step and pays the players. The finished round and
 * step are read before setRoundInfo replaces them, and everything that reads table.roundInfo
 * afterwards sees the new round. Payment and recording come before stepChangeHandler and
 * notifyRoundBegin announce the new step.
 */
namespace Ostrel;

public partial class PvcResponseListener
{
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
        if (round == RoundPay.LastRound && table.isBreakthrough)
        {
            BattleManager.pvcShowDown(table.enemyKingPos);
            return;
        }

        if (round == RoundPay.LastRound && wasPK)
        {
            // Passes my side when my count is 0, the reverse of pkResult below, which then names
            // the enemy. If both counts are 0, my side is tested first.
            BattleManager.pvcShowDown(monsterCount == 0 ? KingBattle.opposite(table.enemyKingPos) : table.enemyKingPos);
            return;
        }

        var frame = Logger.frameID_;
        // A PK has its own level entry under the negative round number: the PK of round 10 is
        // looked up as -10.
        var ended = gameData.needLevelInfo(wasPK ? -round : round);
        table.setRoundInfo(nextStep(round, wasPK), 8);
        var slaveGold = gameData.scriptData.slave.endRoundCompute(null);
        table.roundEnd();

        var me = PlayerManager.player;
        var notice = KingMananger.Instance.addKingSkill(me.eastOrWest, table.roundInfo.curround_);
        if (!string.IsNullOrEmpty(notice))
        {
            show(MsgType.KingSkill, notice);
        }

        var pkResult = !wasPK ? (byte)0 : monsterCount == 0 ? (byte)table.enemyKingPos : enemyMonsterCount == 0 ? (byte)me.eastOrWest : RoundPay.Draw;
        // Must run before addGoldByKing is cleared below, while the per player share of this round
        // can still be read.
        table.recorder?.saveRecRoundEnd(pkResult, table.addGoldByKingPerPlayer, wasPK ? ended.protectKingBonus : 0, round, (byte)step, frame);

        if (wasPK)
        {
            payPK(table, me, ended, pkResult);
        }
        else
        {
            table.computePlayerExploit(ended, round, false, KingBattle.KingPos.Unk);
            show(MsgType.RoundStatistic, table.addGoldByKingPerPlayer, me.incomes, RoundPay.bonusOf(ended), slaveGold,
                (int)gameData.needLevelInfo(table.roundInfo.curround_).bulidSec);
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
            // The requested jump works once and outranks a due PK, so it is cleared as it is used.
            var jump = helper.nextRound;
            helper.nextRound = 0;
            return new RoundInfoPack { curround_ = jump, step_ = (byte)CommandLayer.RoundStep.Building };
        }

        // If round 10 has a PK, its battle leads to PKBuilding in round 10, and the PK then leads
        // to Building in round 11.
        return !wasPK && ServerHelper.isPK(round)
            ? new RoundInfoPack { curround_ = round, step_ = (byte)CommandLayer.RoundStep.PKBuilding }
            : new RoundInfoPack { curround_ = round + 1, step_ = (byte)CommandLayer.RoundStep.Building };
    }

    private static void payPK(Table table, Player me, LevelInfo pk, byte result)
    {
        // The message shows 1 for my win, -1 for my loss and 0 for a draw, with my side's pay; the
        // loop then pays each seated player by their own side.
        show(MsgType.PKResult, result == RoundPay.Draw ? 0 : result == (byte)me.eastOrWest ? 1 : -1, RoundPay.ofPK(pk, me.eastOrWest, result));
        foreach (var player in table.players)
        {
            player?.changeGold(RoundPay.ofPK(pk, player.eastOrWest, result), false, true);
        }
    }

    private static void show(MsgType type, params object?[] values) =>
        battle.postMsg(MsgDir.Logic2UI, MsgID.ShowMsg, MsgLevel.UIMessage, false, [type, .. values]);
}
