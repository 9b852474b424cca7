namespace Ostrel.Game;

/// <summary>An animal with a name and a position on the ground plane.</summary>
[Record(0xB790A5FC)]
public sealed partial class AnimalPack
{
    public long id_; // animal id
    public string name_;
    public int xpoint_; // x coordinate
    public int zpoint_; // z coordinate
}
