namespace Ostrel;

/// <summary>One entry of a guild's log.</summary>
[Record(0x125F7413)]
public sealed partial class OstrelLogPack
{
    public string operator_; // name of the member who acted
    // 1 joined after applying, 2 joined on invitation, 3 left, 4 expelled, 5 leadership handed over, 6 made
    // general, 7 made soldier, 8 slogan, 9 badge, 10 joining level, 11 name changed.
    public byte optype_;
    public string operated_; // name of the member acted upon, or the new value
    // Time of the entry in milliseconds since 1970-01-01 UTC; the log screen groups the entries by local
    // month and day and shows local hour and minute.
    public long optime_;
}
