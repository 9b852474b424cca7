namespace Ostrel;

/// <summary>The round state.</summary>
[Record(0x9C749745)]
public sealed partial class RoundInfoPack
{
    public long opseq_;
    public int curround_;
    public byte step_; // a CommandLayer.RoundStep
    public int roundtimeleft_; // seconds left in the build step; in a fight, as a negative number, how long it has run
    public long roundtime_;
}
