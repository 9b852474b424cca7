namespace Ostrel.Game;

/// <summary>The server's answer to a synchronisation or the end of a build step: what changed on the board.</summary>
[Record(0x291DE3E8)]
public sealed partial class MonsterSyncResPack
{
    public LinkedList<int> removedmonsters_; // ids of units removed
    public LinkedList<PlayerMonsterPack> newplayermonsters_; // units to create
    public LinkedList<WoodMonsterPack> newwoodmonsters_; // wood monsters to create
    public KingSyncPack kingsynck_; // state of both kings
    public LinkedList<SyncPack> syncinfolist_; // every player's resources
    public LinkedList<long> leavedplayers_; // ids of players who left
    public LinkedList<PlayerMonsterPosPack> movedmonsters_; // units moved, with their positions
}
