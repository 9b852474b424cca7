namespace Ostrel;

/// <summary>The lasting bonuses that build-time skills and equipment give one monster; a round's reset keeps them.</summary>
public class SkillBuff
{
    public ProtectedInt armorPoint = 0;
    public ProtectedInt attackPercent = 0;
    public ProtectedInt suckPercent = 0;
    public ProtectedInt speedPercent = 0;
    public ProtectedInt hpChangeRate = 0;
    public ProtectedInt attackRatePercent = 0;
    public ProtectedInt bouncePercent = 0;
    public ProtectedInt farBouncePercent = 0;
}
