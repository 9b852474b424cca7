/*
 * Carries out king upgrades and reported deaths on the current table, and answers whether a king
 * can be treated. Each method first looks up the table, then the player or fighters by number, and
 * gives up before changing anything if one it needs is missing. The deaths feed the record, the
 * killer's skills, the table's count and the player's kills, in that order.
 */
namespace Ostrel;

/// <summary>Applies to the table what the server decides about the kings, and the deaths that it reports.</summary>
public class ComputeResponseHandler : KingBattle.ResponseHandler
{
    /// <summary>
    /// Read anew at each use, so kingLvUp and monsterDead keep it in a local to work on one table
    /// throughout.
    /// </summary>
    private static Table? table => ComputeContext.battleManager.table;

    public void kingLvUp(long playerID, KingBattle.KingPos p, byte kingLvUpType, byte curLv, long playerOpSeq)
    {
        var table = ComputeResponseHandler.table;
        if (table == null)
        {
            Logger.Assert(false, "Table is null");
            return;
        }

        var player = table.getPlayer(playerID);
        if (player == null)
        {
            Logger.Assert(false, "Player not found:playerID=" + playerID);
            return;
        }

        // The king's position, as a number, is also his monster number on the table.
        if (table.getMonsterFromLogic((int)p) is not King king)
        {
            Logger.Assert(false, "King not found:p=" + p);
            return;
        }

        // upKing must stay on the left: it runs for either king, and the position only decides
        // whether the interface is told.
        if (KingMananger.Instance.upKing(kingLvUpType, king, curLv, playerOpSeq, player) && p == KingBattle.Instance.myKingPos)
        {
            king.postMsg(MsgDir.Logic2UI, MsgID.ShowUPKing, MsgLevel.UIMessage, true, kingLvUpType, KingBattle.Instance.getPlayerName(playerID), playerID);
        }
    }

    /// <summary>
    /// Heals nothing itself; it only reports whether a king stands at that position.
    /// </summary>
    public bool doTreatment(long byPlayer, KingBattle.KingPos p)
    {
        if (table == null)
        {
            Logger.Assert(false, "Table is null");
            return false;
        }

        if (table.getMonsterFromLogic((int)p) is King)
        {
            return true;
        }

        Logger.Assert(false, "King not found:p=" + p);
        return false;
    }

    public void monsterDead(LinkedList<DeadInfoPack> deadMonsters, RoundInfoPack round)
    {
        var table = ComputeResponseHandler.table;
        if (table == null)
        {
            Logger.Log("Table is null");
            return;
        }

        if (deadMonsters == null || deadMonsters.Count == 0)
        {
            return;
        }

        var mySide = (long)PlayerManager.player.eastOrWest;
        foreach (var report in deadMonsters)
        {
            var dead = table.getMonsterFromLogic(report.id_);
            // Skipping the dead keeps a repeated report from being recorded and counted twice.
            if (dead == null || dead.isDead)
            {
                continue;
            }

            if (table.isNeedRecord)
            {
                Record.Instance?.saveDeadMonster(report.id_, report.monsterid_, report.playerid_);
            }

            dead.setDead(Monster.DeadCaller.Network);
            // A killer number of 0 means that no fighter did it.
            var killer = report.monsterid_ == 0 ? null : table.getMonsterFromLogic(report.monsterid_);
            killer?.tellSkillsOfKill(dead);

            if (!dead.isSystemMonster)
            {
                continue;
            }

            table.countMonster(dead);
            // In the PK step a system monster's death is counted, but no player is credited with
            // the kill.
            if (table.roundInfo.step_ != (byte)CommandLayer.RoundStep.PK && report.playerid_ != mySide)
            {
                table.getPlayer(report.playerid_)?.killMonster(dead);
            }
        }
    }
}
