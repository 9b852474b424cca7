namespace Ostrel.Game;

/// <summary>A unit's id with its current logic position.</summary>
[Record(0xA61CB8A9)]
public sealed partial class PlayerMonsterPosPack
{
    public int id_; // unit id
    public int xpoint_; // x of the logic position
    public int zpoint_; // z of the logic position
}
