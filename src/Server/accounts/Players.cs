/*
 * Reads players from the store as Profile snapshots, writes what battles and experience change,
 * and turns profiles into the records that clients get. Find is the way in for nearly all of it,
 * and a Profile held across a write is out of date, which is why AddExperience hands back a
 * corrected copy. ToInfo works out the public figures; ToOwnInfo, ToExploit and Describe build on
 * its result, so a change there reaches them all. CountBattle writes the counts by kind of battle
 * that ToOwnInfo reads back.
 */
namespace Ostrel.Server;

/// <summary>The players, and the records that clients know them by.</summary>
public sealed class Players(Store store, Economy economy, GoodsBook book, Holdings holdings, Tallies tallies, GuildTechs techs, PowerRise rise)
{
    /// <summary>
    /// The number of the battle's rule is appended, so rule 3 gives "won3" and "lost3". CountBattle
    /// writes under these names and ToOwnInfo reads under them; with other words here, the counts
    /// kept so far would no longer be found.
    /// </summary>
    private const string Won = "won", Lost = "lost";

    /// <summary>
    /// Callers never see null: an unknown id ends in a Refusal. Profile.Read takes columns by
    /// position, so the SELECT must use Profile.Columns as it stands.
    /// </summary>
    public Profile Find(long id) => store.List($"SELECT {Profile.Columns} FROM player WHERE id = $1", Profile.Read, id).SingleOrDefault()
        ?? throw new Refusal(Refusal.BadRequest, "There is no such player.");

    /// <summary>Several at once, by id.</summary>
    public Dictionary<long, Profile> Find(IEnumerable<long> ids) =>
        store.List($"SELECT {Profile.Columns} FROM player WHERE id IN (SELECT value FROM json_each($1))", Profile.Read, Numbers.ToJson(ids)).ToDictionary(static player => player.ID);

    /// <summary>They are friends, or belong to the same guild or race team.</summary>
    public bool KnowEachOther(long one, long other) => store.Number(
        """
        SELECT EXISTS (SELECT 1 FROM friend WHERE player = $1 AND friend = $2)
            OR (SELECT guild FROM guild_member WHERE player = $1) = (SELECT guild FROM guild_member WHERE player = $2)
            OR (SELECT team FROM race_member WHERE player = $1) = (SELECT team FROM race_member WHERE player = $2)
        """,
        one, other) > 0;

    /// <summary>A new player with what everybody starts with.</summary>
    /// <param name="language">Of the client: the name is given in it.</param>
    public long Create(byte language)
    {
        // The guest name contains the id, which exists only once the row does. Until then a random
        // GUID fills the column, as it will hardly meet a name that is taken.
        store.Change("INSERT INTO player (name, registered) VALUES ($1, $2)", Guid.NewGuid().ToString(), Clock.Seconds);
        // SQLite keeps this value per connection, so no other insert may come between these two
        // statements.
        var id = store.Number("SELECT last_insert_rowid()");
        // OR IGNORE leaves the row alone when the name breaks a constraint, so 0 changed rows
        // means that it is taken. Player 57 is then tried as, say, "Guest57-4821", with a new
        // random number each round until one fits.
        for (var name = NameRules.GuestName(id, language); store.Change("UPDATE OR IGNORE player SET name = $2 WHERE id = $1", id, name) == 0;)
        {
            // Somebody was called so before such names were kept free.
            name = $"{NameRules.GuestName(id, language)}-{Random.Shared.Next(10_000)}";
        }

        // EquipmentOf takes the maximum over a player's heroes and would throw if he had none, so
        // everybody needs this first one.
        store.Change("INSERT INTO hero (player, name) VALUES ($1, $2)", id, economy.Start.Hero);
        holdings.Give(id, book.Read(economy.Start.Goods));
        return id;
    }

    /// <returns>How far his power has risen or fallen. Nobody has less than none.</returns>
    public int CountBattle(long id, int rule, bool won, bool hasLeft, int power)
    {
        var before = Find(id).Power;
        // The change that counts is the one after this floor: with 30 power and a loss of 50 he
        // ends at 0, and both the rise and the return value are -30, not -50.
        var after = Math.Max(0, before + power);
        // Leaving and losing are counted apart: who leaves and loses adds one to losses and one to
        // escapes. Setting last_battle also restarts the time from which ProfileService reckons
        // the pay for computer battles.
        store.Change("UPDATE player SET wins = wins + $2, losses = losses + $3, escapes = escapes + $4, power = $5, last_battle = $6 WHERE id = $1",
            id, won ? 1 : 0, won ? 0 : 1, hasLeft ? 1 : 0, after, Clock.Seconds);
        rise.Add(id, after - before);
        tallies.Add(id, (won ? Won : Lost) + rule);
        if (won)
        {
            tallies.Add(id, Tallies.Win);
        }

        // Who left gets his win or loss above, but no credit for a battle fought to its end.
        if (!hasLeft)
        {
            tallies.Add(id, Tallies.Battle);
        }

        return after - before;
    }

    /// <summary>Experience that a player has earned, with what his guild and his VIP level add, and the levels that it leads to.</summary>
    public (Profile Now, int Gained) AddExperience(long id, int earned)
    {
        var player = Find(id);
        // Both bonuses are reckoned from what was earned, not from each other: if 100 earned
        // brings 10 from the guild and 20 from VIP, 130 are gained.
        var gained = earned + techs.BonusOf(id, GuildTechs.Experience, earned) + economy.VipBonus(economy.Vip.Experience, player.PurchasedDiamonds, earned);
        var (level, experience) = economy.Levels.Climb(player.Level, player.Experience + gained);
        store.Change("UPDATE player SET level = $2, experience = $3 WHERE id = $1", id, level, experience);
        // Only the two fields just written differ from the profile read above, so the copy spares
        // a second query. The gain includes the bonuses, so that clients can show what was really
        // added.
        return (player with { Level = level, Experience = experience }, gained);
    }

    /// <summary>
    /// Columns are read by position, so the SELECT and the indexes must change together; the
    /// necklace column goes into ring_. Ordering by name as well keeps heroes with the same "since"
    /// in a fixed order.
    /// </summary>
    public LinkedList<HeroEquipmentPack> Heroes(long id) => new(store.List(
        "SELECT player, name, helmet, necklace, weapon, caliga, armor, belt FROM hero WHERE player = $1 ORDER BY since, name",
        row => new HeroEquipmentPack
        {
            playerid_ = row.GetInt64(0),
            heroname_ = row.GetString(1),
            helmet_ = row.GetInt32(2),
            ring_ = row.GetInt32(3),
            weapon_ = row.GetInt32(4),
            caliga_ = row.GetInt32(5),
            armor_ = row.GetInt32(6),
            belt_ = row.GetInt32(7),
        }, id));

    /// <summary>How well his best hero is equipped: the grades of its pieces together.</summary>
    public int EquipmentOf(long id)
    {
        // Grades are added up per hero and the best sum wins; pieces of different heroes are never
        // combined. Heroes with sums of 12 and 15 give 15.
        return Heroes(id).Max(static hero => new[] { hero.helmet_, hero.ring_, hero.weapon_, hero.caliga_, hero.armor_, hero.belt_ }.Sum(gradeOf));

        static int gradeOf(int piece)
        {
            Equipment.getLevel(piece, out var grade);
            return grade;
        }
    }

    /// <summary>What the player himself gets at the login.</summary>
    public PlayerLPack ToLogin(Profile player) => new()
    {
        playerid_ = player.ID,
        gameid_ = TableHeader.GameID,
        name_ = player.Name,
        image_ = player.Image,
        level_ = player.Level,
        exp_ = player.Experience,
        expthr_ = economy.ExperienceAfter(player.Level),
        wins_ = player.Wins,
        losts_ = player.Losses,
        diamond_ = player.Diamonds,
        spiritsoul_ = player.SpiritSouls,
        purchasediamonds_ = player.PurchasedDiamonds,
        registetime_ = player.Registered * Clock.MillisecondsPerSecond,
        newplayergoodsflag_ = (byte)(player.HasNoviceGoods ? 1 : 0),
        nicknamechanged_ = (byte)(player.IsNamed ? 1 : 0),
        freeethniclist_ = new LinkedList<short>(economy.FreeRaces),
        collectedmonsters_ = holdings.Fighters(player.ID),
        goodatmst_ = player.Masteries,
        goodatmstcache_ = player.FighterStatistics ?? [],
        exploitinfo_ = ToExploit(ToInfo(player)),
        purchasedouble_ = player.DoubledProducts,
        maintaincemessage_ = [],
        freetrymonsters_ = new LinkedList<FreeTryMonsterPack>(holdings.Trials(player.ID)),
        accountid_ = "",
        realname_ = store.List("SELECT proven_name FROM player WHERE id = $1", static row => row.GetString(0), player.ID).Single(),
        onlinesec_ = tallies.Today(player.ID, Tallies.Online),
    };

    /// <summary>A new record with all that it has in common with the player's own.</summary>
    public T Describe<T>(long id)
        where T : class, new() => Describe<T>(Find(id));

    /// <summary>
    /// For callers that have the profile already, without another query. Fields match by name and
    /// type: one that PlayerInfoPack lacks, or has with another type, silently keeps its default. T
    /// must be a class, since a struct would be filled only in a boxed copy.
    /// </summary>
    public T Describe<T>(Profile player)
        where T : class, new()
    {
        var record = new T();
        PlayerFields<T>.Copy(ToInfo(player), record);
        return record;
    }

    /// <summary>What everybody may know of a player.</summary>
    public PlayerInfoPack ToInfo(Profile player) => new()
    {
        playerid_ = player.ID,
        name_ = player.Name,
        image_ = player.Image,
        level_ = player.Level,
        power_ = player.Power,
        viplv_ = economy.VipLevel(player.PurchasedDiamonds),
        escapecount_ = player.Escapes,
        totalcount_ = player.Wins + player.Losses,
        winrate_ = (byte)(100L * player.Wins / Math.Max(1, player.Wins + player.Losses)),
        escaperate_ = (byte)Math.Min(100, 100L * player.Escapes / Math.Max(1, player.Wins + player.Losses)),
        registertime_ = player.Registered * Clock.MillisecondsPerSecond,
        mvplv_ = player.Medals.Mvp,
        spiritlv_ = player.Medals.Spirit,
        woodlv_ = player.Medals.Lumber,
        killlv_ = player.Medals.Kills,
        troopslv_ = player.Medals.Army,
        goodatmst_ = player.Masteries,
        playercrypt_ = [],
    };

    /// <summary>What the player himself may know: also how he did in each kind of battle.</summary>
    public PlayerInfoPack ToOwnInfo(Profile player)
    {
        var info = ToInfo(player);
        // Only three rules are read here, while totalcount_ from ToInfo covers all wins and
        // losses, so the three pairs need not add up to it.
        int count(string result, int rule) => (int)tallies.Kept(player.ID, result + rule);
        (info.wins1v1_, info.losts1v1_) = (count(Won, OstrelTable.OneAgainstOne), count(Lost, OstrelTable.OneAgainstOne));
        (info.wins2v2_, info.losts2v2_) = (count(Won, OstrelTable.TwoAgainstTwo), count(Lost, OstrelTable.TwoAgainstTwo));
        (info.wins4v4_, info.losts4v4_) = (count(Won, OstrelTable.FourAgainstFour), count(Lost, OstrelTable.FourAgainstFour));
        return info;
    }

    /// <summary>
    /// Takes the finished info rather than a Profile, so that the rates are worked out in one
    /// place. ToInfo cuts fractions off: 2 wins and 1 loss give a winrate_ of 66, and no battles at
    /// all give 0.
    /// </summary>
    private static ExploitPack ToExploit(PlayerInfoPack info) => new()
    {
        mvplv_ = info.mvplv_,
        spiritlv_ = info.spiritlv_,
        woodlv_ = info.woodlv_,
        killlv_ = info.killlv_,
        troopslv_ = info.troopslv_,
        winrate_ = info.winrate_,
        escaperate_ = info.escaperate_,
        escapecount_ = info.escapecount_,
        power_ = info.power_,
        viplv_ = info.viplv_,
    };
}
