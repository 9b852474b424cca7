namespace Ostrel;

/// <summary>What the client knows of the board when it synchronises: its own units and resources, and the positions of the others.</summary>
[Record(0x53DDB088)]
public sealed partial class MonsterSyncReqPack
{
    public LinkedList<int> existedmonsterid_;
    public LinkedList<PlayerMonsterPack> myplayermonsters_;
    public LinkedList<WoodMonsterPack> mywoodmonsters_;
    public SyncPack? syncinfo_;
    public LinkedList<PlayerMonsterPosPack> otherplayermonsters_;
}
