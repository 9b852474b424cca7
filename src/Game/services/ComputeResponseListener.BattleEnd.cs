/*
 * Ends a battle or takes a leaving player off the table. Both methods first look the table up and
 * drop answers that don't fit it, since a late or repeated answer would otherwise change the
 * account or the wrong table.
 */
namespace Ostrel.Game;

public partial class ComputeResponseListener
{
    /// <summary>The server's result: takes over what the battle did to the account, and ends it.</summary>
    public void showdown(LinkedList<ShowDownPack>? showdownInfo, byte stepBeforeHandleShowdown, byte allEscaped, QVRNStatPack? statPack,
        ShowDownTeamPack? showdownTeamPack)
    {
        if (findTable() is not { } table || showdownInfo == null)
        {
            return;
        }

        // This check has to come before the statistics, or a repeated result would count the
        // fielded monsters twice.
        if (table.roundInfo.step_ == (byte)CommandLayer.RoundStep.Showdown)
        {
            Logger.Log("Showdown command is repeat");
            return;
        }

        var counts = table.getIDAndCounts() ?? [];
        List<PlayerManager.IDAndCount> fielded = [.. counts.Select(count => new PlayerManager.IDAndCount(count.Key, count.Value))];
        account.changeMonsterStatistics(counts);
        account.reportMasterInfo();
        if (statPack != null)
        {
            PlayerManager.player.changePlayer(statPack);
        }

        Showdown.doShowDown(showdownInfo, stepBeforeHandleShowdown, allEscaped, fielded, LogicTime.frameCount, showdownTeamPack);
    }

    /// <summary>Who leaves during a fight stays on the table until its end, and is missed then.</summary>
    public void playerLeave(long playerID, int roomID, int tableID)
    {
        if (!findPlayer(playerID, out var table, out _))
        {
            return;
        }

        if (roomID != table.roomID || tableID != table.tableID)
        {
            Logger.Log($"roomID={roomID}, table.roomID={table.roomID}, tableID={tableID}, table.tableID={table.tableID}");
            return;
        }

        // My own leaving isn't put off: in a fight a mate's leave does nothing here, while mine
        // dismisses me at once.
        if (!table.isFighting() || isMine(playerID))
        {
            dismiss(table, playerID, 4);
        }
    }
}
