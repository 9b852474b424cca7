/*
 * Raises the carrier's attack rate when its target is dead at the end of an attack or when a
 * chance roll succeeds. A blow that kills only after the attack comes in through
 * fightEndComputeForDead instead. Both paths meet in enrage, and removeTimeLimitSkill takes the
 * same percent back once durationMS has passed.
 */
namespace Ostrel;

/// <summary>A kill, or a lucky attack, makes the carrier attack faster for a while.</summary>
public class Massacre : HookSkill
{
    public ProtectedInt probability = 0;
    public ProtectedInt percent = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Massacre { probability = probability, percent = percent, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        probability > 0 && percent > 0 && durationMS > 0,
        $"probability={probability} percent={percent} durationMS={durationMS}");

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // A dead target settles the test at once, so the roll is made only for survivors.
        if (targetMonster.isDead || chance(targetMonster, probability, 15))
        {
            enrage(monster);
        }
    }

    /// <summary>A blow kills a moment after it was struck, when its attack is over.</summary>
    public override void fightEndComputeForDead(Monster monster, Monster targetMonster, ComputeFactor? factor)
    {
        if (targetMonster.isDead && !monster.isDead)
        {
            enrage(monster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setAttackRate(-percent, 31);
        hide(monster);
        return true;
    }

    /// <summary>
    /// The rate changes only when layOrRenew returns true, which keeps one addition for each
    /// subtraction in removeTimeLimitSkill.
    /// </summary>
    private void enrage(Monster monster)
    {
        if (layOrRenew(monster, monster))
        {
            monster.setAttackRate(percent, 30);
            show(monster, monster);
        }
    }
}
