/*
 * Receives the game's requests during a battle against the computer and posts those that matter to
 * the battle manager as MsgID.Pvc messages. Each message begins with a PvcID, followed by its
 * values in a fixed order that the receiver has to share. Choosing the seat for a wood monster is
 * the exception: it is settled here at once, with the last target of each side kept on the table.
 */
namespace Ostrel;

/// <summary>
/// Requests of a battle against the computer. No request leaves the device: a few become messages to the local
/// server, the rest do nothing.
/// </summary>
public class PvcRequestListener : CommandLayer.RequestListener
{
    private static Table? table => ComputeContext.battleManager.table;

    internal static void post(ServerHelper.PvcID what, params object?[] values) =>
        ComputeContext.battleManager.postMsg(MsgDir.UI2Logic, MsgID.Pvc, MsgLevel.CannotDiscard, false, [what, .. values]);

    public void joinTeam(long playerID, int ruleID, byte modeID, TeamGroupPack? team, byte pos, long opID)
    {
        // The last argument is the round, 1 at the start; roundEnd reports the later ones. Without
        // a net listener the report is skipped and the join still goes ahead.
        CommandLayer.Instance.getNetRequestListener()?.pvcReport(playerID, ruleID, modeID, 1);
        post(ServerHelper.PvcID.Join);
    }

    public void prophesyFromClient(int currentProphesyIndex, int lumber, byte[]? crypt, short mID) =>
        post(ServerHelper.PvcID.Prophesy, currentProphesyIndex, mID);

    public void buildFinish(long playerID, RoundInfoPack round, LinkedList<int> playerExistedMonsterID, LinkedList<PlayerMonsterPack> myPlayerMonsters,
        LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack) =>
        post(ServerHelper.PvcID.BuildFinish);

    /// <summary>A battle is over when both sides are cleared, a PK when one is.</summary>
    public void battleInfo(long playerID, KingBattle.KingPos kingPos, int monsterCount, int enemyMonsterCount, RoundInfoPack round, LinkedList<NetIPack> killCount)
    {
        if (table == null)
        {
            Logger.LogError("Table is null");
            return;
        }

        var inPK = table.roundInfo.step_ == (byte)CommandLayer.RoundStep.PK;
        // With counts 0 and 3 a PK is over but a battle goes on; only 0 and 0 ends both.
        var over = inPK ? monsterCount == 0 || enemyMonsterCount == 0 : monsterCount == 0 && enemyMonsterCount == 0;
        if (over)
        {
            post(ServerHelper.PvcID.BattleInfo, monsterCount, enemyMonsterCount);
        }
    }

    public void monsterDestroyed(long playerID, int monsterID, RoundInfoPack round, int gold, int food, int troops) =>
        post(ServerHelper.PvcID.DestoryMonster, playerID, monsterID, round, gold, food, troops);

    /// <summary>Chooses the seat that the bought wood monster goes against.</summary>
    public void woodMonsterCreated(long playerID, WoodMonsterPack monster, RoundInfoPack round, int lumber, int totalIncome)
    {
        // Reads the property once, so that the null check and the uses below concern the same
        // table.
        var table = PvcRequestListener.table;
        if (table == null)
        {
            Logger.LogError("Table is null");
            return;
        }

        var sender = table.getPlayer(playerID);
        if (sender == null)
        {
            Logger.Assert(false, "sendPlayer == null");
            return;
        }

        if (monster == null)
        {
            Logger.Assert(false, "monsters == null");
            return;
        }

        // Set before the table receives the monster, so that the pack already names its target.
        monster.battletowhompos_ = targetSeat(table, sender);
        table.savePvcBattleToPos(monster);
        var me = PlayerManager.myPlayer;
        // Tells me about a teammate's wood monster, not my own or an enemy's, and only while the
        // flag is unset.
        if (playerID != me.playerID && sender.eastOrWest == me.eastOrWest && !table.isNotifiedSendWoodMonster)
        {
            PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.TeamBuildWood, MsgLevel.UIMessage, true);
            table.isNotifiedSendWoodMonster = true;
        }
    }

    /// <summary>
    /// The enemy seat after the one chosen last for that side. On the first pass the first opponent is only the
    /// fallback, so the targets run 6, 7, 8, 5, 6, ...
    /// </summary>
    private static byte targetSeat(Table table, Player sender)
    {
        // A robot under test takes every monster, and the turn of the seats does not move.
        if (ServerHelper.Instance.robot != null)
        {
            return ServerHelper.Instance.robot.position;
        }

        var east = sender.eastOrWest == KingBattle.KingPos.East;
        var last = east ? table.eastSendToPos : table.westSendToPos;
        byte first = 0;
        byte chosen = 0;
        foreach (var player in table.players)
        {
            if (player == null || player.eastOrWest == sender.eastOrWest)
            {
                continue;
            }

            // Seat 0 means none here, so real seats must start at 1, and the search relies on
            // players standing in rising seat order. With opponents 5 to 8 and last at 8, no seat
            // is greater, chosen stays 0 and the turn returns to 5.
            if (first == 0)
            {
                first = player.position;
            }
            else if (player.position > last)
            {
                chosen = player.position;
                break;
            }
        }

        // Without any opponent the sender's own seat is the target.
        var target = chosen != 0 ? chosen : first != 0 ? first : sender.position;
        if (east)
        {
            table.eastSendToPos = target;
        }
        else
        {
            table.westSendToPos = target;
        }

        return target;
    }
}
