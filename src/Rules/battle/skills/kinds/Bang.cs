namespace Ostrel;

/// <summary>The carrier blows itself up among its enemies, once: with a certain attack or at its death.</summary>
public class Bang : HookSkill
{
    public ProtectedInt point = 0;
    public byte landOrAir;

    /// <summary>Which of its attacks it is.</summary>
    public ProtectedInt attackCount = 0;

    /// <summary>Set by that attack even when that finds nobody: such a carrier dies quietly.</summary>
    private bool isTriggered;

    public override SkillComputer stubClone() => new Bang { point = point, landOrAir = landOrAir, attackCount = attackCount };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && range > 0 && attackCount > 0,
        $"point={point} range={range} landOrAir={landOrAir} attackCount={attackCount}");

    public override void deadCompute(Monster monster)
    {
        if (!isTriggered)
        {
            doCompute(monster, null);
        }
    }

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (!monster.isSummonMonster && monster.attackCount == attackCount)
        {
            isTriggered = true;
            doCompute(monster, factor);
        }
    }

    public override void resetSkill(Monster monster) => isTriggered = false;

    private void doCompute(Monster skillMonster, ComputeFactor? factor)
    {
        using var hits = HitList.take();
        foreach (var unit in skillMonster.searchSurroundings(true, false, range, 111113))
        {
            if (unit.basicLandOrAir == landOrAir)
            {
                unit.queueHP(-point, delayFrame, skillMonster, 9);
                hits.units.Add(unit);
            }
        }

        if (hits.units.Count == 0)
        {
            return;
        }

        if (factor != null)
        {
            factor.isContinue = false;
        }

        skillMonster.queueHP(-skillMonster.residualHP, delayFrame, skillMonster, 10);
        show(skillMonster, hits.units, MsgLevel.Effect);
    }
}
