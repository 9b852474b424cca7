namespace Ostrel.Game;

/// <summary>A red packet of an activity.</summary>
[Record(0xA35FB6D0)]
public sealed partial class RedPackagePack
{
    public long playerid_; // player who gave it
    public string name_; // that player's name
    public int rpleft_; // shares left
    public LinkedList<RedPackageDtlPack> rplist_; // shares taken so far
}
