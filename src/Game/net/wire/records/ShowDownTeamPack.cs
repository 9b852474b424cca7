namespace Ostrel.Game;

/// <summary>A race team's result at the end of a battle.</summary>
[Record(0xCDA0D562)]
public sealed partial class ShowDownTeamPack
{
    public long teamid_;
    public string name_; // team name
    public int score_;
    public int todayracecount_;
    public int winstreak_;
    public byte troops_; // troops mark
    public byte wood_; // wood mark
    public byte kill_; // kill mark
    public int addscore_;
    public int troopscount_;
    public int woodcount_;
    public int killcount_;
}
