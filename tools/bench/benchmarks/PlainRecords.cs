#nullable disable
using MemoryPack;
using MessagePack;
using KeyAttribute = MessagePack.KeyAttribute;

// Plain classes with the fields of the battle's records, as the serialisers that we compare with want them.
namespace Ostrel.Bench.Plain;

[MessagePackObject, MemoryPackable]
public partial class QVRNTable
{
    [Key(0)] public short gameid_;
    [Key(1)] public int roomid_;
    [Key(2)] public int tableid_;
    [Key(3)] public LinkedList<QVRNPlayer> players_;
    [Key(4)] public byte _eleakagetotle;
    [Key(5)] public byte _wleakagetotle;
    [Key(6)] public King eking_;
    [Key(7)] public King wking_;
    [Key(8)] public short waitedsec_;
    [Key(9)] public short waitsec_;
    [Key(10)] public byte status_;
    [Key(11)] public LinkedList<short> randoms_;
    [Key(12)] public long handseq_;
    [Key(13)] public LinkedList<QVRNPlayer> _leavedplayers;
    [Key(14)] public long gamestarttime_;
    [Key(15)] public TeamGroup teamgroup_;
    [Key(16)] public LinkedList<ShowDown> _showdownlist;
    [Key(17)] public LinkedList<short> publicethnicidlist_;
    [Key(18)] public byte greengroundarmor_;
    [Key(19)] public long createtimems_;
    [Key(20)] public byte pkwinkingpos_;
    [Key(21)] public LinkedList<QVRNStat> _statpacklist;
    [Key(22)] public int ruleid_;
    [Key(23)] public byte racepredictionlimit_;
}

[MessagePackObject, MemoryPackable]
public partial class MonsterSyncRes
{
    [Key(0)] public LinkedList<int> removedmonsters_;
    [Key(1)] public LinkedList<PlayerMonster> newplayermonsters_;
    [Key(2)] public LinkedList<WoodMonster> newwoodmonsters_;
    [Key(3)] public KingSync kingsynck_;
    [Key(4)] public LinkedList<Sync> syncinfolist_;
    [Key(5)] public LinkedList<long> leavedplayers_;
    [Key(6)] public LinkedList<PlayerMonsterPos> movedmonsters_;
}

[MessagePackObject, MemoryPackable]
public partial class QVRNPlayer
{
    [Key(0)] public long playerid_;
    [Key(1)] public string name_;
    [Key(2)] public byte position_;
    [Key(3)] public string _nodeid;
    [Key(4)] public LinkedList<string> _gateways;
    [Key(5)] public long opseq_;
    [Key(6)] public byte buildend_;
    [Key(7)] public int gold_;
    [Key(8)] public int food_;
    [Key(9)] public int foodlimit_;
    [Key(10)] public int lumber_;
    [Key(11)] public int troops_;
    [Key(12)] public int spirit_;
    [Key(13)] public int totalincome_;
    [Key(14)] public int techefficiency_;
    [Key(15)] public int exploit_;
    [Key(16)] public int prophesiedcount_;
    [Key(17)] public byte kingpos_;
    [Key(18)] public LinkedList<string> canbuildmonstersnames_;
    [Key(19)] public int leakedcount_;
    [Key(20)] public int killmonstercount_;
    [Key(21)] public int bonuspercent_;
    [Key(22)] public long _lasttimeforlumber;
    [Key(23)] public int _lumberused;
    [Key(24)] public byte _connstate;
    [Key(25)] public long _statestartms;
    [Key(26)] public int _disconnround;
    [Key(27)] public int _totallumber;
    [Key(28)] public long _lastheartbeattimems;
    [Key(29)] public byte _prebuildfishnotrcv;
    [Key(30)] public LinkedList<MonsterCollect> _collectedmonsters;
    [Key(31)] public int _cardstartno;
    [Key(32)] public int _cardscount;
    [Key(33)] public int killmonstergold_;
    [Key(34)] public SortedDictionary<int, PlayerMonster> playermonsters_;
    [Key(35)] public LinkedList<int> existedmonsterid_;
    [Key(36)] public LinkedList<int> destroyedmonsterid_;
    [Key(37)] public int computermonstercount_;
    [Key(38)] public byte clienttype_;
    [Key(39)] public LinkedList<PlayerMonsterPos> otherplayermonsters_;
}

[MessagePackObject, MemoryPackable]
public partial class King
{
    [Key(0)] public byte deaded_;
    [Key(1)] public long controler_;
    [Key(2)] public long controlergrab_;
    [Key(3)] public byte hplv_;
    [Key(4)] public byte attacklv_;
    [Key(5)] public byte hprecoverlv_;
    [Key(6)] public int animalnumcount_;
    [Key(7)] public byte kingpos_;
    [Key(8)] public long attackingtargetmonsterid_;
    [Key(9)] public string attackingtargetmonstername_;
    [Key(10)] public RoundInfo round_;
    [Key(11)] public LinkedList<string> skillnames_;
    [Key(12)] public LinkedList<int> skillstartrounds_;
    [Key(13)] public int addgold_;
    [Key(14)] public int hp_;
    [Key(15)] public int mp_;
    [Key(16)] public int hprecoverframe_;
}

[MessagePackObject, MemoryPackable]
public partial class TeamGroup
{
    [Key(0)] public string teamnamewest_;
    [Key(1)] public int power_;
    [Key(2)] public long teamgroupid_;
    [Key(3)] public long jointime_;
    [Key(4)] public LinkedList<PlayerInfo> playerinfolist_;
    [Key(5)] public long creator_;
    [Key(6)] public int opseq_;
    [Key(7)] public LinkedList<short> publicethnicidlist_;
    [Key(8)] public byte[] crypt_;
    [Key(9)] public LinkedList<long> groupone_;
    [Key(10)] public LinkedList<long> grouptwo_;
    [Key(11)] public int ruleid_;
    [Key(12)] public byte modeid_;
    [Key(13)] public long creatortwo_;
    [Key(14)] public byte status_;
    [Key(15)] public byte recordpose_;
    [Key(16)] public byte recordposw_;
    [Key(17)] public byte istrain_;
    [Key(18)] public string teamnameeast_;
    [Key(19)] public long raceteamid_;
}

[MessagePackObject, MemoryPackable]
public partial class ShowDown
{
    [Key(0)] public long playerid_;
    [Key(1)] public byte position_;
    [Key(2)] public string name_;
    [Key(3)] public byte spiritmedal_;
    [Key(4)] public byte powerfullmedal_;
    [Key(5)] public byte woodhighestmedal_;
    [Key(6)] public byte mvpmedal_;
    [Key(7)] public int exploit_;
    [Key(8)] public int lumber_;
    [Key(9)] public int troops_;
    [Key(10)] public int spirit_;
    [Key(11)] public int techefficiency_;
    [Key(12)] public int totalincome_;
    [Key(13)] public byte win_;
    [Key(14)] public byte killmedal_;
    [Key(15)] public short spiritsouladded_;
    [Key(16)] public LinkedList<Goods> goods_;
    [Key(17)] public long spiritsoul_;
    [Key(18)] public short expadded_;
    [Key(19)] public long exp_;
    [Key(20)] public short poweradded_;
    [Key(21)] public long power_;
    [Key(22)] public short level_;
    [Key(23)] public long expthr_;
    [Key(24)] public short expaddedext_;
    [Key(25)] public byte winrate_;
    [Key(26)] public int mvplv_;
    [Key(27)] public int spiritlv_;
    [Key(28)] public int woodlv_;
    [Key(29)] public int killlv_;
    [Key(30)] public int troopslv_;
    [Key(31)] public LinkedList<short> goodatmst_;
}

[MessagePackObject, MemoryPackable]
public partial class QVRNStat
{
    [Key(0)] public long playerid_;
    [Key(1)] public int wins_;
    [Key(2)] public int losts_;
    [Key(3)] public int experience_;
    [Key(4)] public short level_;
    [Key(5)] public int expthr_;
    [Key(6)] public int todaywins_;
    [Key(7)] public int todaylosts_;
    [Key(8)] public long updateutctime_;
    [Key(9)] public int playerdays_;
    [Key(10)] public Exploit exploitinfo_;
    [Key(11)] public LinkedList<Goods> goods_;
    [Key(12)] public long spiritsoul_;
    [Key(13)] public int exptotal_;
    [Key(14)] public short addpower_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerMonster
{
    [Key(0)] public int id_;
    [Key(1)] public string name_;
    [Key(2)] public int xpoint_;
    [Key(3)] public int zpoint_;
    [Key(4)] public byte level_;
    [Key(5)] public HeroEquipment equipment_;
}

[MessagePackObject, MemoryPackable]
public partial class WoodMonster
{
    [Key(0)] public int id_;
    [Key(1)] public string name_;
    [Key(2)] public byte battletowhompos_;
}

[MessagePackObject, MemoryPackable]
public partial class KingSync
{
    [Key(0)] public int ekinghp_;
    [Key(1)] public int ekingmp_;
    [Key(2)] public byte ekinghplv_;
    [Key(3)] public byte ekinghprecoverlv_;
    [Key(4)] public byte ekingattacklv_;
    [Key(5)] public int wkinghp_;
    [Key(6)] public int wkingmp_;
    [Key(7)] public byte wkinghplv_;
    [Key(8)] public byte wkinghprecoverlv_;
    [Key(9)] public byte wkingattacklv_;
    [Key(10)] public LinkedList<KingHP> ekinghparray_;
    [Key(11)] public LinkedList<KingHP> wkinghparray_;
    [Key(12)] public LinkedList<DeadInfo> deadmonsters_;
    [Key(13)] public long serverms_;
    [Key(14)] public int ekingattackingmonsterid_;
    [Key(15)] public string ekingattackingmonstername_;
    [Key(16)] public int wkingattackingmonsterid_;
    [Key(17)] public string wkingattackingmonstername_;
}

[MessagePackObject, MemoryPackable]
public partial class Sync
{
    [Key(0)] public long playerid_;
    [Key(1)] public int gold_;
    [Key(2)] public int food_;
    [Key(3)] public int bonuspercent_;
    [Key(4)] public int foodlimit_;
    [Key(5)] public int killmonstercount_;
    [Key(6)] public int lumber_;
    [Key(7)] public int spirit_;
    [Key(8)] public int techefficiency_;
    [Key(9)] public int totalincome_;
    [Key(10)] public int killmonstergold_;
    [Key(11)] public int troops_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerMonsterPos
{
    [Key(0)] public int id_;
    [Key(1)] public int xpoint_;
    [Key(2)] public int zpoint_;
}

[MessagePackObject, MemoryPackable]
public partial class MonsterCollect
{
    [Key(0)] public string mstname_;
    [Key(1)] public byte mstlv_;
}

[MessagePackObject, MemoryPackable]
public partial class RoundInfo
{
    [Key(0)] public long opseq_;
    [Key(1)] public int curround_;
    [Key(2)] public byte step_;
    [Key(3)] public int roundtimeleft_;
    [Key(4)] public long roundtime_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerInfo
{
    [Key(0)] public long playerid_;
    [Key(1)] public int power_;
    [Key(2)] public long jointime_;
    [Key(3)] public string name_;
    [Key(4)] public byte sex_;
    [Key(5)] public byte position_;
    [Key(6)] public short level_;
    [Key(7)] public string image_;
    [Key(8)] public string gateway_;
    [Key(9)] public int mvplv_;
    [Key(10)] public int exploitlv_;
    [Key(11)] public int spiritlv_;
    [Key(12)] public int woodlv_;
    [Key(13)] public int killlv_;
    [Key(14)] public int troopslv_;
    [Key(15)] public byte winrate_;
    [Key(16)] public byte escaperate_;
    [Key(17)] public short speed_;
    [Key(18)] public int escapecount_;
    [Key(19)] public short viplv_;
    [Key(20)] public byte isostrelgroup_;
    [Key(21)] public byte issecondgroup_;
    [Key(22)] public LinkedList<short> goodatmst_;
    [Key(23)] public byte clienttype_;
    [Key(24)] public byte[] playercrypt_;
    [Key(25)] public long registertime_;
    [Key(26)] public byte language_;
    [Key(27)] public string clientversion_;
    [Key(28)] public string ip_;
    [Key(29)] public byte timezone_;
    [Key(30)] public int logicversion_;
    [Key(31)] public short recordorder_;
    [Key(32)] public int totalcount_;
    [Key(33)] public byte winstreak_;
    [Key(34)] public byte loststreak_;
    [Key(35)] public int power1v1_;
    [Key(36)] public byte mustwin_;
    [Key(37)] public int power2v2_;
    [Key(38)] public int power4v4_;
    [Key(39)] public int wins1v1_;
    [Key(40)] public int wins2v2_;
    [Key(41)] public int wins4v4_;
    [Key(42)] public int losts1v1_;
    [Key(43)] public int losts2v2_;
    [Key(44)] public int losts4v4_;
    [Key(45)] public int teampower2v2_;
    [Key(46)] public int teampower4v4_;
    [Key(47)] public int teamwins2v2_;
    [Key(48)] public int teamwins4v4_;
    [Key(49)] public int teamlosts2v2_;
    [Key(50)] public int teamlosts4v4_;
}

[MessagePackObject, MemoryPackable]
public partial class Goods
{
    [Key(0)] public int id_;
    [Key(1)] public byte type_;
    [Key(2)] public long quantity_;
    [Key(3)] public long addedquantity_;
}

[MessagePackObject, MemoryPackable]
public partial class Exploit
{
    [Key(0)] public int mvplv_;
    [Key(1)] public int exploitlv_;
    [Key(2)] public int spiritlv_;
    [Key(3)] public int woodlv_;
    [Key(4)] public int killlv_;
    [Key(5)] public int troopslv_;
    [Key(6)] public byte winrate_;
    [Key(7)] public byte escaperate_;
    [Key(8)] public short speed_;
    [Key(9)] public int power_;
    [Key(10)] public int escapecount_;
    [Key(11)] public short viplv_;
}

[MessagePackObject, MemoryPackable]
public partial class HeroEquipment
{
    [Key(0)] public long playerid_;
    [Key(1)] public string heroname_;
    [Key(2)] public int helmet_;
    [Key(3)] public int ring_;
    [Key(4)] public int weapon_;
    [Key(5)] public int caliga_;
    [Key(6)] public int armor_;
    [Key(7)] public int belt_;
}

[MessagePackObject, MemoryPackable]
public partial class KingHP
{
    [Key(0)] public short delayms_;
    [Key(1)] public int hp_;
}

[MessagePackObject, MemoryPackable]
public partial class DeadInfo
{
    [Key(0)] public int id_;
    [Key(1)] public short gold_;
    [Key(2)] public byte type_;
    [Key(3)] public long playerid_;
    [Key(4)] public int monsterid_;
    [Key(5)] public byte localdead_;
}
