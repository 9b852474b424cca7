namespace Ostrel.Game;

/// <summary>One row of a player ranking.</summary>
[Record(0x19C052C3)]
public sealed partial class RankPlayerInfoPack
{
    public int rank_; // place in the ranking
    public long playerid_;
    public string name_; // nickname
    public string image_; // avatar image name
    public byte winrate_;
    public int totalcount_; // battles played
    public string ostrelname_; // name of the player's guild
    public short level_; // player level
    public int exp_; // experience
    public int expthr_; // experience needed for the next level
    public int power_; // combat power
    public int mvplv_; // MVP level
    public int spiritlv_; // spirit level
    public int woodlv_; // wood level
    public int killlv_; // kill level
    public int troopslv_; // troops level
    public byte escaperate_;
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the player is good at
    public short viplv_; // VIP level
}
