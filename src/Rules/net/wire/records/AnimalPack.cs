namespace Ostrel;

/// <summary>An animal with a name and a position on the ground plane.</summary>
[Record(0xB790A5FC)]
public sealed partial class AnimalPack
{
    public long id_;
    public string name_;
    public int xpoint_;
    public int zpoint_;
}
