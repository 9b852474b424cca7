/*
 * Records the skill on the carrier and shifts its attack rate and move speed when startCompute
 * runs.
 */
namespace Ostrel;

/// <summary>Changes the pace of the carrier's attacks and steps for the fight.</summary>
public class ChemicalStorm : HookSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;

    public override SkillComputer stubClone() => new ChemicalStorm { attackRate = attackRate, moveSpeed = moveSpeed };

    /// <summary>
    /// attackRate must be positive, but moveSpeed only has to differ from 0: a negative value makes
    /// the carrier walk slower while it attacks faster.
    /// </summary>
    public override bool checkSub() => SkillParameters.accept(
        attackRate > 0 && moveSpeed != 0,
        $"attackRate={attackRate} moveSpeed={moveSpeed}");

    public override void startCompute(Monster monster)
    {
        monster.addSkillInfo(this, LogicTime.frameCount, monster, false, false);
        monster.setAttackRate(attackRate, 18);
        monster.setMoveSpeed(moveSpeed, 11);
        show(monster, monster);
    }
}
