namespace Ostrel.Game;

/// <summary>The VIP tables, one entry for each VIP level, and the own VIP standing.</summary>
[Record(0x53F89602)]
public sealed partial class VipInfoPack
{
    public LinkedList<int> diamond_; // diamonds to be purchased to reach each level
    public byte[] speedup_; // speed-up per level
    public byte[] exp_; // experience bonus per level
    public byte[] monstercollect_; // fighter-collection discount per level
    public byte[] img_; // avatar frame per level
    public byte[] imghigh_; // high avatar frame per level
    public byte[] imgexp_; // experience avatar frame per level
    public byte[] bubble_; // chat bubble per level
    public short viplv_; // own VIP level
    public long purchasediamonds_; // diamonds purchased in total
    public byte[] signindouble_; // sign-in reward doubling per level
    public byte[] dailymanure_; // daily manure gift per level
    public byte[] dailyprophesycard_; // daily prophecy-card gift per level
    public byte[] sendequipment_; // equipment gift per level
    public LinkedList<int> sendspiritsoul_; // spirit-soul gift per level
    public byte[] sendmonster_; // fighter gift per level
    public int monstergold_; // fighter gold
    public byte[] sendprophesycard_; // prophecy-card gift per level
}
