namespace Ostrel.Game;

/// <summary>A player's statistics after a battle.</summary>
[Record(0x000BC90B)]
public sealed partial class QVRNStatPack
{
    public long playerid_;
    public int wins_;
    public int losts_; // losses
    public int experience_;
    public short level_;
    public int expthr_; // experience threshold of the level
    public int todaywins_;
    public int todaylosts_; // losses today
    public long updateutctime_; // UTC time of the last update
    public int playerdays_;
    public ExploitPack exploitinfo_; // exploit levels and rates
    public LinkedList<GoodsPack> goods_; // goods won
    public long spiritsoul_;
    public int exptotal_; // total experience
    public short addpower_;
}
