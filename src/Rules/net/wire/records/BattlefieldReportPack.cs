/*
 * Carries the outcome of one battle as plain data: the winning position, one long per honour, and
 * the players.
 */
namespace Ostrel;

/// <summary>The honours of a battle.</summary>
[Record(0x44DBEBA7, Registered = false)]
public sealed partial class BattlefieldReportPack
{
    public byte winkingpos_; // a KingBattle.KingPos
    public long powerfull_;
    public long mvp_;
    public long exploithighest_;
    public long spirit_;
    public long woodhighest_;
    public long killhighest_;
    public long troopshighest_;
    /// <summary>
    /// Read as nested records, these lie one level deeper towards WireReader.MaxDepth.
    /// </summary>
    public LinkedList<QVRNPlayerPack> players_;
}
