namespace Ostrel.Game;

/// <summary>What a partner wants to know of the player.</summary>
public sealed class PlayerWapper
{
    public enum CommitType { kLogin, kLevelUp, kRoleCreate }

    public CommitType commitType;
    public string playerID = "", playerName = "", playerLevel = "";

    /// <summary>The gateway in use.</summary>
    public string zoneID = "", zoneName = "";

    /// <summary>The guild.</summary>
    public string partyName = "";

    /// <summary>In milliseconds since 1970.</summary>
    public long createTime;
}
