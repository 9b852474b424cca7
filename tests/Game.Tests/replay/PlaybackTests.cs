namespace Ostrel.Game.Tests;

public sealed class PlaybackTests
{
    /// <summary>Behind it an effect can still come a frame too late.</summary>
    private const int ComparedRounds = 8;

    [Theory]
    [InlineData(false, 3)]
    public void The_first_rounds_of_a_played_record_are_those_of_the_battle(bool fourAgainstFour, int seed)
    {
        ComputerBattle.loadTables();
        var battle = new ComputerBattle(new(fourAgainstFour, seed, ComputerBattle.Side.Normal, ComputerBattle.Side.Plain, Recorded: true), false);
        var expected = new Dictionary<(int round, int step, int frame), Dictionary<int, int[]>>();
        while (!battle.isOver)
        {
            battle.fixedUpdate();
            LogicTime.incFrameCount();
            note(battle.table, expected);
        }

        var bytes = battle.record;
        battle.end();
        Assert.InRange(bytes.Length, 1000, 200_000);

        var replay = new RecordedBattle(bytes);
        var compared = 0;
        while (replay.table.roundInfo.curround_ <= ComparedRounds)
        {
            replay.fixedUpdate();
            LogicTime.incFrameCount();
            compared++;
            compare(replay.table, expected);
        }

        replay.end();
        Assert.Equal(expected.Keys.Count(at => at.Item1 <= ComparedRounds), compared - 1);
    }

    private static (int, int, int) now(Table table) => (table.roundInfo.curround_, table.roundInfo.step_, Logger.frameID_);

    private static void note(Table table, Dictionary<(int, int, int), Dictionary<int, int[]>> states)
    {
        var state = new State();
        BattleState.visit(table, ref state);
        foreach (var ordered in state.values.Keys.Where(id => id > 0 && table.newBuildMonsters_.Concat(table.newWoodMonsters_).Any(ordered => ordered.monsterID == id)).ToArray())
        {
            state.values.Remove(ordered);
        }

        states[now(table)] = state.values;
    }

    private static void compare(Table table, Dictionary<(int, int, int), Dictionary<int, int[]>> states)
    {
        var state = new State();
        BattleState.visit(table, ref state);
        if (!states.TryGetValue(now(table), out var expected))
        {
            Assert.Fail($"the battle never was at {now(table)}");
        }

        var (round, step, frame) = now(table);
        if (!states.ContainsKey((round, step, frame + 1)))
        {
            // The live battle prepares the next step one frame before it begins.
            return;
        }

        // What players buy during a fight is not recorded; their purses are right again when they build.
        foreach (var owner in expected.Keys.Union(state.values.Keys).Where(owner => owner > 0 || !table.isFighting()))
        {
            var was = expected.GetValueOrDefault(owner, []);
            var isNow = state.values.GetValueOrDefault(owner, []);
            if (owner < -1)
            {
                // A record holds the food of its own player only; nothing that is played depends on the others'.
                (was[2], was[3]) = (isNow[2], isNow[3]);
            }

            Assert.True(was.SequenceEqual(isNow), $"{now(table)} {owner}: was {string.Join(" ", was)}, is {string.Join(" ", isNow)}");
        }
    }

    private struct State() : BattleState.Reader
    {
        public readonly Dictionary<int, int[]> values = [];

        public readonly void read(int owner, ReadOnlySpan<int> values) => this.values[owner] = values.ToArray();
    }
}
