namespace Ostrel;

/// <summary>
/// The local account: its player, fighters, goods, farm, heroes' equipment and guild. Each login makes a new one.
/// The logic thread and the screens both use it, so a change never touches a collection that is in place: it builds a new
/// one under <see cref="gate"/> and puts it there whole.
/// </summary>
public partial class PlayerManager
{
    private const string DefaultAvatar = "default:h_yueguangnvjisi";

    private static Player player_ = null!;
    private static PlayerManager? ins_;

    private readonly Lock gate = new();

    /// <summary>The account's guild and its own membership in it, if any.</summary>
    public OstrelPack? group;
    public OstrelMemberPack? member;

    /// <summary>Bytes of the server that go back to it with the next prophecy request.</summary>
    public byte[]? crypt_;
    public PlayerInfoPack? playerInfo;

    /// <summary>The maintenance messages of the login.</summary>
    public LinkedList<MessagePack>? message_;

    public static PlayerManager Instance => ins_ ??= new PlayerManager();

    /// <summary>The account's player; while a record plays, the recorded player that stands for it.</summary>
    public static Player player
    {
        get => ComputeContext.battleManager._replay ? Battle.Current.recordedPlayer ?? player_ : player_;
        set => player_ = value;
    }

    /// <summary>The account's player, also while a record plays.</summary>
    public static Player myPlayer => player_;

    [NoCaller("for screens that only the head of a guild sees")]
    public static bool isLeader => ins_?.member?.position_ == 1;

    /// <summary>Whoever has chosen none has the first one.</summary>
    public static string avatarOf(string chosen) => string.IsNullOrEmpty(chosen) ? DefaultAvatar : chosen;

    public static void CreatePlayerManager() => ins_ = new PlayerManager();

    /// <summary>Another account of this program takes the place. Returns the one that waits now.</summary>
    internal static (PlayerManager?, Player) exchange((PlayerManager? manager, Player player) account)
    {
        var left = (ins_, player_);
        (ins_, player_) = account;
        return left;
    }

    /// <summary>Whether a seat is the account's own or its mate's: 1 goes with 2, 3 with 4 and so on.</summary>
    public static bool partnership(byte playerPosition)
    {
        Logger.Assert(playerPosition != 0, "no playerPosition");
        return (playerPosition + 1) / 2 == (player.position + 1) / 2;
    }

    /// <summary>Puts the time marks in maintenance messages into local time.</summary>
    public static void checkMessagePacks(LinkedList<MessagePack> messagePacks)
    {
        foreach (var pack in messagePacks ?? [])
        {
            for (var line = pack.message_?.First; line != null; line = line.Next)
            {
                line.Value = LocalTimes.format(line.Value) ?? line.Value;
            }
        }
    }

    public void setPlayerInfoPack(PlayerInfoPack? infoPack) => playerInfo = infoPack;

    /// <summary>The account's information as requests carry it; none before the login brought it.</summary>
    public PlayerInfoPack? getMyPlayerInfoPack()
    {
        var info = playerInfo;
        if (info == null)
        {
            return null;
        }

        Logger.Assert(player_.playerID != 0, "");
        info.clientversion_ = ClientInfo.version;
        info.language_ = ClientInfo.language;
        info.logicversion_ = BattleMode.logicVersion;
        info.playerid_ = player_.playerID;
        info.timezone_ = (byte)DateTimeOffset.Now.Offset.Hours;
        info.goodatmst_ = masterMIDs;
        info.playercrypt_ = player_.playerCrypt ?? [];
        info.recordorder_ = player_.recordOrder;
        info.image_ = player_.avatarName;
        info.name_ = player_.playerName;
        info.viplv_ = player_.vipLv;
        return info;
    }
}
