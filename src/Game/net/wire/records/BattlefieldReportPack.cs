namespace Ostrel.Game;

/// <summary>The honours of a battle.</summary>
[Record(0x44DBEBA7, Registered = false)]
public sealed partial class BattlefieldReportPack
{
    public byte winkingpos_; // side whose king won (KingBattle.KingPos)
    public long powerfull_; // most powerful
    public long mvp_;
    public long exploithighest_;
    public long spirit_;
    public long woodhighest_; // most wood
    public long killhighest_; // most kills
    public long troopshighest_; // most troops
    public LinkedList<QVRNPlayerPack> players_;
}
