/*
 * Lays a skill entry on the friends in range at the start, the carrier excepted. beSkillCompute
 * then softens hits by attackers of the chosen class.
 */
namespace Ostrel;

/// <summary>At the start of a fight, shelters the carrier's friends in range from near or far attackers.</summary>
public class Asylum : HookSkill
{
    public ProtectedInt percent = 0;
    public byte farOrNear;

    public override SkillComputer stubClone() => new Asylum { percent = percent, farOrNear = farOrNear };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && range > 0 && farOrNear != 0,
        $"percent={percent} range={range} farOrNear={farOrNear}");

    public override int getRange() => range;

    public override void startCompute(Monster monster)
    {
        // The search runs once, so friends who come into range later get no shelter.
        var friends = monster.searchSurroundings(false, false, range, 111112);
        foreach (var unit in friends)
        {
            unit.addSkillInfoNoRepeat(this, 0, monster, false, true);
        }

        if (hasEffects())
        {
            show(monster, friends, MsgLevel.CannotDiscard);
        }
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // Here monster is the attacker. The percentage is added, so it stacks with other
        // reductions in the same factor.
        if (monster.basicFarOrNear == farOrNear)
        {
            factor.decreaseAttackPercent += percent;
        }
    }
}
