/*
 * Takes armour from the target when a hit newly lays the timed effect, and gives it back when the
 * effect runs out. A hit on a unit that still burns only renews the effect, so the loss does not
 * stack.
 */
namespace Ostrel;

/// <summary>A hit burns off some of the target's armour for a while.</summary>
public class Flame : HookSkill
{
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Flame { point = point, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && durationMS > 0,
        $"point={point} durationMS={durationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (layOrRenew(targetMonster, monster))
        {
            targetMonster.addArmorPoint(-point, 23);
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Mirrors the loss in fightCompute: with point = 5 the hit applied -5 and this applies +5.
        monster.addArmorPoint(point, 24);
        hide(monster);
        return true;
    }
}
