namespace Ostrel;

/// <summary>Faster walk, from the next change of the move speed on.</summary>
public class GhostCaliga : BuffEquipment
{
    protected override void raise(SkillBuff buff) => buff.speedPercent += firstPoint;
}
