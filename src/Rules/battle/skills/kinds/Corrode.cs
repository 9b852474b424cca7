/*
 * Lowers the target's armour by a fixed amount while the effect lasts. fightCompute applies the
 * loss when layOrRenew reports a new effect, and removeTimeLimitSkill returns it after durationMS.
 */
namespace Ostrel;

/// <summary>A hit lowers the target's armour for a while.</summary>
public class Corrode : HookSkill
{
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Corrode { point = point, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && durationMS > 0,
        $"point={point} durationMS={durationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (layOrRenew(targetMonster, monster))
        {
            // Further hits on a target that still holds the effect do not stack: with point 3,
            // five hits cost it 3 armour, not 15.
            targetMonster.addArmorPoint(-point, 10);
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.addArmorPoint(point, 11);
        hide(monster);
        return true;
    }
}
