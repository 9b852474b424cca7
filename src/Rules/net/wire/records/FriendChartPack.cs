namespace Ostrel;

/// <summary>One line of a private chat with a friend, sent by the client and received.</summary>
[Record(0xB87FF5C2)]
public sealed partial class FriendChartPack
{
    public long playerid_; // player id of the friend the conversation is with
    public byte contexttype_; // kind of content: 1 text, 2 voice
    public string context_;
    public byte[] audio_;
    // Send time in milliseconds since 1970-01-01 UTC; the client shows it in local time.
    public long sendtime_;
    public byte receiver_; // 0 for a line the own player sent, non-zero for a line received
    // Non-zero once the line has been read; the client sets it when the line is shown as it arrives.
    public byte read_;
}
