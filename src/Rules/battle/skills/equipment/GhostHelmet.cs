/*
 * Adds the piece's value to the hit point rate in its wearer's buff, and can log the result.
 */
namespace Ostrel;

/// <summary>Regains hit points.</summary>
public class GhostHelmet : BuffEquipment
{
    protected override void raise(SkillBuff buff) => buff.hpChangeRate += firstPoint;

    public override void buildCompute(Monster monster)
    {
        // Must come first, so that the log includes this piece's share.
        base.buildCompute(monster);
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{monster.name} monster.buff.hpChangeRate:{monster.buff?.hpChangeRate}");
        }
    }
}
