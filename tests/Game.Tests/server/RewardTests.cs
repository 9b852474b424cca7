/*
 * Checks what the server pays for orders, daily tasks, battles, achievements, VIP levels and
 * letters, and that asking again doesn't pay again. Most steps go through a connected peer, as a
 * client would do them; where a state would be slow to reach, the tests write it into the store,
 * or build the reward services over the store with rewardsOf. Days matter in many of these rules,
 * so the tests move Clock.Ahead, which is shared and therefore set back in Dispose. Several tests
 * restart the server to see that what was given is remembered.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>What players get for what they did, bought or won: all of it, and once.</summary>
public sealed class RewardTests : IDisposable
{
    private const byte English = 10;

    private readonly TestServer server = new();

    public void Dispose()
    {
        Clock.Ahead = TimeSpan.Zero;
        server.Dispose();
    }

    [Fact]
    public void An_order_is_paid_out_once_to_its_buyer_and_only_where_tests_are_allowed()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        Assert.Equal(ErrorCodes.Ec_Purchase_Closed, ann.Ask(order(ann, 1)).getErrorCode());
        Assert.Empty(offered());
        // The file is written while the server runs, and the next request already has to follow
        // it, without a restart.
        File.WriteAllText(Path.Combine(server.Folder, "settings.json"), """{ "testOrders": true }""");
        Assert.NotEmpty(offered());

        // The first purchase counts double, whatever price the client names.
        var bought = OrderProduct.Answer.read(ann.Ask(order(ann, 1))).order;
        // The client named a price of 1 and a number of 99999 in its order; the amount has to come
        // from the server's own products.
        Assert.Equal(600, bought.amount_);
        // An order's number is no key to it: for anybody but the buyer the order counts as closed.
        Assert.Equal(ErrorCodes.Ec_Purchase_Closed, bob.Ask(new GetPurchaseResult(bob.PlayerID, bought.orderid_, 14)).getErrorCode());
        // Asking for the result is what pays. The balance rises from 100 to 220, as 60 diamonds
        // count double, and the same question again leaves it at 220.
        Assert.Equal((220, 1, 1), settle(bought.orderid_));
        Assert.Equal((220, 1, 1), settle(bought.orderid_));
        // A second order of the same product brings the plain 60, from 220 to 280.
        Assert.Equal((280, 1, 1), settle(OrderProduct.Answer.read(ann.Ask(order(ann, 1))).order.orderid_));

        var givenUp = OrderProduct.Answer.read(ann.Ask(order(ann, 2))).order.orderid_;
        // After a cancellation the order can't be settled any more, not even by its buyer.
        ann.Ask(new CancelOrder(ann.PlayerID, givenUp, 14));
        Assert.Equal(ErrorCodes.Ec_Purchase_Closed, ann.Ask(new GetPurchaseResult(ann.PlayerID, givenUp, 14)).getErrorCode());

        // A card pays each day.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashDailyTask(ann.PlayerID, 1, "", English)).getErrorCode());
        // The card brings 280 at once, from 280 to 560, and then 20 for the day, which makes 580.
        // Before the card was bought, the same daily task was refused.
        Assert.Equal(560, settle(OrderProduct.Answer.read(ann.Ask(order(ann, 98))).order.orderid_).diamonds);
        Assert.Equal(580, CashDailyTask.Answer.read(ann.Ask(new CashDailyTask(ann.PlayerID, 1, "", English))).diamonds);
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashDailyTask(ann.PlayerID, 1, "", English)).getErrorCode());
        Assert.Equal(30, GetDailyTasks.Answer.read(ann.Ask(new GetDailyTasks(ann.PlayerID, 1, "", English))).tasks.First.Found().Value.remainingdays_);

        LinkedList<ProductPack> offered() => GetProducts.Answer.read(ann.Ask(new GetProducts(ann.PlayerID, "", 14, English))).products;

        (long diamonds, int vip, long doubled) settle(long id)
        {
            var result = GetPurchaseResult.Answer.read(ann.Ask(new GetPurchaseResult(ann.PlayerID, id, 14))).result;
            return (result.diamond_, result.viplv_, result.doubleflag_);
        }
    }

    [Fact]
    public void Battles_that_nobody_has_seen_bring_only_so_much_a_day()
    {
        // Noon of the next day in UTC. The 60 claims below take 16 minutes by this clock, so they
        // can't run over midnight and into a second day's allowance.
        Clock.Ahead = DateTime.UtcNow.Date.AddDays(1.5) - DateTime.UtcNow;
        var eve = server.Connect("eve");
        Assert.Equal(1200, claimAll());
        Clock.Ahead += TimeSpan.FromDays(1);
        // A day later the same number of claims brings the same sum: the limit is one of the day
        // and not of the player's whole life.
        Assert.Equal(1200, claimAll());

        int claimAll() => Enumerable.Range(0, 60).Sum(_ =>
        {
            Clock.Ahead += TimeSpan.FromSeconds(16);
            return EndComputerBattle.Answer.read(eve.Ask(new EndComputerBattle(1, eve.PlayerID, 1, 1, 0))).addedExperience;
        });
    }

    /// <summary>Friends can play together on their first evening, also when it goes badly.</summary>
    [Fact]
    public void The_won_guide_opens_2v2_and_the_first_duel_4v4_however_it_goes()
    {
        const int GuidedRounds = 14, RoundsOfWhoDoesNothing = 14;
        var economy = Economy.Load();
        var ann = server.Connect("ann");
        Clock.Ahead = TimeSpan.FromMinutes(10);
        // The expected level is read from the economy's own data, so the test still holds when
        // that level is changed there.
        Assert.Equal(economy.Battle.LevelFor2v2, EndComputerBattle.Answer.read(ann.Ask(new EndComputerBattle(1, ann.PlayerID, GuidedRounds, 1, 0))).level);
        // The duel is paid straight through the reward services, without a battle. It comes after
        // the guide, as the level it has to reach builds on the one that the guide brought.
        server.Change(store =>
            Assert.Equal(economy.Battle.LevelFor4v4, rewardsOf(store, economy).Pay(ann.PlayerID, new(OstrelTable.OneAgainstOne, RoundsOfWhoDoesNothing, HasWon: false)).Now.Level));
    }

    /// <summary>Friends who let each other win: two, also when the server was started anew in between, or more who take turns and then play together.</summary>
    [Fact]
    public void The_same_two_win_power_and_prizes_from_each_other_only_a_few_times_a_day()
    {
        // A winner gets 3 for the round in any case, and 30 more if the win counts: 33 for the
        // first five wins over the same opponent, 3 for the sixth.
        const int Counted = 5, Prize = 30, OfRound = 3;
        Clock.Ahead = DateTime.UtcNow.Date.AddDays(1.5) - DateTime.UtcNow;
        using TableOfTwo duel = new();
        using TableOfTwo four = new(rule: OstrelTable.TwoAgainstTwo);
        foreach (var table in new[] { duel.table, four.table })
        {
            // East leaves both tables, so west has won them. The seats are copied into an array
            // first, so that leaving can't disturb the enumeration.
            Array.ForEach([.. table.Seats.Where(static seat => seat.Side == KingPos.East)], table.Leave);
        }

        server.Change(store => Array.ForEach([.. four.seats], seat => store.Change("INSERT INTO player (id, name, registered, power) VALUES ($1, $1, 0, 100)", seat.PlayerID)));
        // Five fights move power by 20 and -12. The sixth on the same day moves none, on either
        // side.
        Assert.Equal([.. Enumerable.Repeat("20 -12", Counted), "0 0"], Enumerable.Range(0, Counted + 1).Select(_ => fight(duel)));
        // Against another opponent the count begins anew, so five more fights bring power.
        duel.seats[1].Player.playerid_ = 5;
        Assert.Equal([.. Enumerable.Repeat("20 -12", Counted), "0 0"], Enumerable.Range(0, Counted + 1).Select(_ => fight(duel)));

        // West and east in turn: the first has met both, the third nobody.
        Assert.Equal("0 -12 20 -12", fight(four));
        // The next day the first pair counts again.
        Clock.Ahead += TimeSpan.FromDays(1);
        Assert.Equal("20 -12", fight(duel));

        string fight(TableOfTwo battle)
        {
            server.Change(store =>
            {
                var economy = Economy.Load();
                // The services are built anew for every fight, so the count of earlier meetings
                // has to come from the store, as after a restart. These battles ended before any
                // round was played; with FirstCountedRound at 0 they count all the same.
                rewardsOf(store, economy with { Rewards = economy.Rewards with { FirstCountedRound = 0 } }).Pay(battle.table);
            });
            // The result that the first seat got lists all players of the battle, so one seat is
            // enough to read everybody's power.
            var results = battle.seats[0].Result.Found().players;
            Assert.All(results.Where(static result => result.win_ != 0), static winner => Assert.Equal(OfRound + (winner.poweradded_ > 0 ? Prize : 0), winner.spiritsouladded_));
            return string.Join(' ', results.Select(static result => result.poweradded_));
        }
    }

    [Fact]
    public void What_was_of_a_day_is_forgotten_after_years_and_nothing_else()
    {
        var ann = server.Connect("ann").PlayerID;
        server.Change(store =>
        {
            var tallies = new Tallies(store);
            // The function turns a day into the number at which that day's marks begin. On day
            // 20000 the mark below is 200003, which lies between 200000 and the next day's 200010.
            tallies.EndMarks("daily%", day => day * 10);
            tallies.Add(ann, "won");
            var numbers = (once: 1, daily: (Clock.Day * 10) + 3);
            // Mark tells whether the mark is new, so both have to answer true here.
            Assert.True(tallies.Mark(ann, "once", numbers.once) && tallies.Mark(ann, "daily:gift", numbers.daily));

            // In this order: the tally by days, the tally's kept total, the daily mark and the
            // mark for once. The last two are turned into 1 or 0 so that all four can be compared
            // at once.
            long[] known() => [tallies.Since(ann, "won", 1), tallies.Kept(ann, "won"), tallies.IsMarked(ann, "daily:gift", numbers.daily) ? 1 : 0, tallies.IsMarked(ann, "once", numbers.once) ? 1 : 0];
            tallies.ForgetOld();
            // Nothing is old yet, so the first cleaning must leave all four.
            Assert.Equal([1, 1, 1, 1], known());
            Clock.Ahead = TimeSpan.FromDays(800);
            tallies.ForgetOld();
            // After 800 days the days' tally and the daily mark are gone. The kept total and the
            // mark for once must stay, or a gift meant for once could be fetched again.
            Assert.Equal([0, 1, 0, 1], known());
        });
    }

    [Fact]
    public void A_new_VIP_level_brings_a_fighter_by_mail()
    {
        var ann = server.Connect("ann");
        File.WriteAllText(Path.Combine(server.Folder, "settings.json"), """{ "testOrders": true }""");
        var bought = OrderProduct.Answer.read(ann.Ask(order(ann, 1))).order.orderid_;
        ann.Ask(new GetPurchaseResult(ann.PlayerID, bought, 14));
        // The mail is written apart from the answer to the purchase, so the test waits for its
        // notice before it reads the box.
        ann.Hear(values => GuildMessage.read(values).type == (int)MessageType.NewMail);

        var mails = GetMails.Answer.read(ann.Ask(new GetMails(ann.PlayerID, English))).mails;
        Assert.Equal(["VIP 1: today's gift", "You have reached VIP 1"], mails.Select(mail => mail.title_));
        // Reaching the level gives nothing by itself: the fighter joins only when the goods of the
        // mail are fetched.
        Assert.Empty(fighters());
        // The last mail in the list is the one about the new level, as the titles above show.
        var goods = CashMailGoods.Answer.read(ann.Ask(new CashMailGoods(ann.PlayerID, mails.Last.Found().Value.mailid_))).goods;
        Assert.Contains(goods, entry => entry.type_ == (byte)Goods.GoodsType.VipMonster);
        Assert.Single(fighters());

        // Who comes back on the same day gets nothing more.
        server.Restart();
        ann = server.Connect("ann");
        // One more request gives the server the occasion to send mail to a player who has come
        // back, before the mails are counted.
        ann.Ask(new GetBackpack(ann.PlayerID));
        Assert.Equal(mails.Count, GetMails.Answer.read(ann.Ask(new GetMails(ann.PlayerID, English))).mails.Count);
        LinkedList<string> fighters() => GetActivatedFighters.Answer.read(ann.Ask(new GetActivatedFighters(ann.PlayerID))).fighters;
    }

    [Fact]
    public void Whoever_climbs_several_VIP_levels_at_once_finds_no_fighter_twice()
    {
        const int BestOffer = 6, Promised = 9;
        var ann = server.Connect("ann");
        File.WriteAllText(Path.Combine(server.Folder, "settings.json"), """{ "testOrders": true }""");

        // Just as many are left as the packs of levels 1 to 6 hold.
        var others = new ScriptDataManager().getBuildMonsters().SelectMany(static tier => tier).Where(static kind => kind.ethnicID is not (1 or 3)).Skip(Promised).ToArray();
        // The player already owns every kind but nine, and nine are promised. A fighter drawn
        // twice, or one that he owns, would leave a gap and make the final count too small.
        server.Change(store => Array.ForEach(others, kind => store.Change("INSERT INTO fighter (player, kind) VALUES ($1, $2)", ann.PlayerID, (int)kind.mID)));
        ann.Ask(new GetPurchaseResult(ann.PlayerID, OrderProduct.Answer.read(ann.Ask(order(ann, BestOffer))).order.orderid_, 14));
        foreach (var mail in GetMails.Answer.read(ann.Ask(new GetMails(ann.PlayerID, English))).mails)
        {
            // All mails are emptied, since the fighters of the levels passed may lie in several of
            // them.
            ann.Ask(new CashMailGoods(ann.PlayerID, mail.mailid_));
        }

        Assert.Equal(others.Length + Promised, GetActivatedFighters.Answer.read(ann.Ask(new GetActivatedFighters(ann.PlayerID))).fighters.Count);
    }

    [Fact]
    public void Letters_and_prizes_arrive_once_in_the_readers_language()
    {
        // Of these four letters ann may get "hello" alone: "typo" has a misspelt kind of goods,
        // "old" has run out, and "other" is addressed to somebody else.
        File.WriteAllText(Path.Combine(server.Folder, "letters.json"), """
            { "typo": { "title": "Typo", "goods": { "diamond": 5 } }, "hello": { "title": "Hello", "goods": { "diamonds": 5 } }, "old": { "title": "Old", "until": "2020-01-01" }, "other": { "title": "Other", "to": ["Zoe"] } }
            """);
        var ann = server.Connect("ann");
        // A rise of 20 on the day before. As ann is the only one in that ranking, its prize has to
        // name her place 1.
        server.Change(store => store.Change("INSERT INTO power_rise (day, player, rise) VALUES ($1, $2, 20)", PowerRise.Day - 1, ann.PlayerID));
        server.Restart();
        var again = server.Connect("ann");
        // The mails may come a moment after the start, so the test keeps asking until both are
        // there.
        Patience.Until(() => mails().Count == 2);
        Assert.Equal(["Hello", "Rising today"], mails().Select(mail => mail.title_).Order());
        var prize = mails().Single(mail => mail.title_ == "Rising today");
        // The space after the number matters: without it place 10 would pass as well.
        Assert.Contains("place 1 ", prize.context_);
        var bob = server.Connect("bob");
        // A stranger who knows the mail's number gets nothing, and his attempt must not use up the
        // prize that ann fetches next.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, bob.Ask(new CashMailGoods(bob.PlayerID, prize.mailid_)).getErrorCode());
        Assert.Equal([110L, 450L], CashMailGoods.Answer.read(again.Ask(new CashMailGoods(again.PlayerID, prize.mailid_))).goods.Select(goods => goods.quantity_));
        Assert.Equal(ErrorCodes.Ec_Already_Handled, again.Ask(new CashMailGoods(again.PlayerID, prize.mailid_)).getErrorCode());

        server.Restart();
        var third = server.Connect("ann");
        third.Ask(new GetBackpack(third.PlayerID));
        // Letter and prize were sent at the last start. Another start must not send them again, so
        // there are still two.
        Assert.Equal(2, mails(third).Count);

        LinkedList<MailPack> mails(Peer? peer = null) => GetMails.Answer.read((peer ?? again).Ask(new GetMails(again.PlayerID, English))).mails;
    }

    [Fact]
    public void Achievements_go_from_level_to_level_and_pay_each()
    {
        var ann = server.Connect("ann");
        server.Change(store => store.Change("UPDATE player SET level = 12"));

        Assert.Equal((1, 10, 1), find());
        // The first level pays 10 on top of the 100 that a player begins with.
        Assert.Equal(110, CashAchievement.Answer.read(ann.Ask(new CashAchievement(ann.PlayerID, 1, 1))).diamonds);
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashAchievement(ann.PlayerID, 1, 1)).getErrorCode());
        // Once a level is paid, the list shows the next one. Status 1 marks a level that can be
        // cashed.
        Assert.Equal((2, 20, 1), find());
        ann.Ask(new CashAchievement(ann.PlayerID, 1, 2));
        // Level 3 is shown with status 2, as the player hasn't reached it yet; cashing it is
        // refused with the same code as cashing one twice.
        Assert.Equal((3, 30, 2), find());
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashAchievement(ann.PlayerID, 1, 3)).getErrorCode());

        (int, int, int) find()
        {
            var level = GetAchievements.Answer.read(ann.Ask(new GetAchievements(ann.PlayerID))).achievements.First(achievement => achievement.type_ == 1);
            return (level.level_, level.award_, level.cashstatus_);
        }
    }

    [Fact]
    public void What_is_no_longer_offered_is_refused_to_who_ordered_it()
    {
        var ann = server.Connect("ann");
        // The order is written straight into the store, because a product that isn't offered can't
        // be ordered through the server.
        server.Change(store => store.Change("INSERT INTO product_order (id, player, product, time) VALUES (7, $1, 999999, 0)", ann.PlayerID));
        Assert.Equal(ErrorCodes.Ec_Purchase_Closed, ann.Ask(new GetPurchaseResult(ann.PlayerID, 7, 14)).getErrorCode());
    }

    private static BattleRewards rewardsOf(Store store, Economy economy)
    {
        // All services share the store and the economy that are passed in, so a test can hand over
        // an economy with changed rules and still work on the server's data.
        var (holdings, tallies, book) = (new Holdings(store, economy), new Tallies(store), new GoodsBook(new ScriptDataManager().goodsData));
        var players = new Players(store, economy, book, holdings, tallies, new GuildTechs(store, RuleFile.Read<GuildRules>("guilds")), new PowerRise(store));
        return new BattleRewards(players, economy, holdings, new Medals(store, players, tallies), new Meetings(store));
    }

    /// <summary>
    /// Price and number are absurd on purpose of no use to the buyer: the purchase test expects the
    /// server's own amount in spite of them.
    /// </summary>
    private static OrderProduct order(Peer peer, int product) =>
        new(peer.PlayerID, 14, new ProductPack { id_ = product, price_ = 1, number_ = 99999 }, "", 0, 0, "", "", 1, 0);
}
