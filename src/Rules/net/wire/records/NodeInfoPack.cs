namespace Ostrel;

/// <summary>One server node of a gateway or compute-server list.</summary>
[Record(0xA0E433C7)]
public sealed partial class NodeInfoPack
{
    public string nodeid_; // node id of the server, as frames address it
    // Configured IPv4 address as a 32-bit number; when it is not zero the client uses it instead of ip_.
    public int configip_;
    // IPv4 address as a 32-bit number; a node whose two addresses are both zero is skipped.
    public int ip_;
    public int port_; // TCP port; the client takes 80 when it is zero
    public short version_;
    public string carrier_;
    public string domain_;
    public int configipin_; // configured inner IPv4 address as a 32-bit number
    public int udpport_;
}
