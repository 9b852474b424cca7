namespace Ostrel;

/// <summary>A projectile that poisons its target when it lands.</summary>
/// <remarks>Only the loss of hit points ends by time; the skill info stays on the target until that is reset.</remarks>
public class PoisonJavelin : LastingHitSkill
{
    public ProtectedInt point = 0;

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
        hit(targetMonster);
        targetMonster.lastMonster = monster;
        show(monster, targetMonster);
    }

    protected override void weaken(Monster unit) => unit.changeHPRate(-point, this);

    protected override void restore(Monster unit) => unit.changeHPRate(point, this);
}
