namespace Ostrel;

/// <summary>One timed hit-point value of a king.</summary>
[Record(0x2E140FD2)]
public sealed partial class KingHPPack
{
    public short delayms_;
    public int hp_; // the king's hit points from then on
}
