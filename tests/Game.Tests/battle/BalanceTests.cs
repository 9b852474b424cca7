namespace Ostrel.Game.Tests;

/// <summary>Trial fights with the shipped game data, on open ground and without heroes, kings or monsters bought with lumber.</summary>
public sealed class BalanceTests
{
    private const int LongestFight = 32 * 90;
    private const int FrontWidth = 9;

    private static readonly string[][] armies =
    [
        ["1_mingbingduizhang", "2_jingyinggongjianshou", "5_qishi", "6_shijiuqishi"],
        ["1_kulouwang", "3_jingyinglieren", "4_jumotouling", "2_leiguangqiangbing"],
        ["5_mojianshi", "6_xiaoqinglong", "1_egui", "1_anheiguipo"],
    ];

    private readonly ScriptDataManager data = ScriptDataManagerTests.load();

    /// <summary>An average player stands between the two: some rounds cost him something, and mistakes cost more.</summary>
    [Fact]
    public void Twice_the_expected_army_holds_its_lane_and_a_third_of_it_does_not()
    {
        foreach (var round in data.levelInfoDic.Values.Where(round => round.level >= 5 && round.level <= 17))
        {
            Assert.True(armies.Any(army => holds(mix(army, round.troops * 2), round)), $"nobody holds round {(int)round.level}");
            Assert.False(armies.All(army => holds(mix(army, round.troops / 3), round)), $"anybody holds round {(int)round.level}");
        }
    }

    [Fact]
    public void Nobody_holds_the_last_rounds()
    {
        const int MostGold = 26000;

        foreach (var round in Enumerable.Range(36, 5).Select(data.getLevelInfo))
        {
            Assert.DoesNotContain(armies, army => holds(mix(army, MostGold), round.Found()));
        }
    }

    [Fact]
    public void No_kind_alone_beats_every_mixed_army_of_the_same_worth()
    {
        var grown = data.scriptData.playerMonsterBasics.Where(kind => kind.upgradeMonsterNames == null && kind.destroyGold >= 250);
        foreach (var kind in grown.Where(kind => !kind.skillNames.Found().Any(name => data.getSkillComputer(name) is AttackAndMove)))
        {
            var alone = Enumerable.Repeat(kind, 2400 / kind.destroyGold).ToArray();

            Assert.True(armies.Any(army => fight(alone, mix(army, alone.Length * kind.destroyGold)) < 0.6), kind.name + " beats everyone");
        }
    }

    private bool holds(MonsterBasic[] army, LevelInfo round) => fight(army, [.. Enumerable.Repeat(data.needMonsterBasic(round.monsterName), round.number)]) > 0;

    /// <summary>One of each in turn, as long as the gold lasts.</summary>
    private MonsterBasic[] mix(string[] names, int gold)
    {
        List<MonsterBasic> army = [];
        while (names.Select(data.getMonsterBasic).FirstOrDefault(kind => kind.Found().destroyGold <= gold && army.Count(held => held == kind) <= army.Count / names.Length) is { } next)
        {
            army.Add(next);
            gold -= next.destroyGold;
        }

        return [.. army];
    }

    /// <summary>What the west keeps of its hit points, less what the east keeps: from 1 to -1.</summary>
    private double fight(MonsterBasic[] west, MonsterBasic[] east)
    {
        using var field = new UnitField(shipped: data);
        var sides = new[] { place(field, west, 1, -1), place(field, east, 5, 1) };
        field.battle.table.doRoundStartCompute();
        var before = sides.Select(strength).ToArray();
        field.runUntil(() => sides.Any(side => strength(side) == 0), LongestFight);
        return strength(sides[0]) / before[0] - strength(sides[1]) / before[1];
    }

    /// <summary>In rows, those who fight close by in front. A creep stands against the seat to which it was sent.</summary>
    private static Monster[] place(UnitField field, MonsterBasic[] army, byte seat, int side) =>
    [
        .. army.OrderBy(kind => (int)kind.attackRange).Select((kind, index) => field.fighter(kind, kind.isSystemMonster ? (byte)(6 - seat) : seat,
            UnitField.at(30_000 + side * (7600 + index / FrontWidth * 4200), (index % FrontWidth - FrontWidth / 2) * 4300)).monster),
    ];

    private static double strength(Monster[] side) => side.Where(monster => !monster.isDead).Sum(monster => Math.Max(0.0, monster.residualHP));
}
