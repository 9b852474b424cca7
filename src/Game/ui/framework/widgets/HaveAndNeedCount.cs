namespace Ostrel.Game;

/// <summary>How many the player has of something, and needs.</summary>
public class HaveAndNeedCount : Component
{
    public int HaveCount, NeedCount;
    public string handlerId = "";
}
