namespace Ostrel;

/// <summary>A race team's result at the end of a battle.</summary>
[Record(0xCDA0D562)]
public sealed partial class ShowDownTeamPack
{
    public long teamid_;
    public string name_;
    public int score_;
    public int todayracecount_;
    public int winstreak_;
    public byte troops_;
    public byte wood_;
    public byte kill_;
    public int addscore_;
    public int troopscount_;
    public int woodcount_;
    public int killcount_;
}
