namespace Ostrel;

/// <summary>The server's answer to a synchronisation or the end of a build step: what changed on the board.</summary>
[Record(0x291DE3E8)]
public sealed partial class MonsterSyncResPack
{
    public LinkedList<int> removedmonsters_;
    public LinkedList<PlayerMonsterPack> newplayermonsters_;
    public LinkedList<WoodMonsterPack> newwoodmonsters_;
    public KingSyncPack? kingsynck_;
    public LinkedList<SyncPack> syncinfolist_;
    public LinkedList<long> leavedplayers_;
    public LinkedList<PlayerMonsterPosPack> movedmonsters_;
}
