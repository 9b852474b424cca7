namespace Ostrel.Game;

/// <summary>The reward of one range of places of a ranking.</summary>
[Record(0xF01B56DE)]
public sealed partial class RankBonusPack
{
    public int rankfrom_; // first place of the range
    public int rankto_; // last place of the range
    public string title_; // title of the reward
    public LinkedList<GoodsPack> sendgoods_; // goods given
}
