/*
 * Takes the decoded battle notices and answers, checks that the parts they need are there, and
 * passes them to the response listener. A battle runs from handleStartResponse, which records the
 * table ID, through build and round ends to the showdown, which leaves the table. Sync answers
 * fill in what was missed in between. Without a listener the calls to it are skipped, but the
 * bookkeeping on rounds, kings and the table ID still goes on.
 */
namespace Ostrel.Game;

/// <summary>What the server says about the battle. The response listener applies it to the table.</summary>
public partial class NetComponent
{
    private void handleStartResponse(ReadyForBattle.Notice start)
    {
        if (start.table == null)
        {
            Logger.LogError("handleJoinResponse ungzipBytes() failed: a battle can't start without its table");
            return;
        }

        // Has to be compared before the new ID is stored below. If the ID is 0 and a start for
        // table 42 comes, the held notices are dropped; a second start for 42 keeps those held
        // since.
        if (start.table.tableid_ != netPerf_.tableID_)
        {
            // What came before a table's start was said of an earlier one. Its result would end this battle.
            broadcastResCache_ = [];
        }

        cl.getResponseListener()?.buildStart(
            start.round ?? getRoundInfo(start.table), start.eastSkills, start.westSkills, start.skillRounds, start.table, start.random, start.fighters);
        // Stored once buildStart has returned; if that throws, the old ID stays.
        netPerf_.tableID_ = start.table.tableid_;
    }

    /// <summary>The round as the record of the local player's king has it.</summary>
    private RoundInfoPack? getRoundInfo(QVRNTablePack table)
    {
        // A missing player list compares as not true and so counts as east. If the chosen king is
        // missing too, the result is null.
        var isWest = table.players_?.Any(player => player.playerid_ == netPerf_.playerID && player.kingpos_ == (byte)KingBattle.KingPos.West) == true;
        return (isWest ? table.wking_ : table.eking_)?.round_;
    }

    private void handleBuildFiniResponse(FinishBuild.Notice end)
    {
        // Cleared ahead of the check, so even a notice without changes or a round does it.
        buildEnd = null;
        if (end.changes is not { } changes || end.round == null)
        {
            return;
        }

        if (cl.getResponseListener() is { } listener)
        {
            Logger.Log($"handleBuildFiniResponse round:{end.round.curround_} step:{end.round.step_} op:{end.round.opseq_} tableID:{netPerf_.tableID_} {describe(changes)}");
            listener.buildEnd(end.round, changes.removedmonsters_, changes.newplayermonsters_, changes.newwoodmonsters_, changes.movedmonsters_,
                changes.leavedplayers_, changes.syncinfolist_, changes.kingsynck_);
        }

        // Recorded even when there is no listener to apply the changes.
        KingBattle.Instance.buildFiniResRound_ = end.round.curround_;
    }

    private void handleRoundEndResponse(EndRound.Notice end)
    {
        if (end.round == null)
        {
            Logger.LogError("a round can't end without the next");
            return;
        }

        // The kings are brought up to date first, so the listener finds their new state when it
        // ends the round.
        if (end.kings != null)
        {
            KingBattle.Instance.doKingSyncPack(end.kings, end.round);
        }

        // The kings' state counts as paid, and a sync is asked for, only if the listener accepts
        // the end of the round. Without a listener, or if it returns false, both are skipped.
        if (cl.getResponseListener() is { } listener && listener.roundEnd(end.round, end.exploits, end.goldByKing, end.leftPlayers, end.resources, end.pkResult))
        {
            if (end.kings != null)
            {
                kingNetComp_?.takeAsPaid(end.kings);
            }

            // Others have built meanwhile, and what he built himself while nobody heard him isn't there.
            listener.needSync();
        }

        // Runs whether or not the listener took the round, but not when the notice had no round.
        kingNetComp_?.payForEarly();
        Logger.Log($"round end, round:{end.round.curround_} step:{end.round.step_} addGoldByKing:{end.goldByKing} endPack.size:{end.exploits.Count}");
    }

    private void handleShowDownResponse(EndBattle.Notice end)
    {
        var step = KingBattle.Instance.step;
        try
        {
            cl.getResponseListener()?.showdown(end.players, step, end.allEscaped, end.statistics, end.raceTeam);
        }
        finally
        {
            // In a finally block so that the table is left even if the showdown throws; the
            // exception still travels on to the caller.
            exitTable();
        }
    }

    private void handleSyncResponse(SyncMonsters.Answer sync)
    {
        if (sync.changes is not { } changes || sync.round == null)
        {
            return;
        }

        Logger.Log($"handleSyncResponse, round:{sync.round.curround_} step:{sync.round.step_} op:{sync.round.opseq_} tableID:{netPerf_.tableID_} roundtimeleft:{sync.round.roundtimeleft_} {describe(changes)}");
        // The operation number is taken over in every step, while the changes below are applied
        // only in the two building steps.
        KingMananger.Instance.setPlayerOPSeq(sync.kingOperationID, true);
        if (sync.round.step_ is (byte)CommandLayer.RoundStep.Building or (byte)CommandLayer.RoundStep.PKBuilding)
        {
            cl.getResponseListener()?.syncResult(sync.round, changes.removedmonsters_, changes.newplayermonsters_, changes.newwoodmonsters_,
                changes.movedmonsters_, changes.leavedplayers_, changes.syncinfolist_);
        }
    }

    private void handlePlayerLeave(ExitTable.Notice notice)
    {
        cl.getResponseListener()?.playerLeave(notice.playerID, notice.roomID, notice.tableID);
        Logger.Log($"handlePlayerLeave playerID:{notice.playerID}");
    }

    /// <summary>
    /// The answer is split: fighters and cards go to the response listener, the check numbers to
    /// the request listener, which the constructor sets to this component.
    /// </summary>
    private void handleProphesyResponse(Prophesy.Answer answer)
    {
        cl.getResponseListener()?.prophesyResult(answer.playerID, answer.index, answer.fighters, answer.cards);
        cl.getRequestListener()?.prophesyCardCheck(answer.playerID, answer.checkNumbers);
    }

    /// <summary>The server has accepted my sale: the attachment says which.</summary>
    private void handleDestroyMonsterForMe(NetBeanKVMap kvMap)
    {
        // Read in the order in which the sale wrote it: monster ID, then round. If either is
        // missing, nothing is applied.
        var sale = NetBuf.wrap(kvMap.getAttachment());
        if (NetPackUtil.checkNullType(BeanValueType.BVT_INTEGER, sale))
        {
            return;
        }

        var monsterID = NetPackUtil.getIntValue(sale);
        if (NetPackUtil.unpackObj<RoundInfoPack>(sale, true) is { } round)
        {
            // The attachment holds no amounts, so gold, food and troops are passed as 0.
            cl.getResponseListener()?.monsterDestroyed(PlayerManager.myPlayer.playerID, monsterID, round, 0, 0, 0);
        }
    }

    /// <summary>
    /// A missing list prints nothing after its colon, while an empty one prints 0, so the log tells
    /// the two apart.
    /// </summary>
    private static string describe(MonsterSyncResPack changes) =>
        $"removedMonsters:{changes.removedmonsters_?.Count} newPlayerMonsters:{changes.newplayermonsters_?.Count} newWoodMonsters:{changes.newwoodmonsters_?.Count} "
        + $"movedMonsters:{changes.movedmonsters_?.Count} leavePlayers:{changes.leavedplayers_?.Count}";
}
