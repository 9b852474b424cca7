namespace Ostrel;

public partial class TableAnswers
{
    /// <summary>
    /// Ends a fight: settles everybody's gold of the round against the server's count and begins the next build step. A client
    /// that has missed a round end takes the server's values as they stand.
    /// </summary>
    /// <returns>Whether it has taken them.</returns>
    public bool roundEnd(RoundInfoPack round, LinkedList<PlayerRoundEndPack> RoundEndPack, int addGoldByKing, LinkedList<long> leavePlayers,
        LinkedList<SyncPack> syncPackList, byte pkResult)
    {
        if (findTable() is not { } table)
        {
            return false;
        }

        var now = table.roundInfo;
        (var oldRound, var oldStep, var oldFrame) = (now.curround_, now.step_, Logger.frameID_);
        var isFighting = toBuildStep(round);
        var isNewer = round.curround_ > oldRound || (round.curround_ == oldRound && round.step_ > oldStep)

            // Who comes back to the first round, before which none has ended, is told of it in this way, too.
            || (round.curround_ == oldRound && round.step_ == oldStep && table.lastGoldsStep == 0);
        if (!isNewer || !isBuildStep(round.step_))
        {
            Logger.Log($"round.curround_={round.curround_} table.roundInfo.curround_={oldRound} round.step_={round.step_} table.roundInfo.step_={oldStep}");
            return false;
        }

        if (table.isNeedRecord && (leavePlayers is { Count: > 0 } || isFighting || !followsInRecord(round, oldRound, oldStep)))
        {
            table.isNeedRecord = false;
            Logger.Log("table.isNeedRecord = false");
        }

        table.setRoundInfo(round, 8);

        // Whoever was still behind in the fight would have less time to build than the others.
        makeUpFor(table, 0);
        if (syncPackList == null)
        {
            Logger.Log("syncPackList == null");
            return false;
        }

        foreach (var playerID in leavePlayers ?? [])
        {
            dismiss(table, playerID, 3);
        }

        foreach (var exploit in RoundEndPack ?? [])
        {
            if (table.getPlayer(exploit.playerid_) is { } player)
            {
                player.militaryExploit = exploit.exploit_;
            }
        }

        var hasMissed = isBuildStep(oldStep) || hasMissedRoundEnd(table, round);
        if (hasMissed)
        {
            // Who comes back, or lost his link before the fight, has earned nothing in it that the server would have to correct.
            takeOverResources(table, syncPackList);

            table.giveUpWoodMonsters();
            table.roundEnd();
            if (!isFighting)
            {
                // The answer to his last build end won't come any more, and he has this step to build.
                table.sendHookWoodMonsters();
            }

            KingMananger.Instance.addKingSkill(PlayerManager.player.eastOrWest, round.curround_);
        }
        else
        {
            var ended = gameData.needLevelInfo(oldRound);
            var pkGold = settleGold(table, syncPackList, pkResult, ended);
            var slaveGold = gameData.scriptData.slave.endRoundCompute(null);
            table.roundEnd();
            var skill = KingMananger.Instance.addKingSkill(PlayerManager.player.eastOrWest, round.curround_);
            if (!string.IsNullOrEmpty(skill))
            {
                show(MsgType.KingSkill, skill);
            }

            table.recorder?.saveRecRoundEnd(pkResult, addGoldByKing, pkGold, oldRound, oldStep, oldFrame);

            if (pkResult != 0)
            {
                var result = pkResult == (byte)table.enemyKingPos ? -1 : pkResult == RoundPay.Draw ? 0 : 1;
                show(MsgType.PKResult, result, result < 0 ? 0 : pkGold);
            }
            else if (!isFighting)
            {
                var left = round.roundtimeleft_ - (NetNtp.check(round.roundtime_) ? LateSeconds : 0);
                show(MsgType.RoundStatistic, addGoldByKing, PlayerManager.player.incomes, RoundPay.bonusOf(ended), slaveGold, left);
            }
        }

        table.lastGoldsRound = round.curround_;
        table.lastGoldsStep = round.step_;
        table.stepChangeHandler();
        notifyRoundBegin(table.roundInfo, isFighting);
        return hasMissed;
    }

    /// <summary>A record that names a fight comes late: the build step before it is over for everybody else.</summary>
    private static bool toBuildStep(RoundInfoPack round)
    {
        switch ((CommandLayer.RoundStep)round.step_)
        {
            case CommandLayer.RoundStep.Battle:
                round.step_ = (byte)CommandLayer.RoundStep.Building;
                return true;
            case CommandLayer.RoundStep.PK:
                round.step_ = (byte)CommandLayer.RoundStep.PKBuilding;
                return true;
            default:
                return false;
        }
    }

    /// <summary>A record of the battle has no gaps.</summary>
    private static bool followsInRecord(RoundInfoPack round, int oldRound, byte oldStep)
    {
        var wasBattle = oldStep == (byte)CommandLayer.RoundStep.Battle;
        return (wasBattle || oldStep == (byte)CommandLayer.RoundStep.PK)
            && (round.curround_ <= oldRound
                || (!(wasBattle && isBeforePK(oldRound)) && round.curround_ == oldRound + 1 && round.step_ != (byte)CommandLayer.RoundStep.PKBuilding));
    }

    private static bool isBeforePK(int round) => ComputeContext.scriptDataManager.hasPK(round);

    private static bool hasMissedRoundEnd(Table table, RoundInfoPack round)
    {
        var ahead = round.curround_ - table.lastGoldsRound;
        return ahead > 1
            || (ahead == 1
                && (round.step_ == (byte)CommandLayer.RoundStep.PKBuilding
                    || (table.lastGoldsStep <= (int)CommandLayer.RoundStep.Battle && isBeforePK(table.lastGoldsRound))));
    }

    private static void takeOverResources(Table table, LinkedList<SyncPack> resources)
    {
        foreach (var pack in resources)
        {
            if (table.getPlayer(pack.playerid_) is not { } player)
            {
                Logger.Log($"Not found player:playerID={pack.playerid_}");
                continue;
            }

            takeOver(player, pack);
            player.beginCutting();
            if (player == PlayerManager.player)
            {
                // Nobody can dismiss those whom he has hired meanwhile.
                payForLumberjacks(player, pack);
            }

            Logger.Log($"Jump round:playerid={pack.playerid_} {describe(player, pack)}");
        }
    }

    /// <summary>The server's count of the kill gold replaces the client's; then income and bonus are paid. A PK pays neither.</summary>
    /// <returns>What my player won in the PK.</returns>
    private static int settleGold(Table table, LinkedList<SyncPack> resources, byte pkResult, LevelInfo ended)
    {
        var pkGold = 0;
        foreach (var pack in resources)
        {
            if (table.getPlayer(pack.playerid_) is not { } player)
            {
                Logger.Log($"Not found player:playerID={pack.playerid_}");
                continue;
            }

            player.changeGold(pack.killmonstergold_ - player.killMonsterGolds, false, true);
            if (pkResult == 0)
            {
                player.changeGold(RoundPay.ofWave(ended, player.incomes), false, true);
            }
            else if (player == PlayerManager.player)
            {
                pkGold = pack.killmonstergold_;
            }

            Logger.Log($"roundEnd:pack.killmonstergold_={pack.killmonstergold_} player.killMonsterGolds={player.killMonsterGolds} round={table.roundInfo.curround_} player.gold={player.golds}");
        }

        return pkGold;
    }

    private static void show(MsgType type, params object?[] values) =>
        battle.postMsg(MsgDir.Logic2UI, MsgID.ShowMsg, MsgLevel.UIMessage, false, [type, .. values]);
}
