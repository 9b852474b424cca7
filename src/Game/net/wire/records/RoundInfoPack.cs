namespace Ostrel.Game;

/// <summary>The round state.</summary>
[Record(0x9C749745)]
public sealed partial class RoundInfoPack
{
    public long opseq_; // operation sequence
    public int curround_; // current round number
    public byte step_; // step of the round (CommandLayer.RoundStep)
    public int roundtimeleft_; // seconds left in the step; the round's build time is set from it
    public long roundtime_; // time stamp of the round state in milliseconds
}
