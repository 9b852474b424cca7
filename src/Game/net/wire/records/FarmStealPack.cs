namespace Ostrel.Game;

/// <summary>One theft from a farm field, inside FarmPack.</summary>
[Record(0xCFCDD3B2)]
public sealed partial class FarmStealPack
{
    public long playerid_; // player who stole
    public int quantity_; // fruit stolen
    public long datetimems_; // time of the theft, milliseconds
}
