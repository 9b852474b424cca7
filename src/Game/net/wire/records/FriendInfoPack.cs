namespace Ostrel.Game;

/// <summary>One friend of the friend list.</summary>
[Record(0x8B3AAB17)]
public sealed partial class FriendInfoPack
{
    public long playerid_;
    public int power_; // combat power
    public string name_; // nickname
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
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the friend is good at
    // Non-zero while the friend is online; the client sets 1 or 0 on online and offline notices.
    public byte online_;
    public int logicversion_; // version of the battle logic of the friend's client
}
