namespace Ostrel;

/// <summary>One theft from a farm field, inside FarmPack.</summary>
[Record(0xCFCDD3B2)]
public sealed partial class FarmStealPack
{
    public long playerid_;
    public int quantity_;
    public long datetimems_;
}
