namespace Ostrel.Game;

/// <summary>A gift that another player has left for whoever takes it first.</summary>
public record RedPacketInfo(long redPacketId, string sendPersonName, int acitiviyId)
{
    /// <summary>For samples, which name what they fill.</summary>
    public RedPacketInfo()
        : this(0, "", 0)
    {
    }
}
