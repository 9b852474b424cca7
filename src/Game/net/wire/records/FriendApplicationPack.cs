namespace Ostrel.Game;

/// <summary>One application of another player to become the own player's friend.</summary>
[Record(0x9742FEA3)]
public sealed partial class FriendApplicationPack
{
    public long playerid_; // player id of the applicant
    public string name_; // nickname
    public long applicationtime_;
    public string message_; // the applicant's message
    public int power_; // combat power
    public short level_;
    public string image_; // avatar image name
    public int mvplv_; // MVP level
    public int spiritlv_; // spirit level
    public int woodlv_; // wood level
    public int killlv_; // kill level
    public int troopslv_; // troops level
    public byte winrate_;
    public byte escaperate_;
    public short viplv_; // VIP level
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the applicant is good at
}
