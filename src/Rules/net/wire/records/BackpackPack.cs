namespace Ostrel;

/// <summary>The backpack's counts.</summary>
[Record(0xBD13FC36)]
public sealed partial class BackpackPack
{
    public int quantity_;
    public int idlequantity_; // idle (free) quantity
}
