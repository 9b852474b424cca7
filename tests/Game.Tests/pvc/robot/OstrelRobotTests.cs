/*
 * Drives the computer player through a FakeTable, which supplies clock, lumber and choices and
 * writes down the orders it gets. Most tests call begin() to seat a player and let him wake, then
 * play() to move the clock and update the robot, and compare the list of orders, whose sequence
 * matters. The last two tests skip the robot and call TechUpgrade and BuildHero directly.
 */
namespace Ostrel.Game.Tests;

public sealed class OstrelRobotTests
{
    private const byte Seat = 7;

    private readonly FakeTable table = new();
    private readonly OstrelRobot robot = new();

    /// <summary>Plays seconds, with two frames in each.</summary>
    private void play(int seconds, int round, byte step = TestBattle.BuildStep)
    {
        // Both updates see the same second, as frames of a real battle do. The tests below expect
        // one stage of a fighter per second, so work repeated in the second frame would show up as
        // an extra order.
        for (var i = 0; i < seconds; i++)
        {
            table.second = (table.second + 1) % 60;
            robot.update(round, step);
            robot.update(round, step);
        }
    }

    private void begin(OstrelDef.DifficultyLevel level = OstrelDef.DifficultyLevel.Normal, params string[] choices)
    {
        table.choices = choices;
        robot.addPlayer(table, Seat, Seat, OstrelTable.OneAgainstOne, level);
        // The player needs some seconds to wake, so these pass in a fight step. Clearing the
        // orders afterwards leaves each test only what it caused itself.
        play(9, 1, TestBattle.FightStep);
        table.orders.Clear();
    }

    [Fact]
    public void Players_begin_3_to_12_seconds_after_the_battle()
    {
        // The delay comes from the table's ms and the seat. The three cases fit 3 + (ms + seat) %
        // 10: 9 and 1 give 3, 2 and 2 give 7, 6 and 3 give 12.
        foreach (var (seat, ms) in new[] { ((byte)1, 9), ((byte)2, 2), ((byte)3, 6) })
        {
            table.ms = ms;
            robot.addPlayer(table, seat, seat, OstrelTable.FourAgainstFour, OstrelDef.DifficultyLevel.Normal);
        }

        play(20, 1);

        Assert.Equal(new Dictionary<long, int> { [1] = 3, [2] = 7, [3] = 12 }, table.awakeSince);
    }

    [Fact]
    public void A_fighter_is_taken_through_its_stages_and_kept_when_an_upgrade_is_refused()
    {
        begin(choices: "1_kulou");

        play(1, 2);
        // A refused upgrade is still written down as an order. That is why the first stage appears
        // twice: the robot must keep the fighter as 1_kulou and ask again, not go on as if he had
        // grown.
        table.refusesUpgrades = true;
        play(1, 2);
        table.refusesUpgrades = false;
        play(2, 2);

        Assert.Equal(["build 1_kulou", "1_kulou to 1_kulougongshou", "1_kulou to 1_kulougongshou", "1_kulougongshou to 1_kuloushengong"], table.orders);
    }

    /// <summary>He is told of them in each frame, also while he upgrades them.</summary>
    [Fact]
    public void Who_comes_back_goes_on_with_the_fighters_that_stand_there()
    {
        begin(choices: "1_kulou");
        table.kind("1_kulou").type = MonsterBasic.Type.PLAYER_MONSTER;
        table.troops = 500;

        // In the second pass 71 is still reported as 1_kulou, although his first upgrade was
        // ordered a second before. The robot must hold on to what it knows, or it would order that
        // stage again.
        for (var second = 0; second < 2; second++)
        {
            robot.takeOver(Seat, 71, "1_kulou", 61000, 101000, 1);
            robot.takeOver(Seat, 72, OstrelTable.FirstHero, 64000, 101000, 1);
            play(1, 11);
        }

        Assert.Equal([$"{OstrelTable.FirstHero} to {OstrelTable.FirstHero}", "1_kulou to 1_kulougongshou", "1_kulougongshou to 1_kuloushengong"], table.orders);
    }

    [Fact]
    public void A_better_opening_replaces_what_stands_there()
    {
        begin(choices: "6_niutouren");

        play(1, 1);
        // The new first choice turns up while the old fighter stands. He has to be sold before the
        // other is built, and only then do the stages follow.
        table.choices = ["1_xueren", "6_niutouren"];
        play(3, 1);

        Assert.Equal(["build 6_niutouren", "sell", "build 1_xueren", "1_xueren to 1_xuerenqiangbing", "1_xuerenqiangbing to 1_xueshanfeihu"], table.orders);
    }

    [Fact]
    public void An_idiot_sits_out_some_rounds()
    {
        begin(OstrelDef.DifficultyLevel.Idiot, "6_niutouren");
        table.troops = 0;

        // Where is lazy: the rounds are played while Assert.Equal reads the result. Reading it
        // again would play ten more rounds on the same robot.
        var built = Enumerable.Range(1, 10).Where(round =>
        {
            table.orders.Clear();
            play(1, round);
            return table.orders.Count > 0;
        });

        // The seat and the clock give which of rounds 3 to 5; round 9 is played as a boss's.
        Assert.Equal([1, 2, 3, 5, 6, 8], built);
    }

    /// <summary>
    /// In round 8 a leak in round 7 or 8 stops technology, one in round 6 no longer does. Round 9
    /// stops it without a leak, and in round 12 even a leak in the same round doesn't.
    /// </summary>
    [Theory]
    [InlineData(8, 0, true)]
    [InlineData(8, 6, true)]
    [InlineData(8, 7, false)]
    [InlineData(8, 8, false)]
    [InlineData(9, 0, false)]
    [InlineData(12, 12, true)]
    public void Technology_rests_after_a_leak_and_before_a_boss(int round, int leakRound, bool works)
    {
        begin();
        table.lumber = 50;
        table.leakRound = leakRound;

        play(1, round);

        Assert.Equal(works, table.orders.Contains("technology"));
    }

    /// <summary>
    /// With two fellers in round 3 the third is due, but 50 lumber goes to technology first. Concat
    /// joins the orders, so a second one would fail the case as well, and an empty text means that
    /// none was given.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 2, 0, 0, "lumberjack")]
    [InlineData(3, 3, 3, 0, 50, "")]
    [InlineData(3, 3, 2, 0, 50, "technology")]
    [InlineData(7, 20, 0, 0, 50, "")]
    [InlineData(1, 40, 7, 14, 50, "technology")]
    [InlineData(1, 40, 7, 15, 50, "")]
    public void Technology_and_lumberjacks_follow_the_player_s_schedule(byte pace, int round, int fellers, int tech, int lumber, string order)
    {
        table.fellers = fellers;
        table.tech = tech;
        table.lumber = lumber;
        var info = new OstrelDef.OstrelInfo { averageTech = pace, round = round, step = TestBattle.BuildStep };

        new TechUpgrade(table).upgrade(Seat, Seat, info, table, OstrelDef.DifficultyLevel.Normal, 0);

        Assert.Equal(order, string.Concat(table.orders));
    }

    /// <summary>
    /// As many ranged as melee fighters still give the ranged army's hero. An exclusiveName1 on the
    /// fighters' limits rules him out, even when the ranged are more.
    /// </summary>
    [Theory]
    [InlineData(1, 1, null, "h_shefanvyao")]
    [InlineData(1, 2, null, "h_conglinshouhuzhe")]
    [InlineData(2, 1, "h_shefanvyao", "h_conglinshouhuzhe")]
    public void The_hero_suits_the_army_and_grows_with_the_troops(int ranged, int melee, string? excluded, string hero)
    {
        var player = table.player(Seat);
        player.linfo.freeFood = 10;
        player.linfo.gold = 100;
        table.kind("h_conglinshouhuzhe").gold = 25;
        table.kind("archer").attackRange = 250;
        for (var i = 0; i < ranged + melee; i++)
        {
            player.monsters.add(new OstrelDef.OstrelMonster
            {
                posX = 1000000,
                basic = table.kind(i < ranged ? "archer" : "knight"),
                limit = new OstrelMonsterLimit { exclusiveName1 = excluded },
            });
        }

        var heroes = new BuildHero();
        // Each success is followed by a call with nothing changed, which must return false;
        // otherwise the hero would be bought or raised again at each call. Only the 500 troops
        // make the upgrade due.
        Assert.True(heroes.build(player, table, null));
        Assert.False(heroes.build(player, table, null));
        table.troops = 500;
        Assert.True(heroes.build(player, table, null));
        Assert.False(heroes.build(player, table, null));

        Assert.Equal(["build " + hero, hero + " to " + hero], table.orders);
    }
}
