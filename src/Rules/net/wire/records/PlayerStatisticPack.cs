namespace Ostrel;

/// <summary>A shorter statistics record for one game.</summary>
[Record(0x876EF0FA, Registered = false)]
public sealed partial class PlayerStatisticPack
{
    public short gameid_;
    public int wins_;
    public int losts_;
    public long biggestwin_;
    public short level_;
    public int exprience_;
    public int expriencethr_;
}
