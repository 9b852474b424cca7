/*
 * Holds one player's figures after a battle; QVRNTablePack gathers these records in _statpacklist,
 * where playerid_ tells whose they are.
 */
namespace Ostrel;

/// <summary>A player's statistics after a battle.</summary>
[Record(0x000BC90B)]
public sealed partial class QVRNStatPack
{
    public long playerid_;
    public int wins_;
    public int losts_;
    public int experience_;
    public short level_;
    public int expthr_;
    public int todaywins_;
    public int todaylosts_;
    public long updateutctime_;
    public int playerdays_;
    /// <summary>
    /// Nullable; test it before reading.
    /// </summary>
    public ExploitPack? exploitinfo_;
    public LinkedList<GoodsPack> goods_;
    public long spiritsoul_;
    public int exptotal_;
    public short addpower_;
}
