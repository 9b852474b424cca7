using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>King upgrades: whether one is to be had, and what a confirmed one costs and gives.</summary>
public sealed partial class KingMananger
{
    public enum UPKingType
    {
        UpHP = 1,
        UpRecover = 2,
        UpAttack = 3,
    }

    /// <summary>Tells the log of a hit-point change that an upgrade made it.</summary>
    private const int UpgradeCaller = 2;

    /// <summary>My player's last king operation; a gap tells of operations that were missed.</summary>
    private long playerOpSeq_ = 1;
    private int orderedLumber_;

    /// <summary>The round of each side's last king upgrade.</summary>
    public int eUpKingRound, wUpKingRound;

    private static KingInfo info => ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;

    /// <summary>What upgrades cost that the server hasn't answered yet. My player pays when it has, and must not spend the lumber twice.</summary>
    public int orderedLumber => Volatile.Read(ref orderedLumber_);

    /// <summary>The main thread orders, the logic hears the answers.</summary>
    /// <param name="lumber">Below 0 for what is answered.</param>
    public void changeOrdered(int lumber)
    {
        lock (this)
        {
            orderedLumber_ = Math.Max(0, orderedLumber_ + lumber);
        }
    }

    /// <summary>The king can still rise in this.</summary>
    public bool getUPKingStatus(KingPos kingPos, UPKingType type)
    {
        var king = KingBattle.Instance.getKingMonster(kingPos);
        return king != null && tryGetPrice(type, out var price) && king.getCurLevel((byte)type) < price.maxLevel;
    }

    /// <summary>My player can pay the upgrade.</summary>
    public bool checkLumber(KingPos kingPos, UPKingType type)
    {
        if (KingBattle.Instance.getKingMonster(kingPos) == null)
        {
            Logger.Assert(false, "player is not exsits:kingPos=" + kingPos);
            return false;
        }

        if (PlayerManager.player == null)
        {
            Logger.Assert(false, "player is not exsits");
            return false;
        }

        return tryGetPrice(type, out var price) && PlayerManager.player.lumbers >= price.lumber;
    }

    /// <summary>
    /// Applies a confirmed upgrade: the player pays. In a network battle the server's king record raises the king, and may have come
    /// before; against the computer it rises here.
    /// </summary>
    /// <param name="curLv">The level that the king reaches.</param>
    /// <returns>False when the king has risen to the level here already, or may not have it.</returns>
    public bool upKing(byte upLVType, King king, byte curLv, long playerOpSeq, Player player)
    {
        if (ComputeContext.battleManager.table is { } table)
        {
            if (player.eastOrWest == KingPos.East)
            {
                eUpKingRound = table.roundInfo.curround_;
            }
            else
            {
                wUpKingRound = table.roundInfo.curround_;
            }
        }

        setPlayerOPSeq(playerOpSeq, false);
        var type = (UPKingType)upLVType;
        if (!tryGetPrice(type, out var price) || curLv > price.maxLevel || (BattleMode.pvc && king.getCurLevel(upLVType) >= curLv))
        {
            return false;
        }

        if (BattleMode.pvc)
        {
            raise(king, type, curLv, price.perLevel);
            player.saveRoundLumber(price.lumber);
        }

        player.changeLumber(-price.lumber, false, true);
        player.changeIncomes(price.income, false);
        return true;
    }

    public long getPlayerOPSeq() => playerOpSeq_;

    /// <summary>My player pays the operations that were missed as attack upgrades.</summary>
    /// <param name="isSync">False while an upgrade is applied, which pays for itself.</param>
    public void setPlayerOPSeq(long op, bool isSync)
    {
        if (op <= playerOpSeq_)
        {
            return;
        }

        var missed = (int)(op - playerOpSeq_) - (isSync ? 0 : 1);
        if (missed >= 1 && info?.priceOf(UPKingType.UpAttack) is { } price)
        {
            PlayerManager.player.changeLumber(-price.lumber * missed, false, true);
            PlayerManager.player.changeIncomes(missed * price.income, false);
        }

        playerOpSeq_ = op;
    }

    private static void raise(King king, UPKingType type, byte curLv, int perLevel)
    {
        switch (type)
        {
            case UPKingType.UpHP:
                var addedHP = perLevel * (curLv - king.curHPLV);
                var percent = king.residualHP == king.hp ? 100 : Math.Min(king.residualHP * 100 / king.hp, 100);
                king.hp += addedHP;
                king.addResidualHP(addedHP * percent / 100, null, UpgradeCaller, null);
                king.curHPLV = curLv;
                break;
            case UPKingType.UpRecover:
                var addedRecovery = perLevel * (curLv - king.curHPRecoverLV);
                king.curHPRecoverLV = curLv;
                king.addHpChangeRate(addedRecovery);
                break;
            case UPKingType.UpAttack:
                king.minAttack = king.monsterBasic.minAttack + perLevel * curLv;
                king.maxAttack = king.monsterBasic.maxAttack + perLevel * curLv;
                king.curAttackLV = curLv;
                break;
        }
    }

    private static bool tryGetPrice(UPKingType type, out KingInfo.Price price)
    {
        if (info.priceOf(type) is { } found)
        {
            price = found;
            return true;
        }

        Logger.Assert(false, "UPKingType is error:type=" + type);
        price = default;
        return false;
    }
}
