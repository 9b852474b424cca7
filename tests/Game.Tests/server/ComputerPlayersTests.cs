using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Seats that the server's computer plays.</summary>
public sealed class ComputerPlayersTests : IDisposable
{
    private const int Round = 12, BossRound = 20, LastRound = 25;

    private readonly TableOfTwo battle = new(opponent: OstrelDef.DifficultyLevel.Normal);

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

    /// <summary>What they have left over would flood the next round with creeps.</summary>
    [Fact]
    public void Against_a_boss_a_king_is_raised_before_anybody_hits_him()
    {
        while (battle.table.Round < BossRound)
        {
            battle.build(0);
            battle.endFight();
        }

        // The lumber may just have gone for something else.
        battle.build(0);
        Assert.Contains(Enumerable.Range(0, 50), _ => afterBlow(0) > 0);
    }

    /// <summary>On a bad day they are no better than the next weaker ones.</summary>
    [Theory]
    [InlineData(OstrelDef.DifficultyLevel.Hard, true)]
    [InlineData(OstrelDef.DifficultyLevel.Normal, false)]
    public void Only_the_strongest_draw_from_the_best_fighters(OstrelDef.DifficultyLevel level, bool drawsBest)
    {
        var data = RobotData.load();
        TableOfTwo goodDay;
        while (data.levelToday(level, (goodDay = new TableOfTwo(opponent: level)).table.ID, OstrelTable.OneAgainstOne) != level)
        {
            goodDay.Dispose();
        }

        using (goodDay)
        {
            string[] drawn = [.. Enumerable.Range(0, 20).SelectMany(_ => goodDay.table.DrawFighters(goodDay.seats[1], 0))];
            Assert.Equal(drawsBest, drawn.All(data.goodMonsters.Contains));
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
