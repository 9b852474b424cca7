/*
 * Holds one player's figures for one game, with today's wins, losses and biggest win kept apart
 * from the overall ones.
 */
namespace Ostrel;

/// <summary>A player's statistics for one game.</summary>
[Record(0xAFD4086D, Registered = false)]
public sealed partial class PlayerSmallStatPack
{
    public short gameid_;
    public long playerid_;
    public int experience_;
    public int experiencethr_;
    public short level_;
    public long chips_;
    public int wins_;
    public int losts_;
    public long biggestwin_;
    public int todaywins_;
    public int todaylosts_;
    public long todaybiggestwin_;
    public long updateutctime_;
    /// <summary>
    /// Nullable, so test it before reading the exploit details.
    /// </summary>
    public ExploitPack? exploitinfo_;
}
