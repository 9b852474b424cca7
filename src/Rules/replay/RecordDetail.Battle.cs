/*
 * Holds the start and the result of a battle and turns them into bytes and back. The create
 * methods copy values from live players and result packs, and getShowDownPack makes a result pack
 * again for the view. Each exchange serves both directions: the stream either writes the fields or
 * fills them, so the order of its calls is the byte layout. Record puts RecStart before the
 * details and RecShowdown after them. A changed order or type needs a higher Format in Record, or
 * bytes written before would be misread.
 */
namespace Ostrel;

// What a record holds once: how the battle began and how it ended.
public sealed partial class RecordDetail
{
    /// <summary>
    /// Written once by saveStartInfo. Playback hands it to Replay.start to lay the table, after
    /// Record's check has refused impossible players.
    /// </summary>
    public sealed class RecStart : IRecorded
    {
        public int roomID;
        public int tableID;
        public int ruleID;
        public int xAlongArmor;
        public byte enemyKingPos; // a KingBattle.KingPos
        /// <summary>
        /// Has to be the playerID of one of recPlayers, or check refuses the record.
        /// </summary>
        public long myPlayerID;
        public RecRound recRound = new();
        public List<RecPlayer> recPlayers = [];

        /// <summary>The kinds that the local account had collected.</summary>
        public List<short> collectedMonsters = [];

        /// <summary>
        /// Must be called on a fresh object when reading, because the kinds are appended to what is
        /// there.
        /// </summary>
        public void exchange(RecordStream stream)
        {
            stream.exchange(ref roomID);
            stream.exchange(ref tableID);
            stream.exchange(ref ruleID);
            stream.exchange(ref xAlongArmor);
            stream.exchange(ref enemyKingPos);
            stream.exchange(ref myPlayerID);
            // The kinds are bare numbers and not IRecorded, so their list is exchanged by hand,
            // the count first: kinds 4 and 9 give 2, 4, 9. When reading, this count is 0 at first
            // and the next call replaces it.
            var count = (short)collectedMonsters.Count;
            stream.exchange(ref count);
            // A count of zero or less reads no kinds and leaves the list empty.
            for (var i = 0; i < count; i++)
            {
                // When reading, the list has no element i yet and indexing would throw; the 0 is
                // overwritten by the next call.
                var kind = stream.isReading ? (short)0 : collectedMonsters[i];
                stream.exchange(ref kind);
                if (stream.isReading)
                {
                    collectedMonsters.Add(kind);
                }
            }

            // The round lies between the kinds and the players, so it has to be read before them.
            recRound.exchange(stream);
            stream.exchange(recPlayers);
        }
    }

    /// <summary>A seated player at the start.</summary>
    public sealed class RecPlayer : IRecorded
    {
        public long playerID;
        public string? playerName;
        public string? avatarName;
        /// <summary>
        /// The seat. Playback accepts 1 up to Table.SeatCount - 1, and no seat twice.
        /// </summary>
        public byte position;
        /// <summary>
        /// These types decide what create may assign and what exchange passes by reference; a wider
        /// or narrower one can change the bytes.
        /// </summary>
        public int golds, lumber, militaryExploit, troops, techs, incomes, foods, maxFoods, bonusPercents, cutLumberPerTimes;
        public int level, wins, losts, exp, expthr;
        public short vipLv;
        public int mvpLv, exploitLv, spiritLv, woodLv, killLv, troopsLv;
        public byte winRate, escapeRate;
        public short speed;
        public int power;
        /// <summary>
        /// Playback refuses a value other than East or West.
        /// </summary>
        public byte eastOrWest; // a KingBattle.KingPos
        public byte playerType;

        /// <summary>
        /// A snapshot: later changes of the player don't reach it. The two enums are narrowed to
        /// bytes. A new field has to be set here and also exchanged below, or it comes back from
        /// the bytes as its default.
        /// </summary>
        public static RecPlayer create(Player player) => new()
        {
            playerID = player.playerID,
            playerName = player.playerName,
            avatarName = player.avatarName,
            position = player.position,
            golds = player.golds,
            lumber = player.lumbers,
            militaryExploit = player.militaryExploit,
            troops = player.troops,
            techs = player.techs,
            incomes = player.incomes,
            foods = player.foods,
            maxFoods = player.maxFoods,
            bonusPercents = player.bonusPercents,
            cutLumberPerTimes = player.cutLumberPerTimes,
            level = player.level,
            wins = player.wins,
            losts = player.losts,
            exp = player.exp,
            expthr = player.expthr,
            vipLv = player.vipLv,
            mvpLv = player.mvpLv,
            exploitLv = player.exploitLv,
            spiritLv = player.spiritLv,
            woodLv = player.woodLv,
            killLv = player.killLv,
            troopsLv = player.troopsLv,
            winRate = player.winRate,
            escapeRate = player.escapeRate,
            speed = player.speed,
            power = player.power,
            eastOrWest = (byte)player.eastOrWest,
            playerType = (byte)player.playerType,
        };

        /// <summary>
        /// The order is neither that of the fields nor that of create: the two names, then the rest
        /// by alphabet, with playerType at the end. Tidying it would change the bytes.
        /// </summary>
        public void exchange(RecordStream stream)
        {
            stream.exchange(ref playerName);
            stream.exchange(ref avatarName);
            stream.exchange(ref bonusPercents);
            stream.exchange(ref cutLumberPerTimes);
            stream.exchange(ref eastOrWest);
            stream.exchange(ref escapeRate);
            stream.exchange(ref exp);
            stream.exchange(ref exploitLv);
            stream.exchange(ref expthr);
            stream.exchange(ref foods);
            stream.exchange(ref golds);
            stream.exchange(ref incomes);
            stream.exchange(ref killLv);
            stream.exchange(ref level);
            stream.exchange(ref losts);
            stream.exchange(ref lumber);
            stream.exchange(ref maxFoods);
            stream.exchange(ref militaryExploit);
            stream.exchange(ref mvpLv);
            stream.exchange(ref playerID);
            stream.exchange(ref position);
            stream.exchange(ref power);
            stream.exchange(ref speed);
            stream.exchange(ref spiritLv);
            stream.exchange(ref techs);
            stream.exchange(ref troops);
            stream.exchange(ref troopsLv);
            stream.exchange(ref vipLv);
            stream.exchange(ref winRate);
            stream.exchange(ref wins);
            stream.exchange(ref woodLv);
            stream.exchange(ref playerType);
        }
    }

    /// <summary>
    /// Says how the battle ended and when. Playback compares round and step with the detail being
    /// played, and then the frame.
    /// </summary>
    public sealed class RecShowdown : IRecorded
    {
        public int round;
        public byte step;
        /// <summary>
        /// Counted within its step, not from the start of the battle. getTotalSec adds it to the
        /// frames of the details to get the length.
        /// </summary>
        public short frame;

        /// <summary>Not 0 when a whole side has fled.</summary>
        public byte allEscaped;
        /// <summary>
        /// Filled by saveRecShowdown when recording and by the stream when reading.
        /// </summary>
        public readonly List<RecShowdownPlayer> showdownPlayers = [];

        /// <summary>
        /// The frame comes first here, although it is declared after round and step.
        /// </summary>
        public void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref round);
            stream.exchange(ref step);
            stream.exchange(ref allEscaped);
            stream.exchange(showdownPlayers);
        }
    }

    /// <summary>A player's result.</summary>
    public sealed class RecShowdownPlayer : IRecorded
    {
        public long playerID;
        public byte position;
        /// <summary>
        /// May be null here; getShowDownPack turns that into an empty text.
        /// </summary>
        public string? name;
        public byte spiritMedal, powerfullMedal, woodhighestMedal, killMedal, mvpMedal;
        public int exploit, lumber, troops, spirit, techefficiency, totalIncome;
        public byte win;

        /// <summary>
        /// Copies the result as the pack gives it and computes nothing. Its counterpart is
        /// getShowDownPack, so a new field belongs in both and in exchange.
        /// </summary>
        public static RecShowdownPlayer create(ShowDownPack result) => new()
        {
            playerID = result.playerid_,
            position = result.position_,
            name = result.name_,
            spiritMedal = result.spiritmedal_,
            powerfullMedal = result.powerfullmedal_,
            woodhighestMedal = result.woodhighestmedal_,
            killMedal = result.killmedal_,
            mvpMedal = result.mvpmedal_,
            exploit = result.exploit_,
            lumber = result.lumber_,
            troops = result.troops_,
            spirit = result.spirit_,
            techefficiency = result.techefficiency_,
            totalIncome = result.totalincome_,
            win = result.win_,
        };

        /// <summary>
        /// Makes a new pack at each call, so a caller may change it without touching the record.
        /// The values come back as create took them, except that a null name becomes an empty one.
        /// </summary>
        public ShowDownPack getShowDownPack() => new()
        {
            playerid_ = playerID,
            position_ = position,
            name_ = name ?? "",
            spiritmedal_ = spiritMedal,
            powerfullmedal_ = powerfullMedal,
            woodhighestmedal_ = woodhighestMedal,
            killmedal_ = killMedal,
            mvpmedal_ = mvpMedal,
            exploit_ = exploit,
            lumber_ = lumber,
            troops_ = troops,
            spirit_ = spirit,
            techefficiency_ = techefficiency,
            totalincome_ = totalIncome,
            win_ = win,
        };

        /// <summary>
        /// Both directions run through these calls, so a field left out here is lost on the way
        /// through the bytes, even if create and getShowDownPack know it.
        /// </summary>
        public void exchange(RecordStream stream)
        {
            stream.exchange(ref playerID);
            stream.exchange(ref position);
            stream.exchange(ref name);
            stream.exchange(ref spiritMedal);
            stream.exchange(ref powerfullMedal);
            stream.exchange(ref woodhighestMedal);
            stream.exchange(ref killMedal);
            stream.exchange(ref mvpMedal);
            stream.exchange(ref exploit);
            stream.exchange(ref lumber);
            stream.exchange(ref troops);
            stream.exchange(ref spirit);
            stream.exchange(ref techefficiency);
            stream.exchange(ref totalIncome);
            stream.exchange(ref win);
        }
    }
}
