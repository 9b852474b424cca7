namespace Ostrel.Game.Tests;

/// <summary>What players are worth to their side, as the list of players and the result show it.</summary>
public sealed class MeritTests
{
    /// <summary>In the first round everybody's army is large enough: 80 for who has kept his lane.</summary>
    [Fact]
    public void Only_creeps_that_got_through_his_lane_cost_a_player_merits()
    {
        // A creep of the first one's lane falls at his king. With it fall a fighter of the other one and a monster that he has sent.
        FightResult.Death[] deaths = [new(Table.idOf(1, 1, 1, (int)Table.IDType.ComputeMonster), 0, 1), new(Table.idOf(7, 1, 1), 0, 1), new(Table.idOf(7, 1, 2), 0, 1)];
        using TableOfTwo battle = new((_, answer) => answer(new FightResult(0, KingPos.Unk, 0, [new(1, 0, 0, 0), new(7, 0, 0, 0)], deaths, [new(0, 1000, 1000)])));
        battle.build(0);
        battle.build(1);
        battle.endFight();

        Assert.Equal([40, 80], battle.seats.Select(static seat => seat.Merits));
    }

    /// <summary>The game brings its own server, and its rules count both lanes of a player where two play against two. Each gets half a wave.</summary>
    [Fact]
    public void An_army_as_large_as_its_wave_takes_is_worth_as_much_wherever_the_server_runs()
    {
        const int FirstRated = 4;
        using TestBattle game = new();
        game.table.ruleID = Table.Rule2V2;
        using TableOfTwo battle = new();
        var troops = battle.data.levelInfoDic[FirstRated].troops;
        var kind = battle.data.monsterBasicDic.Values.First(kind => kind is { isWoodMonster: false, isHero: false } && kind.destroyGold > 0 && troops % kind.destroyGold == 0);
        battle.seats[0].Ledger.Army = [.. Enumerable.Repeat(new PlayerMonsterPack { name_ = kind.name }, troops / kind.destroyGold)];
        while (battle.table.Round <= FirstRated)
        {
            battle.build(0);
            battle.build(1);
            battle.endFight();
        }

        Assert.Equal(80, battle.seats[0].Merits);
    }
}
