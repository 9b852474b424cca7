namespace Ostrel;

/// <summary>The client's king report: the hits on each king since the last report and the units that died at one.</summary>
[Record(0x1D9AF5A4)]
public sealed partial class AttackKingPack
{
    public LinkedList<MonsterAttackPack> attackekings_;
    public LinkedList<MonsterAttackPack> attackwkings_;
    public LinkedList<DeadInfoPack> deadmonsters_; // units that died after reaching a king
    public long sendingtimems_; // by the server's clock, as estimated
}
