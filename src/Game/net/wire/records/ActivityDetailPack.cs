namespace Ostrel.Game;

/// <summary>One step of an activity, inside ActivityPack.</summary>
[Record(0xF919EB79)]
public sealed partial class ActivityDetailPack
{
    public byte detailid_; // step id
    public int targetno_; // count to reach
    public int finishedno_; // count reached
    public LinkedList<GoodsPack> sendgoods_; // rewards of the step
    public byte cashstatus_; // state of the reward (whether it can be or has been collected)
    public byte isopenchest_; // whether the step's chest is open
    public int rate_; // rate of the step
}
