/*
 * Raises the wearer's full hit points by a percentage, fills them, then adds to the rate in its
 * buff.
 */
namespace Ostrel;

/// <summary>More hit points, and they come back.</summary>
public class SacredWeapon : EquipmentComputer
{
    protected override int pointCount => 2;

    public override void buildCompute(Monster monster)
    {
        // With 200 hit points, a value of 10 gives 220.
        growHP(monster, firstPoint, 5);
        buffOf(monster).hpChangeRate += firstPoint;
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{monster.name} monster.buff.hpChangeRate:{monster.buff?.hpChangeRate}");
        }
    }
}
