namespace Ostrel;

/// <summary>The VIP tables, one entry for each VIP level, and the own VIP standing.</summary>
[Record(0x53F89602)]
public sealed partial class VipInfoPack
{
    public LinkedList<int> diamond_; // diamonds to be purchased to reach each level
    public byte[] speedup_;
    public byte[] exp_;
    public byte[] monstercollect_;
    public byte[] img_;
    public byte[] imghigh_;
    public byte[] imgexp_;
    public byte[] bubble_;
    public short viplv_;
    public long purchasediamonds_;
    public byte[] signindouble_;
    public byte[] dailymanure_;
    public byte[] dailyprophesycard_;
    public byte[] sendequipment_;
    public LinkedList<int> sendspiritsoul_;
    public byte[] sendmonster_;
    public int monstergold_;
    public byte[] sendprophesycard_;
}
