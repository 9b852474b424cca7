namespace Ostrel.Game;

/// <summary>A member of a guild.</summary>
[Record(0xB9E8DF8A)]
public sealed partial class OstrelMemberPack
{
    public long playerid_;
    public string playername_; // nickname
    public short level_; // player level
    public int combatpower_;
    // Rank in the guild, a value of OstrelAction.OstrelRank: ArmyCommander 1 (the leader), General 2,
    // Soldier 3.
    public byte position_;
    public int todaycontribution_;
    public long totalcontribution_;
    public byte online_; // online state
    public byte winrate_;
    public int mvplv_; // MVP level
    public int spiritlv_; // spirit level
    public int woodlv_; // wood level
    public int killlv_; // kill level
    public int troopslv_; // troops level
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the member is good at
    public string image_; // avatar image name
    public short viplv_; // VIP level
    public long curcontribution_; // contribution at hand
    public int logicversion_; // version of the battle logic of the member's client
    public short pre01daycontribution_; // contribution on the day before today
    public short pre02daycontribution_; // contribution on the 2nd day before today
    public short pre03daycontribution_; // contribution on the 3rd day before today
    public short pre04daycontribution_; // contribution on the 4th day before today
    public short pre05daycontribution_; // contribution on the 5th day before today
    public short pre06daycontribution_; // contribution on the 6th day before today
    public short pre07daycontribution_; // contribution on the 7th day before today
    public short pre08daycontribution_; // contribution on the 8th day before today
    public short pre09daycontribution_; // contribution on the 9th day before today
    public short pre10daycontribution_; // contribution on the 10th day before today
    public short pre11daycontribution_; // contribution on the 11th day before today
    public short pre12daycontribution_; // contribution on the 12th day before today
    public short pre13daycontribution_; // contribution on the 13th day before today
    public short pre14daycontribution_; // contribution on the 14th day before today
    public long jointime_; // time the member joined, in milliseconds since 1970-01-01 UTC
}
