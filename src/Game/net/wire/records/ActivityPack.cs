namespace Ostrel.Game;

/// <summary>One activity, with its steps and rewards.</summary>
[Record(0x2104F260)]
public sealed partial class ActivityPack
{
    public int id_; // activity id
    public long starttime_;
    public long endtime_;
    public LinkedList<ActivityDetailPack> detaillist_; // the activity's steps with their rewards
    public byte enabled_; // whether the activity is on
    public string name_;
    public string desc_; // description
    public string detaildesc_; // detailed description
    public long purchasetime_; // time of the player's purchase of the activity
    public byte type_; // kind of activity
    public byte issp_; // whether it is a special-offer activity
    public LinkedList<int> productidlist_; // ids of the products that belong to a special offer
    public int rate_; // rate of the activity
    public int days_;
    public byte purchased_; // whether the player has bought it
    public string timedesc_; // text of the activity's time span, shown unchanged
}
