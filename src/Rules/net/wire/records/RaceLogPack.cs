namespace Ostrel;

/// <summary>One entry of a race team's log.</summary>
[Record(0x8B29E531, Registered = false)]
public sealed partial class RaceLogPack
{
    public string operator_; // name of the member who acted
    public byte optype_;
    public string operated_; // name of the member acted upon, or the new value
    // Time of the entry in milliseconds since 1970-01-01 UTC; the log screen groups the entries by local
    // month and day and shows local hour and minute.
    public long optime_;
}
