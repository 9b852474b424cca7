namespace Ostrel;

/// <summary>Brings the carrier back at its first death, as if the fight had just begun for it.</summary>
public class Immortal : HookSkill
{
    public ProtectedInt revivalMS = 0;

    private bool isTriggered;

    public override SkillComputer stubClone() => new Immortal { revivalMS = revivalMS };

    public override bool checkSub() => SkillParameters.accept(revivalMS > 0, $"revivalMS={revivalMS}");

    public override void deadCompute(Monster monster)
    {
        if (isTriggered)
        {
            return;
        }

        monster.removeAllSkills();
        monster.resetField();
        countAsAlive(monster);
        layOnce(monster, monster);
        // Behind the reset, which clears the mark together with everything else.
        isTriggered = true;
        if (hasEffects())
        {
            show(monster, monster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(revivalMS, monster, skillInfo);

    public override void resetSkill(Monster monster) => isTriggered = false;

    /// <summary>The death goes on and takes the unit off its side's count of the PK.</summary>
    private static void countAsAlive(Monster monster)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null || table.roundInfo.step_ != (byte)CommandLayer.RoundStep.PK)
        {
            return;
        }

        if (monster.kingPos == table.enemyKingPos)
        {
            table.enemyMonsterCount++;
        }
        else
        {
            table.myMonsterCount++;
        }
    }
}
