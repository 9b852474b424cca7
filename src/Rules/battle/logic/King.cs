using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>One side's king. The battle is lost when it falls.</summary>
public sealed class King : Monster
{
    /// <summary>Upgrade levels. They never go down.</summary>
    public ProtectedByte curAttackLV = 0, curHPRecoverLV = 0, curHPLV = 0;

    public King(int id, MonsterBasic basic, KingPos kingPos, byte playerPos) : base(id, basic, kingPos, playerPos) { }

    /// <summary>A round leaves his wounds and his upgrades as they are, and nothing of what skills did to him.</summary>
    public override void resetField()
    {
        var upgrades = ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;
        hp = monsterBasic.hp + curHPLV * upgrades.upLVAddHP;
        residualHP_ = Math.Min(residualHP_, hp);
        hpChangeRate_ = monsterBasic.hpRecover + curHPRecoverLV * upgrades.upLVAddHPRecover;
        mpChangeRate = monsterBasic.mpRecover;
        resetBaseField();
    }

    /// <summary>Heals up to the king's hit points.</summary>
    public void addResidualHP(int addedHP) => residualHP_ = Math.Min(residualHP_ + addedHP, hp);

    /// <param name="op">A <see cref="KingMananger.UPKingType"/>.</param>
    public byte getCurLevel(byte op) => (KingMananger.UPKingType)op switch
    {
        KingMananger.UPKingType.UpHP => curHPLV,
        KingMananger.UPKingType.UpRecover => curHPRecoverLV,
        KingMananger.UPKingType.UpAttack => curAttackLV,
        _ => 0,
    };

    /// <summary>Takes over the state that the server sends; mana stays as it is.</summary>
    public void syncFieldNoMP(int kinghp_, byte kingattacklv_, byte kinghplv_, byte kinghprecoverlv_, int upLVAddHPRecover, int upLVAddAttack, int upLVAddHP)
    {
        residualHP_ = kinghp_;
        if (curHPRecoverLV < kinghprecoverlv_)
        {
            addHpChangeRate(upLVAddHPRecover * (kinghprecoverlv_ - curHPRecoverLV));
            curHPRecoverLV = kinghprecoverlv_;
        }

        if (curAttackLV < kingattacklv_)
        {
            curAttackLV = kingattacklv_;
            minAttack = monsterBasic.minAttack + upLVAddAttack * kingattacklv_;
            maxAttack = monsterBasic.maxAttack + upLVAddAttack * kingattacklv_;
        }

        if (curHPLV < kinghplv_)
        {
            hp += upLVAddHP * (kinghplv_ - curHPLV);
            curHPLV = kinghplv_;
        }

        var battle = KingBattle.Instance;
        if (battle.isNeedRecord)
        {
            KingRec.Instance?.saveHP(battle.curround, battle.step, kingPos, kinghp_, kingattacklv_, kinghplv_, kinghprecoverlv_,
                upLVAddHPRecover, upLVAddAttack, upLVAddHP);
        }
    }

    /// <summary>What happened to him between two frames doesn't follow from the battle. A replay has him enter the next one so.</summary>
    internal void record()
    {
        var battle = KingBattle.Instance;
        if (battle.isNeedRecord)
        {
            KingRec.Instance?.saveHP(battle.curround, battle.step, kingPos, residualHP_, curAttackLV, curHPLV, curHPRecoverLV, 0, 0, 0, 1);
        }
    }
}
