namespace Ostrel;

/// <summary>One share taken from a red packet, inside RedPackagePack.</summary>
[Record(0x83D64BFD)]
public sealed partial class RedPackageDtlPack
{
    public long playerid_;
    public string name_;
    public GoodsPack? goods_; // what the share held
}
