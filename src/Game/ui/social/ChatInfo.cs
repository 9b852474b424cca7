namespace Ostrel.Game;

/// <summary>A line of a talk as its row shows it.</summary>
/// <param name="key">Tells one line from another.</param>
public record ChatInfo(object key, long playerID, string name, string imageName, int level, int vip, DateTime LocalDateTime)
{
    /// <summary>The player's own words; none of what was spoken.</summary>
    public string message { get; private init; } = "";
    public bool isVoice { get; private init; }

    /// <summary>What was spoken. That of friends lies in the log.</summary>
    public byte[]? voice { get; private init; }

    /// <summary>In a battle: for whom it was said, and whether by the other side.</summary>
    public byte toWhom { get; private init; }
    public bool isEnemy { get; private init; }

    /// <summary>The key of the talk's name, where lines of several stand together.</summary>
    public string? talk { get; init; } = "";

    public bool isSelf => playerID == PlayerManager.myPlayer?.playerID;

    /// <summary>What the player himself has just said.</summary>
    public static ChatInfo ofMine(string words, byte toWhom = 0)
    {
        var me = PlayerManager.myPlayer;
        return new ChatInfo(new object(), me.playerID, me.playerName, me.avatarName, me.level, me.vipLv, DateTime.Now) { message = words, toWhom = toWhom };
    }

    public static ChatInfo of(ChartPack line) => new(line, line.playerid_, line.name_, line.image_, line.level_, line.viplv_, DateTime.Now)
    {
        message = line.context_ ?? "",
        isVoice = line.contexttype_ == ChatContent.kAudio,
        voice = line.audio_,
    };

    public static ChatInfo of(PlayerInfoPack speaker, byte[] words) =>
        new(words, speaker.playerid_, speaker.name_, speaker.image_, speaker.level_, speaker.viplv_, DateTime.Now) { message = ConvertHelper.ToUTFString(words) };

    /// <summary>In a battle text and voice alike come as bytes.</summary>
    public static ChatInfo of(ChartPack speaker, byte type, byte[] content, byte toWhom, bool isEnemy)
    {
        var isVoice = type == ChatContent.kAudio;
        return of(speaker) with
        {
            message = isVoice ? "" : ConvertHelper.ToUTFString(content),
            isVoice = isVoice,
            voice = isVoice ? content : null,
            toWhom = toWhom,
            isEnemy = isEnemy,
        };
    }

    public static ChatInfo of(FriendChartPack line, FriendInfoPack friend)
    {
        var time = UI_TolvManager.UTCToLocalTimeAndShow(line.sendtime_);
        var info = line.receiver_ == 0 && PlayerManager.myPlayer is { } me
            ? new ChatInfo(line.sendtime_, me.playerID, me.playerName, me.avatarName, me.level, me.vipLv, time)
            : new ChatInfo(line.sendtime_, friend.playerid_, friend.name_, friend.image_, friend.level_, friend.viplv_, time);
        return info with { message = line.context_ ?? "", isVoice = line.contexttype_ == ChatContent.kAudio };
    }
}
