namespace Ostrel;

/// <summary>The server's state of both kings.</summary>
[Record(0x2695B045)]
public sealed partial class KingSyncPack
{
    public int ekinghp_;
    public int ekingmp_;
    public byte ekinghplv_;
    public byte ekinghprecoverlv_;
    public byte ekingattacklv_;
    public int wkinghp_;
    public int wkingmp_;
    public byte wkinghplv_;
    public byte wkinghprecoverlv_;
    public byte wkingattacklv_;
    public LinkedList<KingHPPack> ekinghparray_;
    public LinkedList<KingHPPack> wkinghparray_;
    public LinkedList<DeadInfoPack> deadmonsters_; // units that died after reaching a king
    public long serverms_;
    public int ekingattackingmonsterid_; // id of the unit that the east king attacks; 0 or less for none
    public string ekingattackingmonstername_;
    public int wkingattackingmonsterid_; // id of the unit that the west king attacks; 0 or less for none
    public string wkingattackingmonstername_;
}
