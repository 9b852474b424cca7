namespace Ostrel;

/// <summary>One area of the race.</summary>
[Record(0x967867C2)]
public sealed partial class RaceAreaPack
{
    public int areacode_; // area code; RaceTeamPack.areacode_ refers to it
    public string areaname_;
    public long racercount_;
    public long teamcount_;
    public int maxscore_;
    public int avgscore_;
}
