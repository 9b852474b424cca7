namespace Ostrel;

/// <summary>One row of the guild ranking, or the own guild's place in it.</summary>
[Record(0xCE0FB5ED)]
public sealed partial class RankOstrelInfoPack
{
    public int rank_;
    public long id_;
    public string name_;
    public string badgepath_;
    public short level_;
    public int power_;
    public int persons_;
    public int personsthr_;
    public string creatorname_;
    public string creatorimage_;
    public string slogan_;
    public short joinlevel_;
}
