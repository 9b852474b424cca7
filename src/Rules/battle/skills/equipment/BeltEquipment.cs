namespace Ostrel;

/// <summary>A belt marks whom its wearer attacks, and makes the wearer more vulnerable to some attackers.</summary>
public abstract class BeltEquipment : EquipmentComputer
{
    protected BeltEquipment() => isShowFlag = false;

    protected abstract bool isVulnerableTo(Monster attacker);

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) =>
        targetMonster.addSkillInfoNoRepeat(this, LogicTime.frameCount, monster, false, true);

    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (isVulnerableTo(monster))
        {
            factor.increaseAttackPercent += firstPoint;
        }
    }
}
