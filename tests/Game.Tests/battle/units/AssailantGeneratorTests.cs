/*
 * Feeds a generator with two groups of monsters and records in Lane which one it builds in which
 * frame. The generator is asked once a frame, so the record shows both the order and the gap of
 * three frames.
 */
namespace Ostrel.Game.Tests;

public sealed class AssailantGeneratorTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly Lane lane = new();

    private sealed class Lane : CreepGenerator
    {
        public readonly List<(string, int)> built = [];

        public void buildCreep(Monster m) => built.Add((m.basicName, LogicTime.frameCount));
    }

    public void Dispose() => battle.Dispose();

    private Monster make(string name, byte farOrNear)
    {
        var kind = battle.kind(name);
        kind.farOrNear = farOrNear;
        return battle.put(kind);
    }

    [Fact]
    public void Near_wood_monsters_come_first_and_far_ones_last()
    {
        AssailantGenerator generator = new(lane);
        var start = LogicTime.frameCount;
        generator.initGenerator([make("C", 2), make("D", 1)], [make("A", 1), make("B", 2)]);
        for (var i = 0; i < 20; i++)
        {
            generator.generatePerioldly();
            Assert.Equal(lane.built.Count == 4, generator.isCompleted());
            battle.frames(1);
        }

        // farOrNear splits the second group alone: A (1) opens and B (2) closes, with C and D
        // between them in list order.
        Assert.Equal([("A", start), ("C", start + 3), ("D", start + 6), ("B", start + 9)], lane.built);
    }
}
