/*
 * Plays one player's evenings, mostly by requests to a running server, but for battles and the
 * prophecy card by writing to the server's store directly. Live sets the order of an evening and
 * opens a new connection for it. Note wraps the steps whose gain or cost is to be told: it
 * compares the purse before and after and adds the difference to Earned. Holdings reads the store
 * for the Diary's table and needs the id from an earlier login.
 */
using Ostrel.Server;

namespace Ostrel.Battles;

/// <summary>One of the <see cref="Diary"/>'s players: what he does in an evening, and what it brings him.</summary>
public sealed partial class DiaryPlayer(string name, bool doesTasks, string folder)
{
    private const byte English = 10;

    /// <summary>Equals end in one of these rounds.</summary>
    private const int FirstEnd = 20, LastEnd = 32;

    /// <summary>
    /// Live moves the clock by this much after each battle, so that plants ripen and waits run out
    /// as if it had been played.
    /// </summary>
    private const int MinutesOfABattle = 30;

    private static readonly ScriptDataManager data = new();
    private static readonly Economy economy = Economy.Load();

    /// <summary>
    /// Seeded by the sum of the name's characters, so a player has the same luck in each run, which
    /// a string's hash code wouldn't give. The names player0 to player19 have twenty different
    /// sums.
    /// </summary>
    private readonly Random luck = new(name.Sum(static letter => letter));
    private Peer peer = null!;
    /// <summary>
    /// Free and bought draws together, over all days.
    /// </summary>
    private int draws;

    public bool DoesTasks => doesTasks;

    /// <summary>By what brought it. What was paid for something stands there, too.</summary>
    public Dictionary<string, (long Souls, long Diamonds)> Earned { get; } = [];

    /// <summary>
    /// Taken from the latest connection; the peer stays assigned after it is closed, so Holdings
    /// can still ask for the id.
    /// </summary>
    private long Me => peer.PlayerID;

    public void Live(int port, int battles)
    {
        // On a day without battles he doesn't come at all: no signing in, no farm, no tasks.
        if (battles == 0)
        {
            return;
        }

        using (peer = new Peer(port))
        {
            peer.LogIn(name);
            // Read once, so that month and day belong to the same moment.
            var today = Clock.Now;
            Note("signing in", () => peer.Ask(new SignIn(Me, (byte)today.Month, (byte)today.Day)));
            Note("free draws", DrawForFree);
            Farm();
            for (var i = 0; i < battles; i++)
            {
                Note("battles", Fight);
                Note("novice's gift", () => peer.Ask(new GetNovicePack(Me, "")));
                // Has to come before Farm, which finds ripe only what has had its time.
                Clock.Ahead += TimeSpan.FromMinutes(MinutesOfABattle);
                Farm();
            }

            // The work comes before Cash, so that tasks done just now pay this evening.
            if (doesTasks)
            {
                UseCard();
                Note("farm and workshop", Work);
            }

            // Rewards come first, as they may hold pieces to wear and money to spend; buying is
            // last, so that it sees the whole evening's income.
            Cash();
            Wear();
            Buy();
        }
    }

    /// <summary>Level, souls, diamonds, draws, fighters, heroes, pieces of equipment, the best one's level, and plots.</summary>
    public double[] Holdings() => Read(store =>
    {
        long number(string sql) => store.Number(sql, Me);
        // Pieces in the bag count by their quantity, worn ones singly, and 0 is an empty place:
        // three of a kind in the bag and one helmet worn make 4.
        int[] pieces =
        [
            .. store.List("SELECT id, quantity FROM goods WHERE player = $1 AND type = 4", static row => Enumerable.Repeat(row.GetInt32(0), row.GetInt32(1)), Me).SelectMany(static ids => ids),
            .. store.List("SELECT helmet, necklace, weapon, armor, belt, caliga FROM hero WHERE player = $1", static row => Enumerable.Range(0, 6).Select(row.GetInt32).ToArray(), Me)
                .SelectMany(static ids => ids).Where(static id => id != 0),
        ];
        // The draws come from memory, the other values from the store. Without any piece,
        // DefaultIfEmpty makes the best level 0 where Max would throw.
        return new double[]
        {
            number("SELECT level FROM player WHERE id = $1"),
            number("SELECT spirit_souls FROM player WHERE id = $1"),
            number("SELECT diamonds FROM player WHERE id = $1"),
            draws,
            number("SELECT count(*) FROM fighter WHERE player = $1"),
            number("SELECT count(*) FROM hero WHERE player = $1"),
            pieces.Length,
            pieces.Select(LevelOf).DefaultIfEmpty().Max(),
            number("SELECT count(*) FROM field WHERE player = $1"),
        };
    });

    /// <summary>
    /// Opens the store for this one read and closes it again, so it sees what the server has
    /// written since the last. It doesn't commit, so changes belong in Change.
    /// </summary>
    private T Read<T>(Func<Store, T> read)
    {
        using var store = new Store(folder);
        return read(store);
    }

    private (long Souls, long Diamonds) Money() =>
        Read(store => (store.Number("SELECT spirit_souls FROM player WHERE id = $1", Me), store.Number("SELECT diamonds FROM player WHERE id = $1", Me)));

    /// <summary>
    /// Adds the change of the purse to the source, so spending counts below zero: 500 souls before
    /// and 300 after add -200. Notes must not be nested, or the same money would be told twice.
    /// What happens outside of one, as in Farm, is credited to no source.
    /// </summary>
    private void Note(string source, Action act)
    {
        var before = Money();
        act();
        var after = Money();
        var known = Earned.GetValueOrDefault(source);
        Earned[source] = (known.Souls + after.Souls - before.Souls, known.Diamonds + after.Diamonds - before.Diamonds);
    }

    /// <summary>Behind the server's back, by its own rules: a battle that is played would take its half hour.</summary>
    private void Change(Action<Players, Holdings, Tallies, Store> change)
    {
        // The rule objects share this one store, so what they change is committed together. If the
        // change throws, Commit isn't reached.
        using var store = new Store(folder);
        var (holdings, tallies, book) = (new Holdings(store, economy), new Tallies(store), new GoodsBook(data.goodsData));
        change(new Players(store, economy, book, holdings, tallies, new GuildTechs(store, RuleFile.Read<GuildRules>("guilds")), new PowerRise(store)), holdings, tallies, store);
        store.Commit();
    }

    /// <summary>Every second duel is won.</summary>
    private void Fight() => Change((players, holdings, tallies, store) =>
        new BattleRewards(players, economy, holdings, new Medals(store, players, tallies), new Meetings(store))
            .Pay(Me, new BattleRewards.Course(OstrelTable.OneAgainstOne, luck.Next(FirstEnd, LastEnd + 1), luck.Next(2) == 0)));

    /// <summary>
    /// Without a card in the bag nothing happens. Taking the card and counting the prophecy belong
    /// to one Change, so neither is kept without the other.
    /// </summary>
    private void UseCard()
    {
        var card = new GoodsKind(Goods.GoodsType.Prop, PropID("s_yuyanka"));
        if (Bag().GetValueOrDefault(((byte)card.Type, card.ID)) > 0)
        {
            Change((_, holdings, tallies, _) =>
            {
                holdings.Take(Me, card, 1);
                tallies.Add(Me, Tallies.Prophecy);
            });
        }
    }

    /// <summary>Takes whatever waits for him.</summary>
    private void Cash()
    {
        // The list is asked for again after each reward, as cashing one may make another ready.
        // The loop ends when no task has status 1, so it relies on a cashed task showing another.
        while (GetDailyTasks.Answer.read(peer.Ask(new GetDailyTasks(Me, 2, "", English))).tasks.FirstOrDefault(static task => task.cashstatus_ == 1) is { } task)
        {
            // Types that the economy's list doesn't know are told together as chests.
            Note(economy.Tasks.List.FirstOrDefault(known => known.Type == task.type_)?.English ?? "chests of tasks", () => peer.Ask(new CashDailyTask(Me, task.type_, "", English)));
        }

        while (GetAchievements.Answer.read(peer.Ask(new GetAchievements(Me))).achievements.FirstOrDefault(static done => done.cashstatus_ == 1) is { } done)
        {
            Note("achievements", () => peer.Ask(new CashAchievement(Me, done.type_, done.level_)));
        }

        // Unlike tasks and achievements, activities are listed once: a step that becomes ready
        // through this cashing waits for the next evening.
        foreach (var activity in GetActivities.Answer.read(peer.Ask(new GetActivities(Me, English))).activities)
        {
            foreach (var step in activity.detaillist_.Where(static step => step.cashstatus_ == 1))
            {
                Note("activities", () => peer.Ask(new CashActivity(Me, activity.id_, step.detailid_)));
            }
        }

        // Letters without goods are left alone, as there is nothing to take.
        foreach (var mail in GetMails.Answer.read(peer.Ask(new GetMails(Me, English))).mails.Where(static mail => mail.cashed_ == 0 && mail.sendgoods_.Count > 0))
        {
            Note("letters", () => peer.Ask(new CashMailGoods(Me, mail.mailid_)));
        }
    }

    /// <summary>Diamonds go into heroes, souls into draws.</summary>
    private void Buy()
    {
        Note("heroes bought", () =>
        {
            var mine = GetHeroEquipments.Answer.read(peer.Ask(new GetHeroEquipments(Me))).heroes.Select(static hero => hero.heroname_).ToHashSet();
            // One hero an evening at most: the first in the table's order that he lacks, if his
            // diamonds reach the price.
            if (Money().Diamonds >= economy.Prices.HeroDiamonds && data.scriptData.heroBasics.FirstOrDefault(hero => !mine.Contains(hero.name)) is { } hero)
            {
                peer.Ask(new BuyHero(0, Me, 0, hero.name));
            }
        });
        Note("draws bought", () =>
        {
            // The purse is read anew for each pass, as each draw spends from it. Were one draw 100
            // souls and ten 900, then 1100 souls would buy ten and after that two single ones.
            while (Money().Souls >= economy.Draws.SpiritSouls)
            {
                var count = Money().Souls >= economy.Draws.TenSpiritSouls ? 10 : 1;
                // A refused draw leaves the souls where they are, so going on would ask the same
                // for ever.
                if (peer.Ask(new DrawFighters(0, Me, 1, (byte)count)).getErrorCode() != 0)
                {
                    break;
                }

                draws += count;
            }
        });
    }
}
