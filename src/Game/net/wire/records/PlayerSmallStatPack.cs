namespace Ostrel.Game;

/// <summary>A player's statistics for one game.</summary>
[Record(0xAFD4086D, Registered = false)]
public sealed partial class PlayerSmallStatPack
{
    public short gameid_;
    public long playerid_;
    public int experience_;
    public int experiencethr_; // experience needed for the next level
    public short level_;
    public long chips_;
    public int wins_;
    public int losts_; // losses
    public long biggestwin_;
    public int todaywins_;
    public int todaylosts_; // losses today
    public long todaybiggestwin_;
    public long updateutctime_; // UTC time of the last update
    public ExploitPack exploitinfo_; // exploit levels and rates
}
