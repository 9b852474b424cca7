namespace Ostrel.Game;

/// <summary>One seat of the battle table.</summary>
[Record(0xD523A2E0)]
public sealed partial class QVRNPlayerPack
{
    public long playerid_;
    public string name_; // player name
    public byte position_; // seat position
    public string _nodeid; // node id of the player's client
    public LinkedList<string> _gateways;
    public long opseq_; // operation sequence
    public byte buildend_; // build-end mark
    public int gold_;
    public int food_;
    public int foodlimit_;
    public int lumber_;
    public int troops_;
    public int spirit_;
    public int totalincome_;
    public int techefficiency_; // technology efficiency
    public int exploit_; // exploit points
    public int prophesiedcount_; // number of prophecies made
    public byte kingpos_; // side of the seat (KingBattle.KingPos)
    public LinkedList<string> canbuildmonstersnames_; // names of the fighter kinds the seat may build
    public int leakedcount_; // number of leaked units
    public int killmonstercount_; // number of units killed
    public int bonuspercent_; // bonus percentage
    public long _lasttimeforlumber;
    public int _lumberused;
    public byte _connstate; // connection state of the player
    public long _statestartms; // start of that state in milliseconds
    public int _disconnround; // round in which the player disconnected
    public int _totallumber;
    public long _lastheartbeattimems; // time of the last heartbeat in milliseconds
    public byte _prebuildfishnotrcv; // mark: the previous build-finish was not received
    public LinkedList<MonsterCollectPack> _collectedmonsters; // the player's collected fighter kinds
    public int _cardstartno; // first card number
    public int _cardscount;
    public int killmonstergold_; // gold earned by kills
    public SortedDictionary<int, PlayerMonsterPack> playermonsters_; // the seat's units under 32-bit keys, ascending
    public LinkedList<int> existedmonsterid_; // ids of the seat's existing units
    public LinkedList<int> destroyedmonsterid_; // ids of the seat's destroyed units
    public int computermonstercount_; // number of computer units
    public byte clienttype_; // player type (Player.PlayerType: 0 Player, 1 Robot, 2 Invisible)
    public LinkedList<PlayerMonsterPosPack> otherplayermonsters_; // positions of other seats' units
}
