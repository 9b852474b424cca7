namespace Ostrel;

/// <summary>One activity, with its steps and rewards.</summary>
[Record(0x2104F260)]
public sealed partial class ActivityPack
{
    public int id_;
    public long starttime_;
    public long endtime_;
    public LinkedList<ActivityDetailPack> detaillist_;
    public byte enabled_;
    public string name_;
    public string desc_;
    public string detaildesc_;
    public long purchasetime_; // time of the player's purchase of the activity
    public byte type_;
    public byte issp_;
    public LinkedList<int> productidlist_; // ids of the products that belong to a special offer
    public int rate_;
    public int days_;
    public byte purchased_; // whether the player has bought it
    public string timedesc_; // text of the activity's time span, shown unchanged
}
