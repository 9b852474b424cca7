namespace Ostrel.Game;

/// <summary>One share taken from a red packet, inside RedPackagePack.</summary>
[Record(0x83D64BFD)]
public sealed partial class RedPackageDtlPack
{
    public long playerid_; // player who took it
    public string name_; // that player's name
    public GoodsPack goods_; // what the share held
}
