namespace Ostrel;

/// <summary>What the skills of both sides make of one attack on its way from the attacker's roll to the target's hit points.</summary>
public class ComputeFactor
{
    public int attackPoint;
    public int armor;
    public int increaseAttackPercent;
    public int decreaseAttackPercent;
    public int increaseAttackPoint;
    public int decreaseAttackPoint;

    /// <summary>The share of the damage that the target's mana shield takes, in percent.</summary>
    public int manaAbsorbPercent;

    /// <summary>Hit points that one point of mana absorbs.</summary>
    public int mp_hp;

    /// <summary>False stops the attack before it does damage.</summary>
    public bool isContinue = true;

    /// <summary>Logic frames until the hit lands.</summary>
    public int hpChangeDelayFrame;

    public void reset()
    {
        attackPoint = 0;
        armor = 0;
        increaseAttackPercent = 0;
        decreaseAttackPercent = 0;
        increaseAttackPoint = 0;
        decreaseAttackPoint = 0;
        manaAbsorbPercent = 0;
        mp_hp = 0;
        hpChangeDelayFrame = 0;
        isContinue = true;
    }

    public void setField(ComputeFactor other)
    {
        attackPoint = other.attackPoint;
        armor = other.armor;
        increaseAttackPercent = other.increaseAttackPercent;
        decreaseAttackPercent = other.decreaseAttackPercent;
        increaseAttackPoint = other.increaseAttackPoint;
        decreaseAttackPoint = other.decreaseAttackPoint;
        manaAbsorbPercent = other.manaAbsorbPercent;
        mp_hp = other.mp_hp;
        hpChangeDelayFrame = other.hpChangeDelayFrame;
        isContinue = true;
    }
}
