/*
 * Settles a battle in a fixed order: find the losing side, let its king fall, save the record,
 * upload it, clear it, then report to the view. Saving and uploading both need isNeedRecord, which
 * is lowered only after them, and both read the record before it is cleared. Without a table
 * nothing happens at all.
 */
namespace Ostrel;

/// <summary>How a battle ends.</summary>
public static class Showdown
{
    /// <summary>Ends a battle: the losing side's king falls, the record goes out, the view gets the report.</summary>
    public static void doShowDown(LinkedList<ShowDownPack> showdownInfos, byte stepBeforeHandleShowdown, byte allEscaped,
        List<PlayerManager.IDAndCount>? sortIDACs, long op, ShowDownTeamPack? showdownTeamPack)
    {
        var battle = ComputeContext.battleManager;
        if (battle.table is not { } table)
        {
            return;
        }

        var me = PlayerManager.player;
        var mine = showdownInfos.FirstOrDefault(info => info.playerid_ == me.playerID);
        var loser = mine == null ? KingBattle.KingPos.Unk : losingSide(me.eastOrWest, mine.win_);
        if (stepBeforeHandleShowdown == (byte)CommandLayer.RoundStep.Battle)
        {
            if (mine == null && showdownInfos.First?.Value is { } first && table.getPlayer(first.playerid_) is { } other)
            {
                loser = losingSide(other.eastOrWest, first.win_);
            }

            if (loser != KingBattle.KingPos.Unk)
            {
                fall(table, loser);
            }
        }

        if (table.isNeedRecord && showdownInfos.Count > 0 && Record.Instance is { } record)
        {
            /// <summary>
            /// Sorts the caller's list in place, so the copy kept on the device and the upload
            /// below get the same order.
            /// </summary>
            sortIDACs?.Sort();
            record.saveRecShowdown(showdownInfos, allEscaped);
            if (Battle.Current.isAmongComputers)
            {
                Battle.Current.finishedRecord = record.toBytes();
            }
            else
            {
                record.keepOnDevice(sortIDACs);
            }
        }

        // The losing side doesn't upload. An Unk loser passes this test too, so the remaining
        // conditions decide then.
        if (loser != me.eastOrWest && table.isNeedRecord && table.handsRecordIn && allEscaped == 0 && sortIDACs != null && showdownInfos.Count > 0
            && table.roundInfo.curround_ >= ComputeContext.scriptDataManager.comData.recroundid_)
        {
            Record.Instance?.uploadRecord(sortIDACs);
        }

        Record.Instance?.clear();

        // Players may still give orders until the report is shown.
        table.isNeedRecord = false;
        table.roundInfo.step_ = (byte)CommandLayer.RoundStep.Showdown;
        battle.postMsg(MsgDir.Logic2UI, MsgID.BattleReport, MsgLevel.CannotDiscard, true, showdownInfos, allEscaped, op, showdownTeamPack);
    }

    /// <summary>The king of the losing side goes down.</summary>
    public static void fall(Table table, KingBattle.KingPos loser)
    {
        table.getMonsterFromLogic((int)loser)?.setDead(Monster.DeadCaller.Network);
        Monster.noNeedToShow_ = true;
    }

    /// <summary>
    /// A nonzero won means that the given side won, so the opposite one lost; zero returns the side
    /// itself.
    /// </summary>
    public static KingBattle.KingPos losingSide(KingBattle.KingPos side, byte won) => won != 0 ? KingBattle.opposite(side) : side;
}
