namespace Ostrel;

/// <summary>One monster attacks another. The order of the hooks is the contract with every skill.</summary>
public partial class Monster
{
    private const int MissRoll = 1;
    private const int AttackRoll = 2;

    private const int AttackCaller = 4;
    private const int SuckBloodCaller = 5;
    private const int BounceCaller = 6;
    private const int FarBounceCaller = 46;

    /// <summary>The percent of the damage that each point of armour leaves; the last entry holds for all beyond.</summary>
    private static readonly int[] DecAttackByArmor =
    [
        100, 94, 89, 84, 80, 76, 73, 70, 67, 64, 62, 60, 58, 56, 54, 52, 51, 49, 48, 46, 45, 44, 43, 42, 40, 40, 39, 38, 37, 36, 35, 34,
        34, 33, 32, 32, 31, 31, 30, 29, 29, 28, 28, 27, 27, 27, 26, 26, 25, 25, 25, 24, 24, 23, 23, 23, 22, 22, 22, 22, 21, 21, 21, 20,
        20, 20, 20, 19, 19, 19, 19, 19,
    ];

    /// <summary>For armour below 0: what is missing to 200 percent of the damage.</summary>
    private static readonly int[] AddAttackByArmor =
    [
        100, 94, 88, 83, 78, 73, 68, 64, 60, 57, 53, 50, 47, 44, 42, 39, 37, 34, 32, 30, 29, 27, 25, 24, 22, 21, 20, 18, 17, 16, 15, 14,
        13, 12, 12, 11, 10, 10,
    ];

    private const int AttackByArmorScale = 100;

    /// <summary>The attack that is running, and the one on an extra target within it. There is never more than one of each.</summary>
    public static readonly ComputeFactor cf = new();
    public static readonly ComputeFactor multiCF = new();

    public void enterFight(Monster prey) => imFighting = prey;

    public void exitFight() => imFighting = null;

    /// <summary>One attack.</summary>
    public void fight(Monster targetMonster)
    {
        if (targetMonster.isDead)
        {
            imFighting = null;
            return;
        }

        imFighting = targetMonster;
        attackCount++;
        cf.reset();
        cf.attackPoint = getAttackPoint(targetMonster);
        cf.hpChangeDelayFrame = getDelayFrame(targetMonster);
        foreach (var skill in skillComputers ?? [])
        {
            skill.fightCompute(this, targetMonster, cf);
            skill.multiCompute(this, targetMonster, cf);
        }

        for (SkillInfo? effect = skillInfos, next; effect != null; effect = next)
        {
            next = effect.next;
            effect.skill.skillCompute(this, targetMonster, cf);
        }

        if (cf.isContinue)
        {
            doFight(targetMonster, cf);
        }

        foreach (var skill in skillComputers ?? [])
        {
            skill.fightEndCompute(this, targetMonster, cf);
        }
    }

    /// <summary>
    /// The running attack on an extra target, called by a skill. The target's dodge skills run here and once more in the
    /// attack itself.
    /// </summary>
    public void multiFight(Monster targetMonster)
    {
        multiCF.setField(cf);
        foreach (var skill in targetMonster.skillComputers ?? [])
        {
            skill.dodgeCompute(targetMonster, multiCF);
        }

        if (multiCF.isContinue)
        {
            multiCF.hpChangeDelayFrame = getDelayFrame(targetMonster);
            doFight(targetMonster, multiCF);
        }
    }

    /// <summary>This monster is hit: its defences change the attack.</summary>
    public void doBeFightSkill(Monster monster, ComputeFactor factor)
    {
        for (SkillInfo? effect = skillInfos, next; effect != null; effect = next)
        {
            next = effect.next;
            if (effect.isBeSkill)
            {
                effect.skill.beSkillCompute(monster, this, factor);
            }
        }

        foreach (var skill in skillComputers ?? [])
        {
            skill.befightCompute(monster, this, factor);
        }
    }

    /// <summary>The rolled attack; it stays below <see cref="maxAttack"/> unless both bounds are equal, which draws nothing.</summary>
    public int getAttackPoint(Monster targetMonster)
    {
        int attack = minAttack;
        var spread = maxAttack - minAttack;
        if (spread > 0)
        {
            attack += Table.getRandom(monsterID, targetMonster.monsterID, sendToPlayerPos, AttackRoll) % spread;
        }

        return attack + addAttackPoint;
    }

    /// <summary>Logic frames until a hit lands: the flight of the projectile, if it has one, and the kind's fixed delay.</summary>
    public int getDelayFrame(Monster targetMonster)
    {
        int speed = monsterBasic.speed;
        int delay = monsterBasic.delayFrame;
        return speed == 0 ? delay : (int)(AstarMath.sqrt(V2.distSquare(logicPosV2, targetMonster.logicPosV2)) * 32L / (speed * 1000L)) + delay;
    }

    /// <summary>The damage, and the hit-point changes on both sides that follow from it.</summary>
    public void fightCompute(ComputeFactor cf, Monster targetMonster)
    {
        var steps = ComputeContext.HPAndSkillDebug ? new int[6] : null;
        void note(int step, int value)
        {
            if (steps != null)
            {
                steps[step] = value;
            }
        }

        var damage = cf.attackPoint;
        note(0, damage);
        damage = damage * ComputeContext.scriptDataManager.getAttackToArmor(basicAttackType, targetMonster.basicArmorType) / 100;
        note(1, damage);
        damage = Math.Max(throughArmor(damage, targetMonster.basicArmor + targetMonster.armorPoint), 1);
        note(2, damage);
        if (cf.increaseAttackPercent != cf.decreaseAttackPercent)
        {
            damage += percentOf(damage, cf.increaseAttackPercent - cf.decreaseAttackPercent);
            note(3, damage);
        }

        damage += cf.increaseAttackPoint - cf.decreaseAttackPoint;
        note(4, damage);
        damage = Math.Max(targetMonster.absorbWithMana(damage, cf), 1);
        note(5, damage);

        var pending = ComputeContext.battleManager.pendingManager;
        var hpBefore = targetMonster.residualHP;
        pending.addResidualHP(cf.hpChangeDelayFrame, targetMonster, -damage, this, AttackCaller, steps);

        // A blow that killed at once took no more than was left, and none takes more than a whole life: quills would kill every executioner.
        var effective = targetMonster.isDead ? hpBefore : Math.Min(damage, targetMonster.hp);
        if (suckBloodPercent != 0)
        {
            pending.addResidualHP(cf.hpChangeDelayFrame, this, shareOf(effective, suckBloodPercent), this, SuckBloodCaller, null);
            notify(this, null, SkillComputer.SUCK_BLOOD_EFFECT, SkillType.kNormal, 0);
        }

        var near = targetMonster.bouncePercent != 0 && basicFarOrNear == MonsterBasic.NEAR;
        var bounce = near ? targetMonster.bouncePercent : targetMonster.farBouncePercent;
        if (bounce != 0)
        {
            pending.addResidualHP(cf.hpChangeDelayFrame, this, -shareOf(effective, bounce), targetMonster, near ? BounceCaller : FarBounceCaller, null);
        }
    }

    /// <summary>The gold that a sale refunds: all of it before the monster's first round, then half unless a skill knows better.</summary>
    public int saleCompute()
    {
        if (!isUsed)
        {
            return monsterBasic.destroyGold;
        }

        foreach (var skill in skillComputers ?? [])
        {
            var refund = skill.saleCompute(this);
            if (refund != -1)
            {
                return refund;
            }
        }

        return monsterBasic.destroyGold / 2;
    }

    /// <summary>A summoned image takes over the hit points of the monster that it mirrors.</summary>
    public void mirrorHP(Monster from, int caller)
    {
        if (from.residualHP < 1)
        {
            return;
        }

        if (!isSummonMonster)
        {
            Logger.Assert(false, name);
            return;
        }

        // Or the first scratch, and every heal, would take away what an image of its kind doesn't have.
        hp = Math.Max(hp, from.residualHP);
        residualHP_ = from.residualHP;
        logHP(caller);
    }

    private static int throughArmor(int damage, int armor) => armor switch
    {
        > 0 => damage * DecAttackByArmor[Math.Min(armor, DecAttackByArmor.Length - 1)] / AttackByArmorScale,
        < 0 => damage * (2 * AttackByArmorScale - AddAttackByArmor[Math.Min(-armor, AddAttackByArmor.Length - 1)]) / AttackByArmorScale,
        _ => damage,
    };

    private static int shareOf(int damage, int percent) => damage * percent < 100 ? 1 : damage * percent / 100;

    private void doFight(Monster targetMonster, ComputeFactor factor)
    {
        foreach (var skill in targetMonster.skillComputers ?? [])
        {
            skill.dodgeCompute(targetMonster, factor);
        }

        if (!factor.isContinue)
        {
            return;
        }

        if (targetMonster.dodgePercent > 0
            && Table.getRandom(monsterID, targetMonster.monsterID, sendToPlayerPos, MissRoll) % 100 < targetMonster.dodgePercent)
        {
            notify(targetMonster, null, "", SkillType.kMiss, 0);
            return;
        }

        targetMonster.doBeFightSkill(this, factor);
        if (factor.isContinue)
        {
            fightCompute(factor, targetMonster);
        }
    }

    /// <summary>What a mana shield leaves of the damage.</summary>
    private int absorbWithMana(int damage, ComputeFactor factor)
    {
        if (damage == 0 || factor.manaAbsorbPercent == 0)
        {
            return damage;
        }

        var absorbed = factor.manaAbsorbPercent * damage / 100;
        var most = residualMP_ * factor.mp_hp;
        if (absorbed < most)
        {
            residualMP_ -= absorbed / factor.mp_hp;
            return damage - absorbed;
        }

        residualMP_ = 0;
        return damage - most;
    }
}
