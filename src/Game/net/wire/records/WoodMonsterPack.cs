namespace Ostrel.Game;

/// <summary>A wood monster and the seat it is sent against.</summary>
[Record(0x130AB9E5)]
public sealed partial class WoodMonsterPack
{
    public int id_; // unit id
    public string name_; // name of the unit's kind
    public byte battletowhompos_; // seat position of the player it is sent against
}
