namespace Ostrel;

/// <summary>One prize of a lottery pool, inside PondPack.</summary>
[Record(0xD2517DF0)]
public sealed partial class PondDtlPack
{
    public string name_;
    public long quantity_;
    public long bonusid_;
    public byte index_; // position of the prize in the pool
}
