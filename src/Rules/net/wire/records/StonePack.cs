namespace Ostrel;

/// <summary>A quantity of one stone.</summary>
[Record(0xFEA3337D, Registered = false)]
public sealed partial class StonePack
{
    public int stoneid_;
    public int quantity_;
}
