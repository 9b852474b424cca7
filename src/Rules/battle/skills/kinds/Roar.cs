/*
 * Trades mana for a timed bonus to the carrier's attack and armour. loopCompute starts it whenever
 * the carrier is alive, can pay and layOnce accepts; removeTimeLimitSkill takes both bonuses back
 * after durationMS, after which the loop may start it again without any separate cooldown.
 */
namespace Ostrel;

/// <summary>Spends mana to give the carrier attack and armour for a while.</summary>
public class Roar : LoopSkill
{
    public ProtectedInt durationMS = 0;
    public ProtectedInt attackPercent = 0;
    public ProtectedInt armorPoint = 0;
    public ProtectedInt mana = 0;

    public override SkillComputer stubClone() => new Roar
    {
        durationMS = durationMS,
        attackPercent = attackPercent,
        armorPoint = armorPoint,
        mana = mana,
    };

    public override bool checkSub() => SkillParameters.accept(
        durationMS > 0 && attackPercent > 0 && armorPoint > 0 && mana > 0,
        $"mana={mana} attackPercent={attackPercent} mana={mana} armorPoint={armorPoint}");

    /// <summary>Never counts as work done, so that it takes no other skill's turn.</summary>
    public override bool loopCompute(Monster skillMonster)
    {
        // layOnce stands last because it lays the effect: called earlier, it could mark a carrier
        // that cannot pay and so gets no bonus.
        if (!skillMonster.isDead && skillMonster.residualMP >= mana && layOnce(skillMonster, skillMonster))
        {
            skillMonster.residualMP -= mana;
            skillMonster.addAttackPercent(attackPercent, 12);
            skillMonster.addArmorPoint(armorPoint, 25);
            show(skillMonster, skillMonster);
        }

        return false;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // The amounts mirror those given in loopCompute, so attack and armour return to their
        // earlier values.
        monster.addAttackPercent(-attackPercent, 12);
        monster.addArmorPoint(-armorPoint, 26);
        hide(monster);
        return true;
    }
}
