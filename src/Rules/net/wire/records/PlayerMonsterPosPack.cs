namespace Ostrel;

/// <summary>A unit's id with its current logic position.</summary>
[Record(0xA61CB8A9)]
public sealed partial class PlayerMonsterPosPack
{
    public int id_;
    public int xpoint_;
    public int zpoint_;
}
