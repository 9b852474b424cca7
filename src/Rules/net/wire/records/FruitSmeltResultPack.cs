namespace Ostrel;

/// <summary>One result of smelting fruit.</summary>
[Record(0x1B0EA5B1)]
public sealed partial class FruitSmeltResultPack
{
    public int equipmentid_; // equipment (or item) obtained
    public int smeltquantity_;
    public int quantity_; // held afterwards
}
