/*
 * Trades hit points for attack rate once, at the end of the fight step in which the carrier's
 * attack counter stands at 1. fightEndCompute applies both changes and records the skill on the
 * carrier with the current frame. removeTimeLimitSkill reads the age of that record and, once it
 * reaches durationMS, applies the opposite amounts.
 */
namespace Ostrel;

/// <summary>After its first attack the carrier pays with hit points for faster attacks, for a while.</summary>
public class BloodCraze : HookSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt hp = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new BloodCraze { attackRate = attackRate, hp = hp, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        attackRate > 0 && hp > 0 && durationMS > 0,
        $"attackRate={attackRate} hp={hp} durationMS={durationMS}");

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.attackCount != 1)
        {
            return;
        }

        monster.setAttackRate(attackRate, 14);
        monster.changeHPRate(-hp, this);
        monster.addSkillInfo(this, LogicTime.frameCount, monster, true, false);
        show(monster, monster);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // These amounts must mirror fightEndCompute: with attackRate 30 and hp 5 the carrier got
        // +30 and -5, so it now gets -30 and +5.
        monster.setAttackRate(-attackRate, 15);
        monster.changeHPRate(hp, this);
        hide(monster);
        return true;
    }
}
