namespace Ostrel;

/// <summary>A wood monster and the seat it is sent against.</summary>
[Record(0x130AB9E5)]
public sealed partial class WoodMonsterPack
{
    public int id_;
    public string name_;
    public byte battletowhompos_; // seat position of the player it is sent against
}
