namespace Ostrel;

/// <summary>One player's result at the end of a round.</summary>
[Record(0x4C65BE8E)]
public sealed partial class PlayerRoundEndPack
{
    public long playerid_;
    public int exploit_;
}
