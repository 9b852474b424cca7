/*
 * Gives the carrier a timed bonus to attack and armour, decided by a roll at the end of an attack.
 * fightEndCompute lays the effect and adds both bonuses, and removeTimeLimitSkill takes them away
 * after durationMS. The bonuses do not stack, because layOnce must accept the carrier first.
 */
namespace Ostrel;

/// <summary>After an attack the carrier may fall into a frenzy that gives it attack and armour for a while.</summary>
public class Delirious : HookSkill
{
    public ProtectedInt probability = 0;
    public ProtectedInt attackPercent = 0;
    public ProtectedInt armor = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Delirious
    {
        probability = probability,
        attackPercent = attackPercent,
        armor = armor,
        durationMS = durationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        probability > 0 && attackPercent > 0 && armor > 0 && durationMS > 0,
        $"probability={probability} attackPercent={attackPercent} armor={armor} durationMS={durationMS}");

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The order matters: layOnce changes the carrier's state, so it must come last. Before the
        // roll, it could leave an effect without bonuses, and its end would then subtract what was
        // never added.
        if (!monster.isDead && chance(targetMonster, probability, 9) && layOnce(monster, monster))
        {
            monster.addAttackPercent(attackPercent, 4);
            monster.addArmorPoint(armor, 12);
            show(monster, monster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Both amounts must match those added in fightEndCompute, or the carrier would keep a
        // difference after each frenzy.
        monster.addAttackPercent(-attackPercent, 5);
        monster.addArmorPoint(-armor, 13);
        hide(monster);
        return true;
    }
}
