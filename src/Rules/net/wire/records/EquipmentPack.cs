/*
 * Pairs an equipment id with the quantity owned and a time.
 */
namespace Ostrel;

/// <summary>An owned equipment item.</summary>
[Record(0x27811D89, Registered = false)]
public sealed partial class EquipmentPack
{
    public int equipmentid_;
    public int quantity_;
    public long lastgetms_;
}
