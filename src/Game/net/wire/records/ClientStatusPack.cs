namespace Ostrel.Game;

/// <summary>The client's status, told to a gateway and at logout.</summary>
[Record(0x259478EE, Registered = false)]
public sealed partial class ClientStatusPack
{
    public string clientid_; // node id of this client
    public long playerid_;
    public short gameid_; // number of the game; always 13
    public byte onlinestatus_; // online status; the client sends 1 in both commands
    public byte language_; // language of the client (40 or 10)
}
