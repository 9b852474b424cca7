namespace Ostrel;

/// <summary>The client's status, told to a gateway and at logout.</summary>
[Record(0x259478EE, Registered = false)]
public sealed partial class ClientStatusPack
{
    public string clientid_;
    public long playerid_;
    public short gameid_;
    public byte onlinestatus_; // clients always send 1
    public byte language_; // 40 Chinese, 10 English
}
