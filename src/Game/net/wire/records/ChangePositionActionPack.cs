namespace Ostrel.Game;

/// <summary>A seat change.</summary>
[Record(0xEC245209)]
public sealed partial class ChangePositionActionPack
{
    public byte frompos_; // seat position left
    public byte topos_; // seat position taken
    public string toname_; // name at the new seat
}
