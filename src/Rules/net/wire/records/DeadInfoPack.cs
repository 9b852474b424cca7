namespace Ostrel;

/// <summary>A unit that had reached a king (leaked) and then died, in an online battle.</summary>
[Record(0xF03C3A74)]
public sealed partial class DeadInfoPack
{
    public int id_;
    public short gold_; // gold of the dead unit's kind
    public byte type_;
    // Player id of the seat whose unit killed it; when a king killed it, that king's unit id (1 or 2).
    public long playerid_;
    public int monsterid_;
    // 0 when a king killed it while at most three units were heading for the king of its target seat, else
    // 1.
    public byte localdead_;

    // The unit itself, until its death has been reported.
    [NotOnWire] public Monster? monster_;
    [NotOnWire] public bool reported_;
}
