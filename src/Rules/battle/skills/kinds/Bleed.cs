namespace Ostrel;

/// <summary>While the carrier is badly hurt, its hits make the target attack slower and bleed.</summary>
/// <remarks>The slow is one for all carriers of the skill; each carrier lets its targets bleed by itself.</remarks>
public class Bleed : LastingHitSkill
{
    public ProtectedInt hpPercent = 0;
    public ProtectedInt hpChangeRate = 0;
    public ProtectedInt attackRate = 0;

    public override SkillComputer stubClone() => new Bleed
    {
        hpPercent = hpPercent,
        hpChangeRate = hpChangeRate,
        attackRate = attackRate,
        durationMS = durationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        hpPercent > 0 && hpChangeRate > 0 && attackRate > 0 && durationMS > 0,
        $"hpPercent={hpPercent} hpChangeRate={hpChangeRate} attackRate={attackRate} durationMS={durationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.residualHP > monster.hp * hpPercent / 100)
        {
            return;
        }

        var isNew = layOrRenew(targetMonster, monster);
        hit(targetMonster);
        targetMonster.lastMonster = monster;
        if (isNew)
        {
            targetMonster.setAttackRate(-attackRate, 10);
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setAttackRate(attackRate, 11);
        hide(monster);
        return true;
    }

    protected override void weaken(Monster unit) => unit.changeHPRate(-hpChangeRate, this);

    protected override void restore(Monster unit) => unit.changeHPRate(hpChangeRate, this);
}
