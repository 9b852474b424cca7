namespace Ostrel;

/// <summary>The round state.</summary>
[Record(0x9C749745)]
public sealed partial class RoundInfoPack
{
    public long opseq_;
    public int curround_;
    public byte step_; // a CommandLayer.RoundStep
    public int roundtimeleft_; // seconds left in the step; the round's build time is set from it
    public long roundtime_;
}
