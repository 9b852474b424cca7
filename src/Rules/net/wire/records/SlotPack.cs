namespace Ostrel;

/// <summary>One slot of the account.</summary>
[Record(0xD8924BDB)]
public sealed partial class SlotPack
{
    public byte position_; // slot position; identifies the slot
    public byte star_;
    public byte level_;
    public int stonequantity_;
}
