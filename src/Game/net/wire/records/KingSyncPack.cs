namespace Ostrel.Game;

/// <summary>The server's state of both kings.</summary>
[Record(0x2695B045)]
public sealed partial class KingSyncPack
{
    public int ekinghp_; // east king's hit points
    public int ekingmp_; // east king's mana points
    public byte ekinghplv_; // east king's hit-point level
    public byte ekinghprecoverlv_; // east king's hit-point recovery level
    public byte ekingattacklv_; // east king's attack level
    public int wkinghp_; // west king's hit points
    public int wkingmp_; // west king's mana points
    public byte wkinghplv_; // west king's hit-point level
    public byte wkinghprecoverlv_; // west king's hit-point recovery level
    public byte wkingattacklv_; // west king's attack level
    public LinkedList<KingHPPack> ekinghparray_; // timed hit-point values of the east king
    public LinkedList<KingHPPack> wkinghparray_; // timed hit-point values of the west king
    public LinkedList<DeadInfoPack> deadmonsters_; // units that died after reaching a king
    public long serverms_; // server time in milliseconds
    public int ekingattackingmonsterid_; // id of the unit that the east king attacks; 0 or less for none
    public string ekingattackingmonstername_; // name of that unit
    public int wkingattackingmonsterid_; // id of the unit that the west king attacks; 0 or less for none
    public string wkingattackingmonstername_; // name of that unit
}
