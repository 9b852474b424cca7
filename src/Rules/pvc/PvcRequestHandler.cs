/*
 * Turns king requests into messages for the local server through PvcRequestListener.post, or
 * ignores them. Answers come back later by way of PvcResponseHandler, so a return from here does
 * not mean that the king has changed. Only robotUpKing decides something itself, from the king's
 * current levels and the script's limits.
 */
namespace Ostrel;

/// <summary>Requests about the kings in a battle against the computer.</summary>
public class PvcRequestHandler : KingBattle.RequestHandler
{
    /// <summary>Whatever was asked, the local server answers with control of my side's king for the round.</summary>
    public void requestKingControl(KingBattle.KingPos p, int round, KingBattle.KingOPType opType) =>
        PvcRequestListener.post(ServerHelper.PvcID.KingControl, round);

    /// <summary>
    /// Posts my own player as the one who treats the king; the round is not passed on.
    /// </summary>
    public void reportTreatment(KingBattle.KingPos p, int round) =>
        PvcRequestListener.post(ServerHelper.PvcID.Treatment, p, PlayerManager.myPlayer.playerID);

    public void reportAttackTargetChange(KingBattle.KingPos p, int round, int monsterID, string monsterName)
    {
    }

    public void performMagic(KingBattle.KingPos p, int round, string skillname, int xPoint, int zPoint, LinkedList<int> monsters)
    {
    }

    /// <summary>
    /// The lumber figure is left out: PvcResponseHandler.lvUp compares the price with the player's
    /// own lumber when the answer is handled.
    /// </summary>
    public void lvUp(KingBattle.KingPos p, byte kingLvUpType, long playerOpSeq, int lumber) =>
        PvcRequestListener.post(ServerHelper.PvcID.LvUp, kingLvUpType, PlayerManager.myPlayer.playerID);

    public void sendSyncKingCmd(long playerID, int round, LinkedList<long> eRemediedPlayers, LinkedList<long> wRemediedPlayers,
        AttackKingPack attackKingPack, int eKingChopCount, int wKingChopCount) =>
        PvcRequestListener.post(ServerHelper.PvcID.SyncKing, attackKingPack);

    /// <summary>Asks for the first upgrade below its maximum: attack, hit points, recovery.</summary>
    public void robotUpKing(KingBattle.KingPos kingPos)
    {
        var king = KingBattle.Instance.getKingMonster(kingPos);
        if (king == null)
        {
            return;
        }

        var limits = ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;
        KingMananger.UPKingType type;
        // Attack is filled up before hit points get a turn, and those before recovery. With attack
        // at its maximum and hit points one below theirs, UpHP is chosen; with all three full
        // nothing is requested.
        if (king.getCurLevel((byte)KingMananger.UPKingType.UpAttack) < limits.maxUPAttackCount)
        {
            type = KingMananger.UPKingType.UpAttack;
        }
        else if (king.getCurLevel((byte)KingMananger.UPKingType.UpHP) < limits.maxUPHPCount)
        {
            type = KingMananger.UPKingType.UpHP;
        }
        else if (king.getCurLevel((byte)KingMananger.UPKingType.UpRecover) < limits.maxUPHPRecoverCount)
        {
            type = KingMananger.UPKingType.UpRecover;
        }
        else
        {
            return;
        }

        KingBattle.Instance.requestKingPurchase(king.kingPos, type, KingMananger.Instance.getPlayerOPSeq());
    }
}
