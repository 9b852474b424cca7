namespace Ostrel.Game;

/// <summary>One player's result at the end of a battle.</summary>
[Record(0x0034DBEC)]
public sealed partial class ShowDownPack
{
    public long playerid_;
    public byte position_; // seat position
    public string name_; // player name
    public byte spiritmedal_;
    public byte powerfullmedal_;
    public byte woodhighestmedal_; // most-wood medal
    public byte mvpmedal_;
    public int exploit_; // exploit points
    public int lumber_;
    public int troops_;
    public int spirit_;
    public int techefficiency_; // technology efficiency
    public int totalincome_;
    public byte win_; // won (nonzero)
    public byte killmedal_;
    public short spiritsouladded_;
    public LinkedList<GoodsPack> goods_; // goods won
    public long spiritsoul_;
    public short expadded_; // experience added
    public long exp_; // experience
    public short poweradded_;
    public long power_;
    public short level_;
    public long expthr_; // experience threshold of the level
    public short expaddedext_; // extra experience added
    public byte winrate_;
    public int mvplv_; // MVP level
    public int spiritlv_; // spirit level
    public int woodlv_; // wood level
    public int killlv_; // kill level
    public int troopslv_; // troops level
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the player is good at
}
