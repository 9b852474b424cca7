namespace Ostrel;

/// <summary>The time left of a fighter on trial; the lobby counts it down.</summary>
public class FreeTryMonsterHelper(short mid_, int secondleft_, float intervalOneSecond)
{
    public short mid_ = mid_;
    public int secondleft_ = secondleft_;
    public float intervalOneSecond = intervalOneSecond;
}
