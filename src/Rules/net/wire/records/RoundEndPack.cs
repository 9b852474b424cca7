namespace Ostrel;

/// <summary>The end of a round.</summary>
[Record(0x7E97287D, Registered = false)]
public sealed partial class RoundEndPack
{
    public int roundid_;
    public int killmonstergold_;
}
