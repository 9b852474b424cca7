using System.Reflection;

namespace Ostrel.Game.Tests;

/// <summary>Nothing of a battle reaches the next one in the same process.</summary>
public sealed class NextBattleTests : IDisposable
{
    private const int FightFrames = 10 * FrameManager.kFixedFrameCount;

    /// <summary>What may differ after a battle: the program's own clocks, and choices that are kept on purpose.</summary>
    private static readonly string[] lasting =
    [
        "Logger.frameID_", "Logger.frameTicks", "Logger.dirty_", "Logger.lastDirtyFrameID_", "ComputeContext.framesFinal", "BattleMode.is1V1",
        "BattleMode.pvcDifficulty", "LinkIdentity.high32_",
    ];

    public void Dispose() => SceneSwitcher.change(SceneSwitcher.k1V1, null, null);

    [Fact]
    public void Units_show_again_where_not_everything_is_visible()
    {
        var first = play(4, false, FightFrames);

        Assert.True(first.Count > 3, string.Join(' ', first));
        Assert.Equal(first, play(4, false, FightFrames));
    }

    [Fact]
    public void A_fight_changes_no_static_value_and_not_the_player_who_lives_on()
    {
        play(1, false, 0);
        var before = lastingValues();
        play(2, true, FightFrames);

        // A table that is read on first use wasn't there before.
        var after = lastingValues();
        Assert.Equal([], before.Keys.Where(name => after.GetValueOrDefault(name) != before[name]).Except(lasting));
    }

    /// <summary>Fights for a while, and then a king falls; without a fight the battle is just left.</summary>
    /// <returns>The units that the local player sees at the end.</returns>
    private static List<string> play(int seed, bool fourAgainstFour, int fightFrames)
    {
        ComputerBattle.loadTables();
        var battle = new ComputerBattle(new ComputerBattle.Setup(fourAgainstFour, seed, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false);
        App.allVisible = false;
        for (var fought = 0; fought < fightFrames; fought += battle.table.isFighting() ? 1 : 0)
        {
            battle.fixedUpdate();
            LogicTime.incFrameCount();
        }

        Frame.Step(0.01f);
        List<string> seen = [];
        foreach (var monster in battle.table.monsters)
        {
            if (monster.needRender)
            {
                seen.Add(monster.name);
            }
        }

        if (fightFrames > 0)
        {
            BattleManager.pvcShowDown(KingPos.East);
        }

        battle.end();
        return seen;
    }

    /// <summary>All numbers, switches and texts that the game keeps in static fields, also in arrays, and those of the local player.</summary>
    private static Dictionary<string, string> lastingValues()
    {
        Dictionary<string, string> values = [];
        foreach (var type in typeof(Battle).Assembly.GetTypes().Concat(typeof(App).Assembly.GetTypes()).Where(type => !type.ContainsGenericParameters))
        {
            keep(type, BindingFlags.Static, null);
        }

        keep(typeof(Player), BindingFlags.Instance, PlayerManager.myPlayer);
        return values;

        void keep(Type type, BindingFlags kind, object? owner)
        {
            foreach (var field in type.GetFields(kind | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var value = field.GetValue(owner);
                if (value is Array { Rank: 1 } list && isPlain(list.GetType().GetElementType()))
                {
                    values[$"{type.Name}.{field.Name}"] = string.Join(' ', list.Cast<object>());
                }
                else if (isPlain(field.FieldType))
                {
                    values[$"{type.Name}.{field.Name}"] = $"{value}";
                }
            }
        }

        static bool isPlain(Type? type) => type is { IsPrimitive: true } or { IsEnum: true } || type == typeof(string);
    }
}
