namespace Ostrel;

/// <summary>One result of a harvest or a theft.</summary>
[Record(0x76EC55A8)]
public sealed partial class HarvestResultPack
{
    public int fruitid_;
    public int harvestquantity_;
    public int quantity_; // held afterwards
}
