namespace Ostrel;

// Connection, login and account.

[Command(343, Replaces = true)]
public partial record CheckClientVersion(short game, string version, byte platform, string system, byte payPlatform, byte language, int distribution)
{
    /// <summary>An empty text says that the client is up to date.</summary>
    public partial record Answer(string upgrade);
}

[Command(-21, Replaces = true, Retries = 3)]
public partial record Login(LoginPack? login)
{
    /// <summary>Guild and membership only for who has them.</summary>
    public partial record Answer(
        [Key(1)] PlayerLPack player, [Key(3)] OstrelPack? guild, LinkedList<HeroEquipmentPack> heroEquipments, OstrelMemberPack? member,
        ComPack common, int logicVersion, PlayerInfoPack info, long raceTeamID);
}

[Command(-6, Replaces = true, Retries = 3)]
public partial record GetGateways(short game)
{
    public partial record Answer([Key(1)] LinkedList<NodeInfoPack> gateways);
}

/// <summary>Tells a gateway who speaks through it: after the login, and whenever another gateway is in use.</summary>
[Command(-65534, CommandTarget.Gateway, Replaces = true, Retries = 0)]
public partial record ReportClientStatus(ClientStatusPack? status);

/// <summary>Asks for a one-time code at an address. The purpose is 0 for a registration, else 1.</summary>
[Command(210, Replaces = true)]
public partial record GetAccountKey(string address, byte one, string deviceID, byte purpose, byte language, byte utcHours)
{
    public partial record Answer(int triesLeft, string defaultPassword);
}

[Command(211, Replaces = true)]
public partial record VerifyAccountKey(string address, string key)
{
    public partial record Answer(byte result);
}

[Command(-22, Replaces = true)]
public partial record Logout(ClientStatusPack? status);

/// <summary>Another login has taken the account over from the client with this node id.</summary>
[Command(-36, CommandTarget.Client)]
public partial record KickOut([Key(7)] string clientID);
