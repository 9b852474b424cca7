/*
 * Carries one guild member's identity, rank, online state and contribution figures as plain
 * fields, with no logic of its own.
 */
namespace Ostrel;

/// <summary>A member of a guild.</summary>
[Record(0xB9E8DF8A)]
public sealed partial class OstrelMemberPack
{
    public long playerid_;
    public string playername_;
    public short level_;
    public int combatpower_;
    // An OstrelRank.
    public byte position_;
    public int todaycontribution_;
    public long totalcontribution_;
    public byte online_; // 0 offline, 1 online, 2 busy
    public byte winrate_;
    public int mvplv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    /// <summary>
    /// No initializer sets this list, so it is null until something assigns it; check before
    /// enumerating.
    /// </summary>
    public LinkedList<short> goodatmst_;
    public string image_;
    public short viplv_;
    public long curcontribution_;
    public int logicversion_;
    /// <summary>
    /// The daily figures are fourteen separate fields, 01 to 14, not a list, so code that walks the
    /// days must name each one. As a short, each holds at most 32767, while todaycontribution_ is
    /// an int.
    /// </summary>
    public short pre01daycontribution_;
    public short pre02daycontribution_;
    public short pre03daycontribution_;
    public short pre04daycontribution_;
    public short pre05daycontribution_;
    public short pre06daycontribution_;
    public short pre07daycontribution_;
    public short pre08daycontribution_;
    public short pre09daycontribution_;
    public short pre10daycontribution_;
    public short pre11daycontribution_;
    public short pre12daycontribution_;
    public short pre13daycontribution_;
    public short pre14daycontribution_;
    public long jointime_; // milliseconds since 1970 in UTC
}
