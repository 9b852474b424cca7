/*
 * Adds a fixed number of points to the attack's factor in fightCompute, so nothing on the carrier
 * changes and nothing has to be undone.
 */
namespace Ostrel;

/// <summary>Adds points to every attack.</summary>
public class BurningBlade : HookSkill
{
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new BurningBlade { point = point };

    public override bool checkSub() => SkillParameters.accept(point > 0, $"point={point}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) =>
        factor.increaseAttackPoint += point;
}
