/*
 * Holds the state of one seat: the player and connection, the build resources, and the units.
 * QVRNTablePack keeps these records in players_ and, separately, in _leavedplayers.
 */
namespace Ostrel;

/// <summary>One seat of the battle table.</summary>
[Record(0xD523A2E0)]
public sealed partial class QVRNPlayerPack
{
    public long playerid_;
    public string name_;
    public byte position_;
    public string _nodeid; // node id of the player's client
    public LinkedList<string> _gateways;
    public long opseq_;
    public byte buildend_;
    public int gold_;
    public int food_;
    public int foodlimit_;
    public int lumber_;
    public int troops_;
    public int spirit_;
    public int totalincome_;
    public int techefficiency_;
    public int exploit_;
    public int prophesiedcount_;
    public byte kingpos_; // a KingBattle.KingPos
    public LinkedList<string> canbuildmonstersnames_;
    public int leakedcount_;
    public int killmonstercount_;
    public int bonuspercent_;
    public long _lasttimeforlumber;
    public int _lumberused;
    public byte _connstate;
    public long _statestartms;
    public int _disconnround;
    public int _totallumber;
    public long _lastheartbeattimems;
    public byte _prebuildfishnotrcv; // mark: the previous build-finish was not received
    public LinkedList<MonsterCollectPack> _collectedmonsters;
    public int _cardstartno;
    public int _cardscount;
    public int killmonstergold_;
    /// <summary>
    /// Enumerates in ascending id order whatever the order of insertion: units added as 7 then 3
    /// come out as 3, 7. Add throws on an id already present, while the indexer replaces the unit.
    /// </summary>
    public SortedDictionary<int, PlayerMonsterPack> playermonsters_; // the seat's units by id
    public LinkedList<int> existedmonsterid_;
    public LinkedList<int> destroyedmonsterid_;
    public int computermonstercount_;
    public byte clienttype_; // a Player.PlayerType
    /// <summary>
    /// Entries carry only an id and a position, so a unit's name and level must come from a
    /// PlayerMonsterPack with the same id.
    /// </summary>
    public LinkedList<PlayerMonsterPosPack> otherplayermonsters_;
}
