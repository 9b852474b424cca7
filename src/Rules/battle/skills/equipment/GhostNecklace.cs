namespace Ostrel;

/// <summary>Faster attacks, from the next change of the attack rate on.</summary>
public class GhostNecklace : BuffEquipment
{
    protected override void raise(SkillBuff buff) => buff.attackRatePercent += firstPoint;
}
