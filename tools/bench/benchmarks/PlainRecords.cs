/*
 * Holds data only, in two trees of records: QVRNTable and MonsterSyncRes are the roots, and every
 * other class hangs below one or both of them. MessagePack places a field by its key, MemoryPack
 * by the order of declaration. The keys count up from 0 in that same order, so both write the
 * fields in one sequence, and an edit has to keep the two in step. Without nullable checks the
 * compiler does not warn where a text, list or record is left null.
 */
#nullable disable
using MemoryPack;
using MessagePack;

// Plain classes with the fields of the battle's records, as the serialisers that we compare with want them.
namespace Ostrel.Bench.Plain;

[MessagePackObject, MemoryPackable]
public partial class QVRNTable
{
    /// <summary>
    /// Keys 0 to 23. A new field goes to the end with key 24; moving a line would change
    /// MemoryPack's layout but not MessagePack's.
    /// </summary>
    [global::MessagePack.Key(0)] public short gameid_;
    [global::MessagePack.Key(1)] public int roomid_;
    [global::MessagePack.Key(2)] public int tableid_;
    /// <summary>
    /// Written as a count and then the players in list order, each with all of its 40 fields, so
    /// the length of this list weighs heavily on the size.
    /// </summary>
    [global::MessagePack.Key(3)] public LinkedList<QVRNPlayer> players_;
    /// <summary>
    /// The leading underscore changes nothing: the field is public and has a key, so it is written
    /// like the others.
    /// </summary>
    [global::MessagePack.Key(4)] public byte _eleakagetotle;
    [global::MessagePack.Key(5)] public byte _wleakagetotle;
    /// <summary>
    /// Both kings use the same class and each carries a RoundInfo of its own, so round data can be
    /// in the table twice.
    /// </summary>
    [global::MessagePack.Key(6)] public King eking_;
    [global::MessagePack.Key(7)] public King wking_;
    [global::MessagePack.Key(8)] public short waitedsec_;
    [global::MessagePack.Key(9)] public short waitsec_;
    [global::MessagePack.Key(10)] public byte status_;
    /// <summary>
    /// Each number takes two bytes in MemoryPack and one to three in MessagePack, depending on its
    /// value.
    /// </summary>
    [global::MessagePack.Key(11)] public LinkedList<short> randoms_;
    /// <summary>
    /// MemoryPack writes eight bytes for a long whatever it holds, MessagePack only as many as the
    /// value needs: a 5 takes one byte. Test values therefore influence the comparison of sizes.
    /// </summary>
    [global::MessagePack.Key(12)] public long handseq_;
    /// <summary>
    /// References are not tracked, so a player who is both here and in players_ is written twice
    /// and read back as two objects.
    /// </summary>
    [global::MessagePack.Key(13)] public LinkedList<QVRNPlayer> _leavedplayers;
    [global::MessagePack.Key(14)] public long gamestarttime_;
    /// <summary>
    /// TeamGroup has its own ruleid_ and publicethnicidlist_. Nothing in these classes keeps them
    /// equal to the table's.
    /// </summary>
    [global::MessagePack.Key(15)] public TeamGroup teamgroup_;
    [global::MessagePack.Key(16)] public LinkedList<ShowDown> _showdownlist;
    [global::MessagePack.Key(17)] public LinkedList<short> publicethnicidlist_;
    [global::MessagePack.Key(18)] public byte greengroundarmor_;
    [global::MessagePack.Key(19)] public long createtimems_;
    [global::MessagePack.Key(20)] public byte pkwinkingpos_;
    [global::MessagePack.Key(21)] public LinkedList<QVRNStat> _statpacklist;
    [global::MessagePack.Key(22)] public int ruleid_;
    [global::MessagePack.Key(23)] public byte racepredictionlimit_;
}

[MessagePackObject, MemoryPackable]
public partial class MonsterSyncRes
{
    /// <summary>
    /// Keys 0 to 6: six lists and one single record. The elements are int, as id_ is in the monster
    /// records.
    /// </summary>
    [global::MessagePack.Key(0)] public LinkedList<int> removedmonsters_;
    /// <summary>
    /// A new monster comes with name, level and equipment, while movedmonsters_ carries only an id
    /// and a point for each.
    /// </summary>
    [global::MessagePack.Key(1)] public LinkedList<PlayerMonster> newplayermonsters_;
    [global::MessagePack.Key(2)] public LinkedList<WoodMonster> newwoodmonsters_;
    /// <summary>
    /// A single record and not a list; when null it shrinks to a one-byte mark in both formats.
    /// </summary>
    [global::MessagePack.Key(3)] public KingSync kingsynck_;
    [global::MessagePack.Key(4)] public LinkedList<Sync> syncinfolist_;
    /// <summary>
    /// The elements are long, as playerid_ is throughout these records.
    /// </summary>
    [global::MessagePack.Key(5)] public LinkedList<long> leavedplayers_;
    [global::MessagePack.Key(6)] public LinkedList<PlayerMonsterPos> movedmonsters_;
}

[MessagePackObject, MemoryPackable]
public partial class QVRNPlayer
{
    /// <summary>
    /// Keys 0 to 39. Above 15 fields MessagePack needs three bytes instead of one for the record's
    /// heading; MemoryPack stays at one.
    /// </summary>
    [global::MessagePack.Key(0)] public long playerid_;
    [global::MessagePack.Key(1)] public string name_;
    [global::MessagePack.Key(2)] public byte position_;
    [global::MessagePack.Key(3)] public string _nodeid;
    /// <summary>
    /// Null and an empty list are different things in both formats, and the texts inside may be
    /// null as well.
    /// </summary>
    [global::MessagePack.Key(4)] public LinkedList<string> _gateways;
    [global::MessagePack.Key(5)] public long opseq_;
    [global::MessagePack.Key(6)] public byte buildend_;
    [global::MessagePack.Key(7)] public int gold_;
    [global::MessagePack.Key(8)] public int food_;
    [global::MessagePack.Key(9)] public int foodlimit_;
    [global::MessagePack.Key(10)] public int lumber_;
    [global::MessagePack.Key(11)] public int troops_;
    [global::MessagePack.Key(12)] public int spirit_;
    [global::MessagePack.Key(13)] public int totalincome_;
    [global::MessagePack.Key(14)] public int techefficiency_;
    [global::MessagePack.Key(15)] public int exploit_;
    [global::MessagePack.Key(16)] public int prophesiedcount_;
    [global::MessagePack.Key(17)] public byte kingpos_;
    [global::MessagePack.Key(18)] public LinkedList<string> canbuildmonstersnames_;
    [global::MessagePack.Key(19)] public int leakedcount_;
    [global::MessagePack.Key(20)] public int killmonstercount_;
    [global::MessagePack.Key(21)] public int bonuspercent_;
    [global::MessagePack.Key(22)] public long _lasttimeforlumber;
    [global::MessagePack.Key(23)] public int _lumberused;
    [global::MessagePack.Key(24)] public byte _connstate;
    [global::MessagePack.Key(25)] public long _statestartms;
    [global::MessagePack.Key(26)] public int _disconnround;
    [global::MessagePack.Key(27)] public int _totallumber;
    [global::MessagePack.Key(28)] public long _lastheartbeattimems;
    [global::MessagePack.Key(29)] public byte _prebuildfishnotrcv;
    /// <summary>
    /// Each element brings a text, so its size depends on the name and not just on the count.
    /// </summary>
    [global::MessagePack.Key(30)] public LinkedList<MonsterCollect> _collectedmonsters;
    [global::MessagePack.Key(31)] public int _cardstartno;
    [global::MessagePack.Key(32)] public int _cardscount;
    [global::MessagePack.Key(33)] public int killmonstergold_;
    /// <summary>
    /// Enumerated by rising key, so the bytes do not depend on the order in which monsters were
    /// added. The key is written beside the value, and nothing here ties it to the value's id_.
    /// </summary>
    [global::MessagePack.Key(34)] public SortedDictionary<int, PlayerMonster> playermonsters_;
    [global::MessagePack.Key(35)] public LinkedList<int> existedmonsterid_;
    [global::MessagePack.Key(36)] public LinkedList<int> destroyedmonsterid_;
    [global::MessagePack.Key(37)] public int computermonstercount_;
    [global::MessagePack.Key(38)] public byte clienttype_;
    /// <summary>
    /// The same small class as in movedmonsters_ of MonsterSyncRes, so a change to it alters both
    /// trees.
    /// </summary>
    [global::MessagePack.Key(39)] public LinkedList<PlayerMonsterPos> otherplayermonsters_;
}

[MessagePackObject, MemoryPackable]
public partial class King
{
    /// <summary>
    /// Keys 0 to 16. The record appears up to twice in a table, so a field added here counts double
    /// there.
    /// </summary>
    [global::MessagePack.Key(0)] public byte deaded_;
    [global::MessagePack.Key(1)] public long controler_;
    [global::MessagePack.Key(2)] public long controlergrab_;
    [global::MessagePack.Key(3)] public byte hplv_;
    [global::MessagePack.Key(4)] public byte attacklv_;
    [global::MessagePack.Key(5)] public byte hprecoverlv_;
    [global::MessagePack.Key(6)] public int animalnumcount_;
    [global::MessagePack.Key(7)] public byte kingpos_;
    /// <summary>
    /// A long here, while KingSync holds its attacking monster ids as int; copying from here to
    /// there needs a cast.
    /// </summary>
    [global::MessagePack.Key(8)] public long attackingtargetmonsterid_;
    [global::MessagePack.Key(9)] public string attackingtargetmonstername_;
    /// <summary>
    /// May be null, in which case only a mark is written for the round.
    /// </summary>
    [global::MessagePack.Key(10)] public RoundInfo round_;
    /// <summary>
    /// Separate from skillstartrounds_. Code that pairs the two by position has to keep them
    /// equally long itself.
    /// </summary>
    [global::MessagePack.Key(11)] public LinkedList<string> skillnames_;
    [global::MessagePack.Key(12)] public LinkedList<int> skillstartrounds_;
    [global::MessagePack.Key(13)] public int addgold_;
    [global::MessagePack.Key(14)] public int hp_;
    [global::MessagePack.Key(15)] public int mp_;
    [global::MessagePack.Key(16)] public int hprecoverframe_;
}

[MessagePackObject, MemoryPackable]
public partial class TeamGroup
{
    /// <summary>
    /// The other team's name is at key 18. The keys follow the order of the lines and not the
    /// meaning, so related fields can be far apart.
    /// </summary>
    [global::MessagePack.Key(0)] public string teamnamewest_;
    [global::MessagePack.Key(1)] public int power_;
    [global::MessagePack.Key(2)] public long teamgroupid_;
    [global::MessagePack.Key(3)] public long jointime_;
    /// <summary>
    /// The widest record of all, with 51 fields for each player.
    /// </summary>
    [global::MessagePack.Key(4)] public LinkedList<PlayerInfo> playerinfolist_;
    [global::MessagePack.Key(5)] public long creator_;
    [global::MessagePack.Key(6)] public int opseq_;
    [global::MessagePack.Key(7)] public LinkedList<short> publicethnicidlist_;
    /// <summary>
    /// An array of bytes is written as a length and one block, without a step per element as in the
    /// lists around it.
    /// </summary>
    [global::MessagePack.Key(8)] public byte[] crypt_;
    /// <summary>
    /// The ids alone, as long; the details of a player are in playerinfolist_.
    /// </summary>
    [global::MessagePack.Key(9)] public LinkedList<long> groupone_;
    [global::MessagePack.Key(10)] public LinkedList<long> grouptwo_;
    [global::MessagePack.Key(11)] public int ruleid_;
    [global::MessagePack.Key(12)] public byte modeid_;
    [global::MessagePack.Key(13)] public long creatortwo_;
    [global::MessagePack.Key(14)] public byte status_;
    [global::MessagePack.Key(15)] public byte recordpose_;
    [global::MessagePack.Key(16)] public byte recordposw_;
    [global::MessagePack.Key(17)] public byte istrain_;
    [global::MessagePack.Key(18)] public string teamnameeast_;
    [global::MessagePack.Key(19)] public long raceteamid_;
}

[MessagePackObject, MemoryPackable]
public partial class ShowDown
{
    /// <summary>
    /// Keys 0 to 31, one record per entry of the table's _showdownlist.
    /// </summary>
    [global::MessagePack.Key(0)] public long playerid_;
    [global::MessagePack.Key(1)] public byte position_;
    [global::MessagePack.Key(2)] public string name_;
    [global::MessagePack.Key(3)] public byte spiritmedal_;
    [global::MessagePack.Key(4)] public byte powerfullmedal_;
    [global::MessagePack.Key(5)] public byte woodhighestmedal_;
    [global::MessagePack.Key(6)] public byte mvpmedal_;
    [global::MessagePack.Key(7)] public int exploit_;
    [global::MessagePack.Key(8)] public int lumber_;
    [global::MessagePack.Key(9)] public int troops_;
    [global::MessagePack.Key(10)] public int spirit_;
    [global::MessagePack.Key(11)] public int techefficiency_;
    [global::MessagePack.Key(12)] public int totalincome_;
    [global::MessagePack.Key(13)] public byte win_;
    [global::MessagePack.Key(14)] public byte killmedal_;
    /// <summary>
    /// A short, so at most 32767, whereas the total in spiritsoul_ is a long. The same holds for
    /// expadded_ with exp_ and poweradded_ with power_.
    /// </summary>
    [global::MessagePack.Key(15)] public short spiritsouladded_;
    /// <summary>
    /// Uses the same Goods class as QVRNStat, so both lists change with it.
    /// </summary>
    [global::MessagePack.Key(16)] public LinkedList<Goods> goods_;
    [global::MessagePack.Key(17)] public long spiritsoul_;
    [global::MessagePack.Key(18)] public short expadded_;
    [global::MessagePack.Key(19)] public long exp_;
    [global::MessagePack.Key(20)] public short poweradded_;
    [global::MessagePack.Key(21)] public long power_;
    [global::MessagePack.Key(22)] public short level_;
    /// <summary>
    /// A long here but an int in QVRNStat, so a value copied from here to there needs a cast.
    /// </summary>
    [global::MessagePack.Key(23)] public long expthr_;
    [global::MessagePack.Key(24)] public short expaddedext_;
    [global::MessagePack.Key(25)] public byte winrate_;
    [global::MessagePack.Key(26)] public int mvplv_;
    [global::MessagePack.Key(27)] public int spiritlv_;
    [global::MessagePack.Key(28)] public int woodlv_;
    [global::MessagePack.Key(29)] public int killlv_;
    [global::MessagePack.Key(30)] public int troopslv_;
    [global::MessagePack.Key(31)] public LinkedList<short> goodatmst_;
}

[MessagePackObject, MemoryPackable]
public partial class QVRNStat
{
    /// <summary>
    /// Keys 0 to 14, which is just within the 15 fields that MessagePack can announce in a single
    /// byte.
    /// </summary>
    [global::MessagePack.Key(0)] public long playerid_;
    [global::MessagePack.Key(1)] public int wins_;
    [global::MessagePack.Key(2)] public int losts_;
    [global::MessagePack.Key(3)] public int experience_;
    [global::MessagePack.Key(4)] public short level_;
    /// <summary>
    /// Four bytes in MemoryPack, against eight for the field of the same name in ShowDown.
    /// </summary>
    [global::MessagePack.Key(5)] public int expthr_;
    [global::MessagePack.Key(6)] public int todaywins_;
    [global::MessagePack.Key(7)] public int todaylosts_;
    [global::MessagePack.Key(8)] public long updateutctime_;
    [global::MessagePack.Key(9)] public int playerdays_;
    /// <summary>
    /// A nested record of its own, although PlayerInfo holds nearly the same values as direct
    /// fields.
    /// </summary>
    [global::MessagePack.Key(10)] public Exploit exploitinfo_;
    [global::MessagePack.Key(11)] public LinkedList<Goods> goods_;
    [global::MessagePack.Key(12)] public long spiritsoul_;
    [global::MessagePack.Key(13)] public int exptotal_;
    [global::MessagePack.Key(14)] public short addpower_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerMonster
{
    /// <summary>
    /// Used in both trees: as a value in a player's playermonsters_ and in the list of new
    /// monsters. A field added here enlarges both.
    /// </summary>
    [global::MessagePack.Key(0)] public int id_;
    [global::MessagePack.Key(1)] public string name_;
    /// <summary>
    /// Whole numbers, as in PlayerMonsterPos, so a point can be copied between the two without
    /// rounding.
    /// </summary>
    [global::MessagePack.Key(2)] public int xpoint_;
    [global::MessagePack.Key(3)] public int zpoint_;
    [global::MessagePack.Key(4)] public byte level_;
    /// <summary>
    /// Adds eight more fields when set, and a single mark when null.
    /// </summary>
    [global::MessagePack.Key(5)] public HeroEquipment equipment_;
}

[MessagePackObject, MemoryPackable]
public partial class WoodMonster
{
    /// <summary>
    /// Holds no point, level or equipment, unlike PlayerMonster, so the two classes cannot stand in
    /// for each other.
    /// </summary>
    [global::MessagePack.Key(0)] public int id_;
    [global::MessagePack.Key(1)] public string name_;
    [global::MessagePack.Key(2)] public byte battletowhompos_;
}

[MessagePackObject, MemoryPackable]
public partial class KingSync
{
    /// <summary>
    /// Both kings lie flat in one record: keys 0 to 4 for the first, 5 to 9 for the second, in the
    /// same order. A value added for one king needs its partner.
    /// </summary>
    [global::MessagePack.Key(0)] public int ekinghp_;
    [global::MessagePack.Key(1)] public int ekingmp_;
    [global::MessagePack.Key(2)] public byte ekinghplv_;
    [global::MessagePack.Key(3)] public byte ekinghprecoverlv_;
    [global::MessagePack.Key(4)] public byte ekingattacklv_;
    [global::MessagePack.Key(5)] public int wkinghp_;
    [global::MessagePack.Key(6)] public int wkingmp_;
    [global::MessagePack.Key(7)] public byte wkinghplv_;
    [global::MessagePack.Key(8)] public byte wkinghprecoverlv_;
    [global::MessagePack.Key(9)] public byte wkingattacklv_;
    /// <summary>
    /// One list per king, each element with a delay and a value; keep this one and wkinghparray_
    /// apart when filling them.
    /// </summary>
    [global::MessagePack.Key(10)] public LinkedList<KingHP> ekinghparray_;
    [global::MessagePack.Key(11)] public LinkedList<KingHP> wkinghparray_;
    /// <summary>
    /// One list for all, not split by king as the two before it are.
    /// </summary>
    [global::MessagePack.Key(12)] public LinkedList<DeadInfo> deadmonsters_;
    [global::MessagePack.Key(13)] public long serverms_;
    /// <summary>
    /// This id and the name after it are separate fields, and nothing here makes them agree.
    /// </summary>
    [global::MessagePack.Key(14)] public int ekingattackingmonsterid_;
    [global::MessagePack.Key(15)] public string ekingattackingmonstername_;
    [global::MessagePack.Key(16)] public int wkingattackingmonsterid_;
    [global::MessagePack.Key(17)] public string wkingattackingmonstername_;
}

[MessagePackObject, MemoryPackable]
public partial class Sync
{
    /// <summary>
    /// One long and eleven ints without lists or texts. MemoryPack always takes 53 bytes: one for
    /// the heading, 8 and 44. MessagePack takes 13 to 65, depending on the values.
    /// </summary>
    [global::MessagePack.Key(0)] public long playerid_;
    [global::MessagePack.Key(1)] public int gold_;
    [global::MessagePack.Key(2)] public int food_;
    [global::MessagePack.Key(3)] public int bonuspercent_;
    [global::MessagePack.Key(4)] public int foodlimit_;
    [global::MessagePack.Key(5)] public int killmonstercount_;
    [global::MessagePack.Key(6)] public int lumber_;
    [global::MessagePack.Key(7)] public int spirit_;
    [global::MessagePack.Key(8)] public int techefficiency_;
    [global::MessagePack.Key(9)] public int totalincome_;
    [global::MessagePack.Key(10)] public int killmonstergold_;
    [global::MessagePack.Key(11)] public int troops_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerMonsterPos
{
    /// <summary>
    /// MemoryPack always needs 13 bytes. MessagePack needs 4 to 16; a coordinate such as 48500
    /// takes three of them.
    /// </summary>
    [global::MessagePack.Key(0)] public int id_;
    [global::MessagePack.Key(1)] public int xpoint_;
    [global::MessagePack.Key(2)] public int zpoint_;
}

[MessagePackObject, MemoryPackable]
public partial class MonsterCollect
{
    /// <summary>
    /// The name makes up most of the record, as the level is a single byte.
    /// </summary>
    [global::MessagePack.Key(0)] public string mstname_;
    [global::MessagePack.Key(1)] public byte mstlv_;
}

[MessagePackObject, MemoryPackable]
public partial class RoundInfo
{
    /// <summary>
    /// Fixed at 26 bytes in MemoryPack, and between 6 and 31 in MessagePack.
    /// </summary>
    [global::MessagePack.Key(0)] public long opseq_;
    [global::MessagePack.Key(1)] public int curround_;
    [global::MessagePack.Key(2)] public byte step_;
    /// <summary>
    /// An int, while roundtime_ is a long; the similar names do not mean the same width.
    /// </summary>
    [global::MessagePack.Key(3)] public int roundtimeleft_;
    [global::MessagePack.Key(4)] public long roundtime_;
}

[MessagePackObject, MemoryPackable]
public partial class PlayerInfo
{
    /// <summary>
    /// Keys 0 to 50, the largest record here. It is written once per player of the team group.
    /// </summary>
    [global::MessagePack.Key(0)] public long playerid_;
    [global::MessagePack.Key(1)] public int power_;
    [global::MessagePack.Key(2)] public long jointime_;
    [global::MessagePack.Key(3)] public string name_;
    [global::MessagePack.Key(4)] public byte sex_;
    [global::MessagePack.Key(5)] public byte position_;
    [global::MessagePack.Key(6)] public short level_;
    [global::MessagePack.Key(7)] public string image_;
    [global::MessagePack.Key(8)] public string gateway_;
    /// <summary>
    /// From here to viplv_ the names and types are those of Exploit, except that power_ stands at
    /// key 1. The classes are not linked, so a change to one does not reach the other.
    /// </summary>
    [global::MessagePack.Key(9)] public int mvplv_;
    [global::MessagePack.Key(10)] public int exploitlv_;
    [global::MessagePack.Key(11)] public int spiritlv_;
    [global::MessagePack.Key(12)] public int woodlv_;
    [global::MessagePack.Key(13)] public int killlv_;
    [global::MessagePack.Key(14)] public int troopslv_;
    [global::MessagePack.Key(15)] public byte winrate_;
    [global::MessagePack.Key(16)] public byte escaperate_;
    [global::MessagePack.Key(17)] public short speed_;
    [global::MessagePack.Key(18)] public int escapecount_;
    [global::MessagePack.Key(19)] public short viplv_;
    [global::MessagePack.Key(20)] public byte isostrelgroup_;
    [global::MessagePack.Key(21)] public byte issecondgroup_;
    [global::MessagePack.Key(22)] public LinkedList<short> goodatmst_;
    [global::MessagePack.Key(23)] public byte clienttype_;
    /// <summary>
    /// Null and an array of length zero are written differently, so test data should choose one on
    /// purpose.
    /// </summary>
    [global::MessagePack.Key(24)] public byte[] playercrypt_;
    [global::MessagePack.Key(25)] public long registertime_;
    [global::MessagePack.Key(26)] public byte language_;
    [global::MessagePack.Key(27)] public string clientversion_;
    /// <summary>
    /// Held as text, so its size follows the number of characters.
    /// </summary>
    [global::MessagePack.Key(28)] public string ip_;
    [global::MessagePack.Key(29)] public byte timezone_;
    [global::MessagePack.Key(30)] public int logicversion_;
    [global::MessagePack.Key(31)] public short recordorder_;
    [global::MessagePack.Key(32)] public int totalcount_;
    [global::MessagePack.Key(33)] public byte winstreak_;
    [global::MessagePack.Key(34)] public byte loststreak_;
    /// <summary>
    /// From here on each kind of match has fields of its own instead of a list, so they are written
    /// even for a player who has none of those matches.
    /// </summary>
    [global::MessagePack.Key(35)] public int power1v1_;
    [global::MessagePack.Key(36)] public byte mustwin_;
    [global::MessagePack.Key(37)] public int power2v2_;
    [global::MessagePack.Key(38)] public int power4v4_;
    [global::MessagePack.Key(39)] public int wins1v1_;
    [global::MessagePack.Key(40)] public int wins2v2_;
    [global::MessagePack.Key(41)] public int wins4v4_;
    [global::MessagePack.Key(42)] public int losts1v1_;
    [global::MessagePack.Key(43)] public int losts2v2_;
    [global::MessagePack.Key(44)] public int losts4v4_;
    /// <summary>
    /// The team values exist for 2v2 and 4v4 only; there is no 1v1 partner to fill.
    /// </summary>
    [global::MessagePack.Key(45)] public int teampower2v2_;
    [global::MessagePack.Key(46)] public int teampower4v4_;
    [global::MessagePack.Key(47)] public int teamwins2v2_;
    [global::MessagePack.Key(48)] public int teamwins4v4_;
    [global::MessagePack.Key(49)] public int teamlosts2v2_;
    [global::MessagePack.Key(50)] public int teamlosts4v4_;
}

[MessagePackObject, MemoryPackable]
public partial class Goods
{
    /// <summary>
    /// Fixed at 22 bytes in MemoryPack, and 5 to 26 in MessagePack, where the two longs make most
    /// of the difference.
    /// </summary>
    [global::MessagePack.Key(0)] public int id_;
    [global::MessagePack.Key(1)] public byte type_;
    [global::MessagePack.Key(2)] public long quantity_;
    [global::MessagePack.Key(3)] public long addedquantity_;
}

[MessagePackObject, MemoryPackable]
public partial class Exploit
{
    /// <summary>
    /// Twelve numbers and nothing that can be null: 39 bytes in MemoryPack, 13 to 51 in
    /// MessagePack.
    /// </summary>
    [global::MessagePack.Key(0)] public int mvplv_;
    [global::MessagePack.Key(1)] public int exploitlv_;
    [global::MessagePack.Key(2)] public int spiritlv_;
    [global::MessagePack.Key(3)] public int woodlv_;
    [global::MessagePack.Key(4)] public int killlv_;
    [global::MessagePack.Key(5)] public int troopslv_;
    [global::MessagePack.Key(6)] public byte winrate_;
    [global::MessagePack.Key(7)] public byte escaperate_;
    [global::MessagePack.Key(8)] public short speed_;
    [global::MessagePack.Key(9)] public int power_;
    [global::MessagePack.Key(10)] public int escapecount_;
    [global::MessagePack.Key(11)] public short viplv_;
}

[MessagePackObject, MemoryPackable]
public partial class HeroEquipment
{
    /// <summary>
    /// Repeated in each record, so equipment names its player without the monster around it.
    /// </summary>
    [global::MessagePack.Key(0)] public long playerid_;
    [global::MessagePack.Key(1)] public string heroname_;
    /// <summary>
    /// One field per piece and not a list, so a piece that is 0 is still written: four bytes in
    /// MemoryPack, one in MessagePack.
    /// </summary>
    [global::MessagePack.Key(2)] public int helmet_;
    [global::MessagePack.Key(3)] public int ring_;
    [global::MessagePack.Key(4)] public int weapon_;
    [global::MessagePack.Key(5)] public int caliga_;
    [global::MessagePack.Key(6)] public int armor_;
    [global::MessagePack.Key(7)] public int belt_;
}

[MessagePackObject, MemoryPackable]
public partial class KingHP
{
    /// <summary>
    /// At most 32767, as it is a short. The record takes 7 bytes in MemoryPack and 3 to 9 in
    /// MessagePack.
    /// </summary>
    [global::MessagePack.Key(0)] public short delayms_;
    [global::MessagePack.Key(1)] public int hp_;
}

[MessagePackObject, MemoryPackable]
public partial class DeadInfo
{
    /// <summary>
    /// Not to be mixed up with monsterid_ below: both are int, so the compiler would not notice a
    /// swap.
    /// </summary>
    [global::MessagePack.Key(0)] public int id_;
    /// <summary>
    /// A short here, but an int in QVRNPlayer and Sync; an amount above 32767 does not fit.
    /// </summary>
    [global::MessagePack.Key(1)] public short gold_;
    [global::MessagePack.Key(2)] public byte type_;
    [global::MessagePack.Key(3)] public long playerid_;
    [global::MessagePack.Key(4)] public int monsterid_;
    [global::MessagePack.Key(5)] public byte localdead_;
}
