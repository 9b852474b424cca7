namespace Ostrel;

/// <summary>The prize pool of a lottery activity.</summary>
[Record(0xCC491282)]
public sealed partial class PondPack
{
    public int activityid_;
    public long pondleft_; // what is left in the pool; shown as a number
    public LinkedList<PondDtlPack> bonuslist_;
    public LinkedList<GoodsPack> activitygoods_;
    // Id of the ticket item (goods of the prop kind) used for draws; the lottery screen shows how many the
    // player holds.
    public int propid_;
    public int singlediamond_;
    public int maxcount_; // most draws allowed
}
