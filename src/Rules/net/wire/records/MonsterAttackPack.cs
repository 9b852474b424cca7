namespace Ostrel;

/// <summary>One unit's hit on a king.</summary>
[Record(0xB86585D2)]
public sealed partial class MonsterAttackPack
{
    public int id_; // id of the attacking unit
    public short attackcount_;
    public short delayrame_; // delay of the hit in milliseconds, converted from logic frames
    public short attack_; // change of the king's hit points (negative for damage), kept to its low 16 bits
}
