/*
 * Tests how an AgentManager walks, cleans and reports on its units. add() puts a monster on the
 * field, ties it to a TestFighter and hands that to the manager; the tests then change the
 * monsters or their targets and ask the manager again.
 */
namespace Ostrel.Game.Tests;

public sealed class AgentManagerTests : IDisposable
{
    private readonly UnitField field = new();
    private readonly AgentManager<TestFighter> manager = new();

    public void Dispose() => field.Dispose();

    private TestFighter add(int id, int x = 0, int z = 0)
    {
        var unit = field.add(new TestFighter(), field.battle.put(field.battle.kind("unit"), 1, id), UnitField.at(x, z));
        manager.addAgent(unit, unit.monster, 1);
        return unit;
    }

    /// <summary>Clients hear of units in different orders and must still walk them in the same one.</summary>
    [Fact]
    public void Units_are_walked_by_the_low_part_of_their_ids()
    {
        add(6);
        add(1029, 6000);
        // 5 is added last but walked first: 1029 is 1024 + 5, so its low part ties with 5 and lies
        // before 6.
        add(5, 12000);
        List<int> walked = [];
        manager.executeAction(unit => walked.Add(unit.monster.monsterID));
        Assert.Equal([5, 1029, 6], walked);
    }

    [Fact]
    public void A_walk_refuses_changes_and_a_failing_one_leaves_the_manager_usable()
    {
        Faults.Expect("invalid call when loop executing");
        var unit = add(5);
        manager.executeAction(_ => manager.removeAgent(5, 1));
        manager.executeAction(_ => manager.cleanAll(1));
        Assert.Equal(1, manager.agentCount);

        // Had the exception left the manager marked as walking, the cleanAll after it would be
        // refused like the one above.
        Assert.Throws<InvalidOperationException>(() => manager.executeAction(_ => throw new InvalidOperationException()));
        manager.cleanAll(1);
        Assert.Equal((0, null), (manager.agentCount, unit.getMonsterData()));
    }

    [Fact]
    public void The_view_follows_the_creep_that_has_come_farthest()
    {
        AgentAndTransform[] way = [new() { transformName = "wp1", posV2 = UnitField.at(30_000, 0) }, new() { transformName = "wp2", posV2 = UnitField.at(60_000, 0) }];
        // Unit 13 stands farthest along, but its target is a monster and not a way point, so 12
        // leads, and 11 once 12 is dead.
        TestFighter[] units = [add(10, 1000), add(11, 31_000), add(12, 40_000), add(13, 50_000)];
        Assert.Null(manager.getViewFollowCreep(way));

        foreach (var (unit, target) in units.Zip([way[0], way[1], way[1], new AgentAndTransform { monster = units[0].monster }]))
        {
            unit.setTarget(target);
        }

        Assert.Same(units[2].monster, manager.getViewFollowCreep(way));
        units[2].monster.setDead(Monster.DeadCaller.Network);
        Assert.Same(units[1].monster, manager.getViewFollowCreep(way));
    }

    [Fact]
    public void Dots_show_what_lives_as_long_as_there_is_room()
    {
        add(10).monster.residualHP_ = 50;
        add(11, 6000).monster.setDead(Monster.DeadCaller.Network);
        add(12, 12_000).monster.leaked = true;
        add(13, 18_000);
        var dots = new PlayerControllerLogic.MapInfo[2];
        var next = 0;
        // With true only the leaked 12 gets a dot, though there is room for two.
        manager.saveMapInfo(true, 2, 0, KingPos.Unk, 2, dots, ref next, out _);
        Assert.Equal((1, 12, 2, 200), (next, dots[0].monsterID, dots[0].color, dots[0].hp));

        next = 0;
        // Now 10 comes first and the array is full at two. Hit points are told in parts of 200, so
        // 50 of 100 become 100.
        manager.saveMapInfo(false, 2, 1, KingPos.West, 2, dots, ref next, out _);
        Assert.Equal((2, 10, 0, 100), (next, dots[0].monsterID, dots[0].color, dots[0].hp));
    }
}
