namespace Ostrel;

/// <summary>The reward of one range of places of a ranking.</summary>
[Record(0xF01B56DE)]
public sealed partial class RankBonusPack
{
    public int rankfrom_;
    public int rankto_;
    public string title_;
    public LinkedList<GoodsPack> sendgoods_;
}
