namespace Ostrel;

/// <summary>The timing of one unit kind or skill. Times are in milliseconds.</summary>
[FromData]
public class WeaponMetaData
{
    public string name;

    /// <summary>From the start of the attack to the hit, or to the moment when the shot leaves.</summary>
    public int startTime;
    public int destroyTime;
    public int speed;
    public int angle;
}
