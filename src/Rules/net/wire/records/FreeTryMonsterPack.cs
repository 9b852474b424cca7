namespace Ostrel;

/// <summary>A fighter kind that the player may use for free for a time.</summary>
[Record(0xA362BCE2)]
public sealed partial class FreeTryMonsterPack
{
    public short mid_;
    public int secondleft_;
}
