namespace Ostrel.Game;

/// <summary>What the client knows of the board when it synchronises: its own units and resources, and the positions of the others.</summary>
[Record(0x53DDB088)]
public sealed partial class MonsterSyncReqPack
{
    public LinkedList<int> existedmonsterid_; // ids of the sender's existing units
    public LinkedList<PlayerMonsterPack> myplayermonsters_; // the sender's units
    public LinkedList<WoodMonsterPack> mywoodmonsters_; // the sender's wood monsters
    public SyncPack syncinfo_; // the sender's resources
    public LinkedList<PlayerMonsterPosPack> otherplayermonsters_; // positions of other seats' units
}
