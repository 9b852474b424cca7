namespace Ostrel;

/// <summary>A quantity of one seed.</summary>
[Record(0x8C71BAEC, Registered = false)]
public sealed partial class SeedPack
{
    public int seedid_;
    public int quantity_;
}
