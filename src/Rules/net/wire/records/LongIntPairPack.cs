namespace Ostrel;

/// <summary>A pair of numbers.</summary>
[Record(0x70BC4DD5)]
public sealed partial class LongIntPairPack
{
    public long first_;
    public int second_;
}
