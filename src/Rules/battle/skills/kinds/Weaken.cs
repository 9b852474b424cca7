/*
 * Lowers the attack of whoever the holder has attacked, then restores it. fightEndCompute
 * subtracts percent, and removeTimeLimitSkill adds it back when the limit, which differs for a
 * boss, is reached.
 */
namespace Ostrel;

/// <summary>Whoever the holder attacks strikes more weakly for a while.</summary>
public class Weaken : HookSkill
{
    public ProtectedInt percent = 0;
    public ProtectedInt weakenMS = 0;
    public ProtectedInt bossWeakenMS = 0;

    public override SkillComputer stubClone() => new Weaken { percent = percent, weakenMS = weakenMS, bossWeakenMS = bossWeakenMS };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && weakenMS > 0,
        $"percent={percent} weakenMS={weakenMS} bossWeakenMS={bossWeakenMS}");

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // Subtracts only when layOrRenew returns true, because the end of the effect adds percent
        // back a single time: at 20, one -20 is met by one +20.
        if (layOrRenew(targetMonster, monster))
        {
            targetMonster.addAttackPercent(-percent, 40);
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < (monster.isBoss ? bossWeakenMS : weakenMS))
        {
            return false;
        }

        monster.addAttackPercent(percent, 41);
        hide(monster);
        return true;
    }
}
