#nullable disable
using MemoryPack;
using MessagePack;

// Plain classes with the fields of the battle's records, as the serialisers that we compare with want them.
namespace Ostrel.Bench.Plain;


[MessagePackObject, MemoryPackable]
public partial class QVRNTable
{
    [MessagePack.Key(0)] public short gameid_;
    [MessagePack.Key(1)] public int roomid_;
    [MessagePack.Key(2)] public int tableid_;
    [MessagePack.Key(3)] public LinkedList<QVRNPlayer> players_;
    [MessagePack.Key(4)] public byte _eleakagetotle;
    [MessagePack.Key(5)] public byte _wleakagetotle;
    [MessagePack.Key(6)] public King eking_;
    [MessagePack.Key(7)] public King wking_;
    [MessagePack.Key(8)] public short waitedsec_;
    [MessagePack.Key(9)] public short waitsec_;
    [MessagePack.Key(10)] public byte status_;
    [MessagePack.Key(11)] public LinkedList<short> randoms_;
    [MessagePack.Key(12)] public long handseq_;
    [MessagePack.Key(13)] public LinkedList<QVRNPlayer> _leavedplayers;
    [MessagePack.Key(14)] public long gamestarttime_;
    [MessagePack.Key(15)] public TeamGroup teamgroup_;
    [MessagePack.Key(16)] public LinkedList<ShowDown> _showdownlist;
    [MessagePack.Key(17)] public LinkedList<short> publicethnicidlist_;
    [MessagePack.Key(18)] public byte greengroundarmor_;
    [MessagePack.Key(19)] public long createtimems_;
    [MessagePack.Key(20)] public byte pkwinkingpos_;
    [MessagePack.Key(21)] public LinkedList<QVRNStat> _statpacklist;
    [MessagePack.Key(22)] public int ruleid_;
    [MessagePack.Key(23)] public byte racepredictionlimit_;
}

[MessagePackObject, MemoryPackable]
public partial class MonsterSyncRes
{
    [MessagePack.Key(0)] public LinkedList<int> removedmonsters_;
    [MessagePack.Key(1)] public LinkedList<PlayerMonster> newplayermonsters_;
    [MessagePack.Key(2)] public LinkedList<WoodMonster> newwoodmonsters_;
    [MessagePack.Key(3)] public KingSync kingsynck_;
    [MessagePack.Key(4)] public LinkedList<Sync> syncinfolist_;
    [MessagePack.Key(5)] public LinkedList<long> leavedplayers_;
    [MessagePack.Key(6)] public LinkedList<PlayerMonsterPos> movedmonsters_;
}

[MessagePackObject, MemoryPackable]
public partial class QVRNPlayer
{
    [MessagePack.Key(0)] public long playerid_;
    [MessagePack.Key(1)] public string name_;
    [MessagePack.Key(2)] public byte position_;
    [MessagePack.Key(3)] public string _nodeid;
    [MessagePack.Key(4)] public LinkedList<string> _gateways;
    [MessagePack.Key(5)] public long opseq_;
    [MessagePack.Key(6)] public byte buildend_;
    [MessagePack.Key(7)] public int gold_;
    [MessagePack.Key(8)] public int food_;
    [MessagePack.Key(9)] public int foodlimit_;
    [MessagePack.Key(10)] public int lumber_;
    [MessagePack.Key(11)] public int troops_;
    [MessagePack.Key(12)] public int spirit_;
    [MessagePack.Key(13)] public int totalincome_;
    [MessagePack.Key(14)] public int techefficiency_;
    [MessagePack.Key(15)] public int exploit_;
    [MessagePack.Key(16)] public int prophesiedcount_;
    [MessagePack.Key(17)] public byte kingpos_;
    [MessagePack.Key(18)] public LinkedList<string> canbuildmonstersnames_;
    [MessagePack.Key(19)] public int leakedcount_;
    [MessagePack.Key(20)] public int killmonstercount_;
    [MessagePack.Key(21)] public int bonuspercent_;
    [MessagePack.Key(22)] public long _lasttimeforlumber;
    [MessagePack.Key(23)] public int _lumberused;
    [MessagePack.Key(24)] public byte _connstate;
    [MessagePack.Key(25)] public long _statestartms;
    [MessagePack.Key(26)] public int _disconnround;
    [MessagePack.Key(27)] public int _totallumber;
    [MessagePack.Key(28)] public long _lastheartbeattimems;
    [MessagePack.Key(29)] public byte _prebuildfishnotrcv;
    [MessagePack.Key(30)] public LinkedList<MonsterCollect> _collectedmonsters;
    [MessagePack.Key(31)] public int _cardstartno;
    [MessagePack.Key(32)] public int _cardscount;
    [MessagePack.Key(33)] public int killmonstergold_;
    [MessagePack.Key(34)] public SortedDictionary<int, PlayerMonster> playermonsters_;
    [MessagePack.Key(35)] public LinkedList<int> existedmonsterid_;
    [MessagePack.Key(36)] public LinkedList<int> destroyedmonsterid_;
    [MessagePack.Key(37)] public int computermonstercount_;
    [MessagePack.Key(38)] public byte clienttype_;
    [MessagePack.Key(39)] public LinkedList<PlayerMonsterPos> otherplayermonsters_;
}

[MessagePackObject, MemoryPackable]
public partial class King
{
    [MessagePack.Key(0)] public byte deaded_;
    [MessagePack.Key(1)] public long controler_;
    [MessagePack.Key(2)] public long controlergrab_;
    [MessagePack.Key(3)] public byte hplv_;
    [MessagePack.Key(4)] public byte attacklv_;
    [MessagePack.Key(5)] public byte hprecoverlv_;
    [MessagePack.Key(6)] public int animalnumcount_;
    [MessagePack.Key(7)] public byte kingpos_;
    [MessagePack.Key(8)] public long attackingtargetmonsterid_;
    [MessagePack.Key(9)] public string attackingtargetmonstername_;
    [MessagePack.Key(10)] public RoundInfo round_;
    [MessagePack.Key(11)] public LinkedList<string> skillnames_;
    [MessagePack.Key(12)] public LinkedList<int> skillstartrounds_;
    [MessagePack.Key(13)] public int addgold_;
    [MessagePack.Key(14)] public int hp_;
    [MessagePack.Key(15)] public int mp_;
    [MessagePack.Key(16)] public int hprecoverframe_;
}

[MessagePackObject, MemoryPackable]
public partial class TeamGroup
{
    [MessagePack.Key(0)] public string teamnamewest_;
    [MessagePack.Key(1)] public int power_;
    [MessagePack.Key(2)] public long teamgroupid_;
    [MessagePack.Key(3)] public long jointime_;
    [MessagePack.Key(4)] public LinkedList<PlayerInfo> playerinfolist_;
    [MessagePack.Key(5)] public long creator_;
    [MessagePack.Key(6)] public int opseq_;
    [MessagePack.Key(7)] public LinkedList<short> publicethnicidlist_;
    [MessagePack.Key(8)] public byte[] crypt_;
    [MessagePack.Key(9)] public LinkedList<long> groupone_;
    [MessagePack.Key(10)] public LinkedList<long> grouptwo_;
    [MessagePack.Key(11)] public int ruleid_;
    [MessagePack.Key(12)] public byte modeid_;
    [MessagePack.Key(13)] public long creatortwo_;
    [MessagePack.Key(14)] public byte status_;
    [MessagePack.Key(15)] public byte recordpose_;
    [MessagePack.Key(16)] public byte recordposw_;
    [MessagePack.Key(17)] public byte istrain_;
    [MessagePack.Key(18)] public string teamnameeast_;
    [MessagePack.Key(19)] public long raceteamid_;
}

[MessagePackObject, MemoryPackable]
public partial class ShowDown
{
    [MessagePack.Key(0)] public long playerid_;
    [MessagePack.Key(1)] public byte position_;
    [MessagePack.Key(2)] public string name_;
    [MessagePack.Key(3)] public byte spiritmedal_;
    [MessagePack.Key(4)] public byte powerfullmedal_;
    [MessagePack.Key(5)] public byte woodhighestmedal_;
    [MessagePack.Key(6)] public byte mvpmedal_;
    [MessagePack.Key(7)] public int exploit_;
    [MessagePack.Key(8)] public int lumber_;
    [MessagePack.Key(9)] public int troops_;
    [MessagePack.Key(10)] public int spirit_;
    [MessagePack.Key(11)] public int techefficiency_;
    [MessagePack.Key(12)] public int totalincome_;
    [MessagePack.Key(13)] public byte win_;
    [MessagePack.Key(14)] public byte killmedal_;
    [MessagePack.Key(15)] public short spiritsouladded_;
    [MessagePack.Key(16)] public LinkedList<Goods> goods_;
    [MessagePack.Key(17)] public long spiritsoul_;
    [MessagePack.Key(18)] public short expadded_;
    [MessagePack.Key(19)] public long exp_;
    [MessagePack.Key(20)] public short poweradded_;
    [MessagePack.Key(21)] public long power_;
    [MessagePack.Key(22)] public short level_;
    [MessagePack.Key(23)] public long expthr_;
    [MessagePack.Key(24)] public short expaddedext_;
    [MessagePack.Key(25)] public byte winrate_;
    [MessagePack.Key(26)] public int mvplv_;
    [MessagePack.Key(27)] public int spiritlv_;
    [MessagePack.Key(28)] public int woodlv_;
    [MessagePack.Key(29)] public int killlv_;
    [MessagePack.Key(30)] public int troopslv_;
    [MessagePack.Key(31)] public LinkedList<short> goodatmst_;
}

[MessagePackObject, MemoryPackable]
public partial class QVRNStat
{
    [MessagePack.Key(0)] public long playerid_;
    [MessagePack.Key(1)] public int wins_;
    [MessagePack.Key(2)] public int losts_;
    [MessagePack.Key(3)] public int experience_;
    [MessagePack.Key(4)] public short level_;
    [MessagePack.Key(5)] public int expthr_;
    [MessagePack.Key(6)] public int todaywins_;
    [MessagePack.Key(7)] public int todaylosts_;
    [MessagePack.Key(8)] public long updateutctime_;
    [MessagePack.Key(9)] public int playerdays_;
    [MessagePack.Key(10)] public Exploit exploitinfo_;
    [MessagePack.Key(11)] public LinkedList<Goods> goods_;
    [MessagePack.Key(12)] public long spiritsoul_;
    [MessagePack.Key(13)] public int exptotal_;
    [MessagePack.Key(14)] public short addpower_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerMonster
{
    [MessagePack.Key(0)] public int id_;
    [MessagePack.Key(1)] public string name_;
    [MessagePack.Key(2)] public int xpoint_;
    [MessagePack.Key(3)] public int zpoint_;
    [MessagePack.Key(4)] public byte level_;
    [MessagePack.Key(5)] public HeroEquipment equipment_;
}

[MessagePackObject, MemoryPackable]
public partial class WoodMonster
{
    [MessagePack.Key(0)] public int id_;
    [MessagePack.Key(1)] public string name_;
    [MessagePack.Key(2)] public byte battletowhompos_;
}

[MessagePackObject, MemoryPackable]
public partial class KingSync
{
    [MessagePack.Key(0)] public int ekinghp_;
    [MessagePack.Key(1)] public int ekingmp_;
    [MessagePack.Key(2)] public byte ekinghplv_;
    [MessagePack.Key(3)] public byte ekinghprecoverlv_;
    [MessagePack.Key(4)] public byte ekingattacklv_;
    [MessagePack.Key(5)] public int wkinghp_;
    [MessagePack.Key(6)] public int wkingmp_;
    [MessagePack.Key(7)] public byte wkinghplv_;
    [MessagePack.Key(8)] public byte wkinghprecoverlv_;
    [MessagePack.Key(9)] public byte wkingattacklv_;
    [MessagePack.Key(10)] public LinkedList<KingHP> ekinghparray_;
    [MessagePack.Key(11)] public LinkedList<KingHP> wkinghparray_;
    [MessagePack.Key(12)] public LinkedList<DeadInfo> deadmonsters_;
    [MessagePack.Key(13)] public long serverms_;
    [MessagePack.Key(14)] public int ekingattackingmonsterid_;
    [MessagePack.Key(15)] public string ekingattackingmonstername_;
    [MessagePack.Key(16)] public int wkingattackingmonsterid_;
    [MessagePack.Key(17)] public string wkingattackingmonstername_;
}

[MessagePackObject, MemoryPackable]
public partial class Sync
{
    [MessagePack.Key(0)] public long playerid_;
    [MessagePack.Key(1)] public int gold_;
    [MessagePack.Key(2)] public int food_;
    [MessagePack.Key(3)] public int bonuspercent_;
    [MessagePack.Key(4)] public int foodlimit_;
    [MessagePack.Key(5)] public int killmonstercount_;
    [MessagePack.Key(6)] public int lumber_;
    [MessagePack.Key(7)] public int spirit_;
    [MessagePack.Key(8)] public int techefficiency_;
    [MessagePack.Key(9)] public int totalincome_;
    [MessagePack.Key(10)] public int killmonstergold_;
    [MessagePack.Key(11)] public int troops_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerMonsterPos
{
    [MessagePack.Key(0)] public int id_;
    [MessagePack.Key(1)] public int xpoint_;
    [MessagePack.Key(2)] public int zpoint_;
}

[MessagePackObject, MemoryPackable]
public partial class MonsterCollect
{
    [MessagePack.Key(0)] public string mstname_;
    [MessagePack.Key(1)] public byte mstlv_;
}

[MessagePackObject, MemoryPackable]
public partial class RoundInfo
{
    [MessagePack.Key(0)] public long opseq_;
    [MessagePack.Key(1)] public int curround_;
    [MessagePack.Key(2)] public byte step_;
    [MessagePack.Key(3)] public int roundtimeleft_;
    [MessagePack.Key(4)] public long roundtime_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerInfo
{
    [MessagePack.Key(0)] public long playerid_;
    [MessagePack.Key(1)] public int power_;
    [MessagePack.Key(2)] public long jointime_;
    [MessagePack.Key(3)] public string name_;
    [MessagePack.Key(4)] public byte sex_;
    [MessagePack.Key(5)] public byte position_;
    [MessagePack.Key(6)] public short level_;
    [MessagePack.Key(7)] public string image_;
    [MessagePack.Key(8)] public string gateway_;
    [MessagePack.Key(9)] public int mvplv_;
    [MessagePack.Key(10)] public int exploitlv_;
    [MessagePack.Key(11)] public int spiritlv_;
    [MessagePack.Key(12)] public int woodlv_;
    [MessagePack.Key(13)] public int killlv_;
    [MessagePack.Key(14)] public int troopslv_;
    [MessagePack.Key(15)] public byte winrate_;
    [MessagePack.Key(16)] public byte escaperate_;
    [MessagePack.Key(17)] public short speed_;
    [MessagePack.Key(18)] public int escapecount_;
    [MessagePack.Key(19)] public short viplv_;
    [MessagePack.Key(20)] public byte isostrelgroup_;
    [MessagePack.Key(21)] public byte issecondgroup_;
    [MessagePack.Key(22)] public LinkedList<short> goodatmst_;
    [MessagePack.Key(23)] public byte clienttype_;
    [MessagePack.Key(24)] public byte[] playercrypt_;
    [MessagePack.Key(25)] public long registertime_;
    [MessagePack.Key(26)] public byte language_;
    [MessagePack.Key(27)] public string clientversion_;
    [MessagePack.Key(28)] public string ip_;
    [MessagePack.Key(29)] public byte timezone_;
    [MessagePack.Key(30)] public int logicversion_;
    [MessagePack.Key(31)] public short recordorder_;
    [MessagePack.Key(32)] public int totalcount_;
    [MessagePack.Key(33)] public byte winstreak_;
    [MessagePack.Key(34)] public byte loststreak_;
    [MessagePack.Key(35)] public int power1v1_;
    [MessagePack.Key(36)] public byte mustwin_;
    [MessagePack.Key(37)] public int power2v2_;
    [MessagePack.Key(38)] public int power4v4_;
    [MessagePack.Key(39)] public int wins1v1_;
    [MessagePack.Key(40)] public int wins2v2_;
    [MessagePack.Key(41)] public int wins4v4_;
    [MessagePack.Key(42)] public int losts1v1_;
    [MessagePack.Key(43)] public int losts2v2_;
    [MessagePack.Key(44)] public int losts4v4_;
    [MessagePack.Key(45)] public int teampower2v2_;
    [MessagePack.Key(46)] public int teampower4v4_;
    [MessagePack.Key(47)] public int teamwins2v2_;
    [MessagePack.Key(48)] public int teamwins4v4_;
    [MessagePack.Key(49)] public int teamlosts2v2_;
    [MessagePack.Key(50)] public int teamlosts4v4_;
}

[MessagePackObject, MemoryPackable]
public partial class Goods
{
    [MessagePack.Key(0)] public int id_;
    [MessagePack.Key(1)] public byte type_;
    [MessagePack.Key(2)] public long quantity_;
    [MessagePack.Key(3)] public long addedquantity_;
}

[MessagePackObject, MemoryPackable]
public partial class Exploit
{
    [MessagePack.Key(0)] public int mvplv_;
    [MessagePack.Key(1)] public int exploitlv_;
    [MessagePack.Key(2)] public int spiritlv_;
    [MessagePack.Key(3)] public int woodlv_;
    [MessagePack.Key(4)] public int killlv_;
    [MessagePack.Key(5)] public int troopslv_;
    [MessagePack.Key(6)] public byte winrate_;
    [MessagePack.Key(7)] public byte escaperate_;
    [MessagePack.Key(8)] public short speed_;
    [MessagePack.Key(9)] public int power_;
    [MessagePack.Key(10)] public int escapecount_;
    [MessagePack.Key(11)] public short viplv_;
}

[MessagePackObject, MemoryPackable]
public partial class HeroEquipment
{
    [MessagePack.Key(0)] public long playerid_;
    [MessagePack.Key(1)] public string heroname_;
    [MessagePack.Key(2)] public int helmet_;
    [MessagePack.Key(3)] public int ring_;
    [MessagePack.Key(4)] public int weapon_;
    [MessagePack.Key(5)] public int caliga_;
    [MessagePack.Key(6)] public int armor_;
    [MessagePack.Key(7)] public int belt_;
}

[MessagePackObject, MemoryPackable]
public partial class KingHP
{
    [MessagePack.Key(0)] public short delayms_;
    [MessagePack.Key(1)] public int hp_;
}

[MessagePackObject, MemoryPackable]
public partial class DeadInfo
{
    [MessagePack.Key(0)] public int id_;
    [MessagePack.Key(1)] public short gold_;
    [MessagePack.Key(2)] public byte type_;
    [MessagePack.Key(3)] public long playerid_;
    [MessagePack.Key(4)] public int monsterid_;
    [MessagePack.Key(5)] public byte localdead_;
}
