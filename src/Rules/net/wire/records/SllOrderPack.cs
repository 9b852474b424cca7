namespace Ostrel;

/// <summary>A payment order that the server creates before the platform payment.</summary>
[Record(0x6498A6B4)]
public sealed partial class SllOrderPack
{
    public long orderid_;
    public int productid_;
    public long playerid_;
    // Amount to pay, handed to the platform payment; the shop names the payment after it (two amounts,
    // 16800 and 2800, have names of their own).
    public long amount_;
    public long orderms_;
    public long dealedms_;
    public string gatewayflag_;
    public long op_;
    public int frame_;
    // Notification address handed to the platform payment; an order without it is treated as failed.
    public string callbackrui_;
    public string appsecret_; // the payment platform's secret: never logged or stored
    public byte orderstatus_;
    public byte platformtype_;
    public string transno_;
}
