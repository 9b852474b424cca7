namespace Ostrel;

/// <summary>One kind of goods with a quantity: rewards, prizes, shop goods.</summary>
[Record(0x60654C39)]
public sealed partial class GoodsPack
{
    public int id_;
    public byte type_;
    public long quantity_;
    public long addedquantity_;
}
