namespace Ostrel;

/// <summary>One collected fighter kind.</summary>
[Record(0x53304877)]
public sealed partial class MonsterCollectPack
{
    public string mstname_;
    public byte mstlv_;
}
