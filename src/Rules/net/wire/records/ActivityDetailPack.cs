namespace Ostrel;

/// <summary>One step of an activity, inside ActivityPack.</summary>
[Record(0xF919EB79)]
public sealed partial class ActivityDetailPack
{
    public byte detailid_;
    public int targetno_;
    public int finishedno_;
    public LinkedList<GoodsPack> sendgoods_;
    public byte cashstatus_; // whether the reward can be or has been collected
    public byte isopenchest_;
    public int rate_;
}
