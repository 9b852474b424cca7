namespace Ostrel.Game;

/// <summary>One application to join the own guild.</summary>
[Record(0x2B48012B)]
public sealed partial class ApplicationPack
{
    public long playerid_; // player id of the applicant
    public string playername_; // nickname
    public short level_; // player level
    public int combatpower_;
    public long applytime_; // time of the application
    public byte online_; // online state
    public byte winrate_;
    public int mvplv_; // MVP level
    public int spiritlv_; // spirit level
    public int woodlv_; // wood level
    public int killlv_; // kill level
    public int troopslv_; // troops level
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the applicant is good at
    public string image_; // avatar image name
    public short viplv_; // VIP level
}
