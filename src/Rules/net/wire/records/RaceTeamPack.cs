/*
 * Describes one race team as plain fields: its creator and badge, its area, and its standing in
 * the race.
 */
namespace Ostrel;

/// <summary>A race team.</summary>
[Record(0x3232D64C)]
public sealed partial class RaceTeamPack
{
    public long teamid_;
    public long creator_;
    public long creattime_;
    public long maxscoretime_;
    public string name_;
    public string badgepath_;
    public string slogan_;
    public int areacode_; // race area of this race team
    public int rank_;
    public int score_;
    /// <summary>
    /// The team's own figure; RaceAreaPack has a field of the same name for a whole area.
    /// </summary>
    public int maxscore_;
    public int wins_;
    public int losts_;
    public int troops_;
    public int wood_;
    public int kill_;
    public int winstreak_;
    public int todayracecount_;
    public string creatorname_;
}
