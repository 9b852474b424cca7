namespace Ostrel.Game;

/// <summary>A member of a race team.</summary>
[Record(0x531D22CF)]
public sealed partial class RaceMemberPack
{
    public long playerid_;
    public string playername_; // nickname
    public string image_; // avatar image name
    public short level_; // player level
    public byte position_; // position in the race team
    public byte online_; // online state
    public int combatpower_;
    public byte winrate_;
    public int mvplv_; // MVP level
    public int spiritlv_; // spirit level
    public int woodlv_; // wood level
    public int killlv_; // kill level
    public int troopslv_; // troops level
    public short viplv_; // VIP level
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the member is good at
    public int logicversion_; // version of the battle logic of the member's client
    public long jointime_; // time the member joined
}
