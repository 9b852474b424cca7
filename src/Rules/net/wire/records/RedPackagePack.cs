namespace Ostrel;

/// <summary>A red packet of an activity.</summary>
[Record(0xA35FB6D0)]
public sealed partial class RedPackagePack
{
    public long playerid_;
    public string name_;
    public int rpleft_;
    public LinkedList<RedPackageDtlPack> rplist_; // shares taken so far
}
