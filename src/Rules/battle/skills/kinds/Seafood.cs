namespace Ostrel;

/// <summary>The carrier sells for a percentage of its own.</summary>
public class Seafood : HookSkill
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new Seafood { percent = percent };

    public override bool checkSub() => SkillParameters.accept(percent > 0, $"percent={percent}");

    public override int saleCompute(Monster monster) => monster.monsterBasic.destroyGold * percent / 100;
}
