namespace Ostrel;

/// <summary>Returns a part of the damage to every attacker.</summary>
public class SacredArmor : BuffEquipment
{
    protected override void raise(SkillBuff buff)
    {
        buff.bouncePercent += firstPoint;
        buff.farBouncePercent += firstPoint;
    }
}
