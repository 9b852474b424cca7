namespace Ostrel;

/// <summary>Every attack also hits some of the target's friends around it.</summary>
public class Strafe : HookSkill
{
    public ProtectedInt count = 0;

    /// <summary>The share of the attack that each of them takes, in percent.</summary>
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new Strafe { count = count, point = point };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && count > 0 && range > 0,
        $"point={point} count={count} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        var units = targetMonster.searchSurroundings(false, false, range, 111124);
        using var hits = HitList.take();
        for (var i = 0; i < units.Count && i < count; i++)
        {
            units[i].queueHP(-share(factor, point), delayFrame, monster, 40);
            hits.units.Add(units[i]);
        }

        show(monster, hits.units, LogicInfo.MsgLevel.Effect);
    }
}
