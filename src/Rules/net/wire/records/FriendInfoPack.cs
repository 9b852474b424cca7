namespace Ostrel;

/// <summary>One friend of the friend list.</summary>
[Record(0x8B3AAB17)]
public sealed partial class FriendInfoPack
{
    public long playerid_;
    public int power_;
    public string name_;
    public short level_;
    public string image_;
    public int mvplv_;
    public int spiritlv_;
    public int woodlv_;
    public int killlv_;
    public int troopslv_;
    public byte winrate_;
    public byte escaperate_;
    public short viplv_;
    public LinkedList<short> goodatmst_;
    // Non-zero while the friend is online; the client sets 1 or 0 on online and offline notices.
    public byte online_;
    public int logicversion_; // version of the battle's rules in the friend's game
}
