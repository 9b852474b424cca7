namespace Ostrel.Game;

/// <summary>One row of the guild ranking, or the own guild's place in it.</summary>
[Record(0xCE0FB5ED)]
public sealed partial class RankOstrelInfoPack
{
    public int rank_; // place in the ranking
    public long id_; // guild id
    public string name_; // guild name
    public string badgepath_; // badge image name
    public short level_; // guild level
    public int power_; // combat power
    public int persons_; // number of members
    public int personsthr_; // largest number of members
    public string creatorname_; // nickname of the creator
    public string creatorimage_; // avatar image name of the creator
    public string slogan_;
    public short joinlevel_; // player level needed to join
}
