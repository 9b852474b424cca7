namespace Ostrel;

/// <summary>Changes the carrier's steps and its hit points second by second, for the fight.</summary>
public class Fanaticism : HookSkill
{
    public ProtectedInt hpChangeRate = 0;
    public ProtectedInt speedPercent = 0;

    public override SkillComputer stubClone() => new Fanaticism { hpChangeRate = hpChangeRate, speedPercent = speedPercent };

    public override void startCompute(Monster monster)
    {
        monster.changeHPRate(hpChangeRate, this);
        monster.setMoveSpeed(speedPercent, 35);
    }
}
