namespace Ostrel.Game;

/// <summary>One kind of goods with a quantity: rewards, prizes, shop goods.</summary>
[Record(0x60654C39)]
public sealed partial class GoodsPack
{
    public int id_; // goods id
    public byte type_; // kind of goods
    public long quantity_;
    public long addedquantity_; // quantity added by the operation that sent the record
}
