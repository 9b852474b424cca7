namespace Ostrel;

/// <summary>
/// The values of a hero kind by level. <see cref="hps"/> and <see cref="attacks"/> belong to a level (index level - 1),
/// the others to the step from a level to the next (index level).
/// </summary>
[FromData]
public class HeroUpgradeInfo
{
    public string name;
    public int[] hps;
    public int[] attacks;
    public int[] troops;
    public int[] golds;
    public int[] foods;
}
