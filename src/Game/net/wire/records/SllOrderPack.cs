namespace Ostrel.Game;

/// <summary>A payment order that the server creates before the platform payment.</summary>
[Record(0x6498A6B4)]
public sealed partial class SllOrderPack
{
    public long orderid_; // order id, handed to the platform payment
    public int productid_;
    public long playerid_; // buyer's player id
    // Amount to pay, handed to the platform payment; the shop names the payment after it (two amounts,
    // 16800 and 2800, have names of their own).
    public long amount_;
    public long orderms_; // time the order was made, milliseconds
    public long dealedms_; // time the order was settled, milliseconds
    public string gatewayflag_; // gateway mark of the order
    public long op_; // operation number
    public int frame_;
    // Notification address handed to the platform payment; an order without it is treated as failed.
    public string callbackrui_;
    public string appsecret_; // the payment platform's secret: never logged or stored
    public byte orderstatus_; // state of the order
    public byte platformtype_; // payment platform of the order
    public string transno_; // transaction number
}
