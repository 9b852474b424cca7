namespace Ostrel;

/// <summary>The outcome of a completed purchase; its first three fields replace the local player's.</summary>
[Record(0xC85324BC)]
public sealed partial class PurchaseResultPack
{
    // The player's diamonds after the purchase; the client sets its local diamonds to it.
    public long diamond_;
    public short viplv_;
    public long doubleflag_; // the player's pay-double flags; copied to the local player's payDoubleFlag
    public long saveamt_;
}
