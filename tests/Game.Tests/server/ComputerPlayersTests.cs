using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Seats that the server's computer plays.</summary>
public sealed class ComputerPlayersTests : IDisposable
{
    private const int Round = 12, BossRound = 20, LastRound = 25;

    private TableOfTwo battle = new(opponent: OstrelDef.DifficultyLevel.Normal);

    private KingState king => battle.table.KingOf(KingPos.East);

    public void Dispose()
    {
        Clock.Ahead = TimeSpan.Zero;
        battle.Dispose();
    }

    /// <summary>They keep lumber back for it.</summary>
    [Fact]
    public void A_king_of_computers_is_raised_while_he_is_hurt_and_treated_once()
    {
        while (battle.table.Round < Round)
        {
            battle.build(0);
            battle.endFight();
        }

        battle.build(0);
        Assert.Equal(0, afterBlow(1));
        var raised = afterBlow(10);
        while (raised == 0 && battle.table.Round < LastRound)
        {
            // The lumber had just gone for something else.
            king.HitPoints = king.Most;
            battle.endFight();
            battle.build(0);
            raised = afterBlow(10);
        }

        Assert.InRange(raised, 1, 8);
        Assert.Equal(raised, afterBlow(0));

        king.HitPoints = king.Most / 20;
        afterBlow(1);
        Assert.True(battle.seats[1].HasTreatedKing);
        Assert.True(king.HitPoints > king.Most / 20);
    }

    /// <summary>Or whoever did nothing against one would have the medal for kills.</summary>
    [Fact]
    public void What_a_computer_has_killed_counts_to_the_end()
    {
        const int Kills = 7;
        battle.build(0);
        battle.endFight(new SyncPack { playerid_ = battle.seats[1].PlayerID, killmonstercount_ = Kills });
        battle.build(0);
        Assert.Equal(Kills, battle.seats[1].Kills.Count);
    }

    [Fact]
    public void What_they_build_is_shown_to_whoever_comes_back_meanwhile()
    {
        Clock.Ahead = TimeSpan.FromSeconds(20);
        battle.table.Tick();
        var shown = battle.table.Sync(battle.seats[0], new SyncMonsters(battle.table.RoundNow(), new MonsterSyncReqPack())).Found().changes;
        Assert.NotEmpty(shown.newplayermonsters_);

        // And that they have paid for it.
        var worth = shown.newplayermonsters_.Sum(unit => battle.data.needMonsterBasic(unit.name_).destroyGold);
        Assert.InRange(shown.syncinfolist_.Single(purse => purse.playerid_ == battle.seats[1].PlayerID).gold_, 0, Economy.Load().Battle.StartGold - worth);
    }

    /// <summary>What they have left over would flood the next round with creeps.</summary>
    [Fact]
    public void Against_a_boss_a_king_is_raised_before_anybody_hits_him()
    {
        fightWithLumberFor(levels: 1, BossRound);
        Assert.NotEqual(0, afterBlow(0));
    }

    /// <summary>Else a full purse would make him five times as strong within a minute.</summary>
    [Fact]
    public void In_one_fight_a_king_gains_few_levels_of_health()
    {
        var most = RobotData.load().kingHealthLevelsInFight;
        fightWithLumberFor(2 * most, LastRound);
        var before = king.HealthLevel;
        for (var second = 0; second < 10; second++)
        {
            afterBlow(6);
        }

        Assert.InRange(king.HealthLevel - before, 1, most);
    }

    [Theory]
    [InlineData(OstrelDef.DifficultyLevel.Hard, true)]
    [InlineData(OstrelDef.DifficultyLevel.Normal, false)]
    public void Only_the_strongest_draw_from_the_best_fighters(OstrelDef.DifficultyLevel level, bool drawsBest)
    {
        var data = RobotData.load();
        using var duel = new TableOfTwo(opponent: level);
        string[] drawn = [.. Enumerable.Range(0, 20).SelectMany(_ => duel.table.DrawFighters(duel.seats[1], 0))];
        Assert.Equal(drawsBest, drawn.All(data.goodMonsters.Contains));
    }

    /// <summary>Some computers have hardly any lumberjacks: tries battles until one has lumber for so many levels of health in that round's fight.</summary>
    private void fightWithLumberFor(int levels, int round)
    {
        while (battle.seats[1].Purse.Lumber < levels * battle.table.PriceOf(KingMananger.UPKingType.UpHP).Lumber)
        {
            battle.Dispose();
            battle = new(opponent: OstrelDef.DifficultyLevel.Normal);
            while (battle.table.Round < round)
            {
                battle.build(0);
                battle.endFight();
            }

            battle.build(0);
        }
    }

    /// <summary>The king's level a second after he has lost so many percent.</summary>
    private int afterBlow(int percent)
    {
        king.Hit(king.Most * percent / 100);
        Clock.Ahead += TimeSpan.FromSeconds(1);
        battle.table.Tick();
        return king.HealthLevel;
    }
}
