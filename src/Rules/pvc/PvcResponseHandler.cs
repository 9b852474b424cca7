namespace Ostrel;

/// <summary>The local server's answers about the kings.</summary>
public class PvcResponseHandler
{
    private static PvcResponseHandler? ins_;

    public static PvcResponseHandler Instance => ins_ ??= new PvcResponseHandler();

    public void lvUp(byte lvUpType, long playerID)
    {
        if (findPlayer(playerID) is not { } player || KingBattle.Instance.getKingMonster(player.eastOrWest) is not { } king)
        {
            return;
        }

        // Several orders may have been checked against the same lumber, and computers don't always look.
        if (ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo.priceOf((KingMananger.UPKingType)lvUpType)?.lumber > player.lumbers)
        {
            return;
        }

        var level = (byte)(king.getCurLevel(lvUpType) + 1);
        if (KingMananger.Instance.upKing(lvUpType, king, level, 0, player))
        {
            var kings = KingBattle.Instance;
            if (kings.isNeedRecord)
            {
                KingRec.Instance?.saveUp(kings.curround, kings.step, player.eastOrWest, playerID, lvUpType, level);
            }

            king.postMsg(MsgDir.Logic2UI, MsgID.ShowUPKing, MsgLevel.UIMessage, true, lvUpType, player.playerName, playerID);
        }
    }

    public void treatKing(KingBattle.KingPos pos, long playerID)
    {
        if (findPlayer(playerID) is not { } player || KingBattle.Instance.getKingMonster(pos) is not { isDead: false } king)
        {
            return;
        }

        // Whoever asked again before the first answer came, as one does in a pause, has done it by now. Older records know of some who could.
        var kings = KingBattle.Instance;
        if (kings.hasTreated(playerID) && !ComputeContext.battleManager._replay)
        {
            return;
        }

        king.addResidualHP(ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo.kingTreatAddHP);
        kings.doTreatment(playerID, player.eastOrWest, 1);
    }

    public void kingControl(int round)
    {
        var me = PlayerManager.player;
        KingBattle.Instance.saveKingControl(me.eastOrWest, round, me.playerID);
    }

    [NoCaller("a battle against the computer has one king's truth")]
    public void syncKing(AttackKingPack attackKingPack)
    {
    }

    private static Player? findPlayer(long playerID)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null)
        {
            Logger.Assert(false, "Table is null");
        }

        return table?.getPlayer(playerID);
    }
}
