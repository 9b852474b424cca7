namespace Ostrel.Game;

/// <summary>A projectile that poisons its target when it lands.</summary>
/// <remarks>Only the loss of hit points ends by time; the skill info stays on the target until that is reset.</remarks>
public class PoisonJavelin : HookSkill
{
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;

    private readonly LinkedList<IntKeyValuePair> monsterIDs = new();

    public override SkillComputer stubClone() => new PoisonJavelin { point = point, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && durationMS > 0,
        $"point={point} durationMS={durationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        layOrRenew(targetMonster, monster);
        ComputeContext.battleManager.pendingManager.addSkillPending(this, monster, targetMonster, factor.hpChangeDelayFrame);
    }

    public override void delayCompute(Monster monster, Monster targetMonster)
    {
        if (!findMonsterID(monsterIDs, targetMonster.monsterID))
        {
            targetMonster.changeHPRate(-point, this);
        }

        targetMonster.lastMonster = monster;
        show(monster, targetMonster);
    }

    public override bool removeMonsterID()
    {
        removeMonsterID(monsterIDs, durationMS)?.changeHPRate(point, this);
        return monsterIDs.Count == 0;
    }

    public override void resetSkill(Monster monster) => monsterIDs.Clear();
}
