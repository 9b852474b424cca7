using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>What a table makes of its referee's result.</summary>
public sealed class JudgedTableTests
{
    /// <summary>Tables look at their kings four times a second, and players may say in between that the fight is over.</summary>
    [Fact]
    public void The_last_blow_of_a_fight_counts()
    {
        using TableOfTwo battle = new(static (_, answer) => answer(new FightResult(10, KingPos.Unk, 0, [new(1, 0, 0, 0), new(7, 0, 0, 0)], [], [new(0, 1000, 1000), new(10, 900, 1000)])));
        battle.build(0);
        battle.build(1);
        Clock.Ahead += TimeSpan.FromMilliseconds(700);
        battle.endFight();

        Assert.Equal((2, 900), (battle.table.Round, battle.table.KingOf(KingPos.East).HitPoints));
    }

    /// <summary>He would have two reports in each round.</summary>
    [Fact]
    public void Nobody_ends_a_build_step_in_the_midst_of_a_fight()
    {
        using TableOfTwo battle = new(static (_, _) => { });
        battle.build(0, "1_xueren");
        battle.build(1);
        battle.build(0);

        Assert.False(battle.seats[0].HasReported);
        Assert.Single(battle.seats[0].Army.myplayermonsters_);
    }

    /// <summary>If nobody believes his report the fighter is back, and each client sees another fight.</summary>
    [Fact]
    public void No_creep_has_the_number_of_a_fighter_who_was_sold()
    {
        using TableOfTwo battle = new(static (_, answer) => answer(new FightResult(0, KingPos.Unk, 0, [new(1, 0, 0, 0), new(7, 0, 0, 0)], [], [new(0, 1000, 1000)])));
        battle.build(0, "1_xueren");
        battle.build(1);
        battle.endFight();
        var (seat, number) = (battle.seats[0], battle.seats[0].Army.myplayermonsters_.Single().id_);
        RoundInfoPack now = new() { curround_ = 2, step_ = (byte)battle.table.Step };
        battle.table.Sell(seat, new SellFighter(number, now, 0, 0, 0));

        Assert.Throws<Refusal>(() => battle.table.SendWoodMonster(seat, new SendWoodMonster(new WoodMonsterPack { id_ = number, name_ = "7_minbing" }, now, 0, 0, 0)));
    }

    /// <summary>Whoever sees his king fall may leave before the referee has said so.</summary>
    [Fact]
    public void A_battle_that_is_over_stays_as_it_ended()
    {
        Action<FightResult?>? answer = null;
        using TableOfTwo battle = new((_, done) => answer = done);
        battle.build(0);
        battle.build(1);
        Clock.Ahead += TimeSpan.FromMilliseconds(700);
        battle.table.Leave(battle.seats[1]);
        answer.Found()(new FightResult(10, battle.seats[0].Side, 0, [], [], [new(0, 1000, 1000)]));

        Assert.Equal(battle.seats[0].Side, battle.table.Winner);
    }

    /// <summary>What he foresaw before a king grew stronger would take the new health away again.</summary>
    [Fact]
    public void A_king_keeps_the_health_of_a_new_level_until_the_referee_knows_of_it()
    {
        FightResult.Health[] course = [.. Enumerable.Range(0, 200).Select(static frame => new FightResult.Health(frame, 1000 + frame, 1000 + frame))];
        using TableOfTwo battle = new((_, answer) => answer(new FightResult(10_000, KingPos.Unk, 0, [], [], course)));
        battle.build(0);
        battle.build(1);
        Clock.Ahead += TimeSpan.FromMilliseconds(700);
        battle.table.SyncKings(battle.seats[0], new SyncKings(1, [], [], null, 0, 0));
        var before = battle.table.KingOf(battle.seats[0].Side).HitPoints;
        Assert.InRange(before, 1001, 1199);

        var told = battle.table.Upgrade(battle.seats[0], (byte)KingMananger.UPKingType.UpHP, 0).Found().kings.Found();
        Assert.True(battle.table.KingOf(battle.seats[0].Side).HitPoints > before);
        var own = battle.seats[0].Side == KingPos.East ? told.ekinghparray_ : told.wkinghparray_;
        Assert.All(own, foreseen => Assert.True(foreseen.hp_ > battle.table.KingOf(battle.seats[0].Side).HitPoints));
    }

    /// <summary>Four players order so often that the referee is always behind: their king's bar stood still while he was beaten.</summary>
    [Theory]
    [InlineData(KingMananger.UPKingType.UpAttack)]
    [InlineData(KingMananger.UPKingType.UpHP)]
    public void Kings_lose_health_while_the_referee_doesn_t_know_of_the_latest_order(KingMananger.UPKingType type)
    {
        FightResult.Health[] course = [.. Enumerable.Range(0, 400).Select(static frame => new FightResult.Health(frame, 4000 - (10 * frame), 4000 - (10 * frame)))];
        using TableOfTwo battle = new((_, answer) => answer(new FightResult(10_000, KingPos.Unk, 0, [], [], course)));
        battle.build(0);
        battle.build(1);
        battle.table.Upgrade(battle.seats[0], (byte)type, 0).Found();
        int[] before = [.. battle.seats.Select(seat => battle.table.KingOf(seat.Side).HitPoints)];
        Clock.Ahead += TimeSpan.FromMilliseconds(500);
        battle.table.SyncKings(battle.seats[0], new SyncKings(1, [], [], null, 0, 0));

        Assert.All(battle.seats, (seat, number) => Assert.InRange(battle.table.KingOf(seat.Side).HitPoints, 1, before[number] - 100));
    }

    /// <summary>He answers within the moment after which everybody carries the order out.</summary>
    [Fact]
    public void A_king_keeps_the_health_of_a_new_level_when_the_referee_knows_of_it_sooner_than_it_counts()
    {
        var orders = 0;
        using TableOfTwo battle = new((job, answer) =>
        {
            orders = job.Orders.Length;
            answer(new FightResult(10_000, KingPos.Unk, 0, [], [], [new(0, 4000, 4000)]));
        });
        battle.build(0);
        battle.build(1);
        Clock.Ahead += TimeSpan.FromSeconds(10);
        battle.table.Upgrade(battle.seats[0], (byte)KingMananger.UPKingType.UpHP, 0).Found();
        battle.table.SyncKings(battle.seats[0], new SyncKings(1, [], [], null, 0, 0));
        Assert.Equal(1, orders);
        Assert.True(battle.table.KingOf(battle.seats[0].Side).HitPoints > 4000);
    }

    /// <summary>A game that was started anew in a fight shows it from the beginning. Its kings lost health before a creep had reached them.</summary>
    [Theory]
    [InlineData(0, 3000)]
    [InlineData(4, 7000)]
    [InlineData(60, 10_000)]
    public void Whoever_catches_up_with_a_fight_is_told_of_the_kings_in_the_moment_that_he_shows(int secondsBehind, int health)
    {
        FightResult.Health[] course = [.. Enumerable.Range(0, 10).Select(static second => new FightResult.Health(second * FrameManager.kFixedFrameCount, 10_000 - (1000 * second), 9000))];
        using TableOfTwo battle = new((_, answer) => answer(new FightResult(10_000, KingPos.Unk, 0, [], [], course)));
        battle.build(0);
        battle.build(1);
        Clock.Ahead += TimeSpan.FromSeconds(7.2);
        AttackKingPack shown = new() { attackekings_ = [], attackwkings_ = [], deadmonsters_ = [], sendingtimems_ = NetNtp.currentTimeMillis() - (1000 * secondsBehind) };

        var told = battle.table.SyncKings(battle.seats[0], new SyncKings(1, [], [], shown, 0, 0)).kings;
        Assert.Equal((health, 3000), (told.ekinghp_, battle.table.KingOf(KingPos.East).HitPoints));
        Assert.All(told.ekinghparray_, foreseen => Assert.InRange(foreseen.hp_, health - 1000, health));
    }
}
