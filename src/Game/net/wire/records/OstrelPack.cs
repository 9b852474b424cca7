namespace Ostrel.Game;

/// <summary>A guild.</summary>
[Record(0x6134B4A0)]
public sealed partial class OstrelPack
{
    public long id_; // guild id
    public long creator_; // player id of the creator
    public string name_; // guild name
    public short level_; // guild level
    public string badgepath_; // badge image name
    public int combatpower_; // combat power of the guild
    public int experience_;
    public int experiencethr_; // experience needed for the next level
    public int persons_; // number of members
    public int personsthr_; // largest number of members
    public string slogan_;
    public int maxgeneralcount_; // largest number of generals
    public int index_;
    public short joinlevel_; // player level needed to join
}
