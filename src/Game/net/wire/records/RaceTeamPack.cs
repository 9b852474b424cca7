namespace Ostrel.Game;

/// <summary>A race team.</summary>
[Record(0x3232D64C)]
public sealed partial class RaceTeamPack
{
    public long teamid_;
    public long creator_; // player id of the creator
    public long creattime_; // time of creation
    public long maxscoretime_; // time the highest score was reached
    public string name_; // team name
    public string badgepath_; // badge image name
    public string slogan_;
    public int areacode_; // race area of this race team
    public int rank_; // place of this race team
    public int score_;
    public int maxscore_; // highest score
    public int wins_;
    public int losts_; // losses
    public int troops_; // troops figure
    public int wood_; // wood figure
    public int kill_; // kills figure
    public int winstreak_; // current winning streak
    public int todayracecount_;
    public string creatorname_; // nickname of the creator
}
