/*
 * Switches a slower walk on and off with successive calls of startCompute, using the skill record
 * on the carrier as the switch. Separately, befightCompute lowers the factor's
 * decreaseAttackPercent when the attack type matches the configured one.
 */
namespace Ostrel;

/// <summary>A stance that is taken and given up at successive round starts: slow steps, and no shield against one attack type.</summary>
public class Defense : HookSkill
{
    public ProtectedInt piercePercent = 0;
    public ProtectedInt moveSpeed = 0;
    public byte attackType;

    public override SkillComputer stubClone() => new Defense
    {
        piercePercent = piercePercent,
        moveSpeed = moveSpeed,
        attackType = attackType,
    };

    public override bool checkSub() => SkillParameters.accept(
        piercePercent > 0 && moveSpeed > 0 && attackType != 0,
        $"piercePercent={piercePercent} moveSpeed={moveSpeed} attackType={attackType}");

    public override void startCompute(Monster monster)
    {
        // A successful add means the stance was off. With moveSpeed 20 the first call gives -20,
        // the second finds the record, removes it and gives +20, and the third starts over.
        if (monster.addSkillInfoNoRepeat(this, LogicTime.frameCount, monster, false, false))
        {
            monster.setMoveSpeed(-moveSpeed, 32);
        }
        else
        {
            monster.removeSkillInfo(skillID);
            monster.setMoveSpeed(moveSpeed, 31);
        }
    }

    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.basicAttackType == attackType)
        {
            // The subtraction works on what the factor already holds, so a reduction of 50 with
            // piercePercent 30 becomes 20.
            factor.decreaseAttackPercent -= piercePercent;
        }
    }
}
