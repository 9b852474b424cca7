/*
 * When an attack wins its chance roll, this skill queues a fixed loss of hit points for units
 * around the target. The search runs from the target with its first flag false, so it returns the
 * target's own side, not the attacker's. Only units whose land-or-air kind matches the skill's are
 * hurt.
 */
namespace Ostrel;

/// <summary>An attack shakes the ground, or the air, around the target, by chance.</summary>
public class ShakeEarth : HookSkill
{
    public ProtectedInt probability = 0;
    public ProtectedInt point = 0;
    public byte landOrAir;

    public override SkillComputer stubClone() => new ShakeEarth { probability = probability, point = point, landOrAir = landOrAir };

    public override bool checkSub() => SkillParameters.accept(
        probability > 0 && point > 0 && range > 0,
        $"probability={probability} point={point} range={range} landOrAir={landOrAir}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (!chance(targetMonster, probability, 18))
        {
            return;
        }

        var units = targetMonster.searchSurroundings(false, false, range, 111156);
        if (units.Count == 0)
        {
            return;
        }

        using var hits = HitList.take();
        foreach (var unit in units)
        {
            if (unit.basicLandOrAir == landOrAir)
            {
                unit.queueHP(-point, delayFrame, monster, 37);
                hits.units.Add(unit);
            }
        }

        // Runs even when the kind filter let no unit through; the logged count is then 0.
        show(monster, hits.units, MsgLevel.Animation);
        logCount("Remove aura:skillName={0} skillMonster={1} count={2}", monster, hits.units.Count);
    }
}
