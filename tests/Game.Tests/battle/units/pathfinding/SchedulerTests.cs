/*
 * Checks in which order and in which frame the path-finding queue hands out waiting units. Each
 * test fills the queue with units placed in a test battle and calls frame(), which takes what is
 * due now and then moves the frame count on, so each call stands for one frame. xUnit makes a new
 * instance for each test, so queue and battle begin empty, while version and frame count are
 * static and outlast a test.
 */
namespace Ostrel.Game.Tests;

public sealed class SchedulerTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly MonsterBasic kind;
    private readonly AstarDblQueue11 queue = new();

    public SchedulerTests() => kind = battle.kind("unit");

    public void Dispose()
    {
        // One test sets this static version; back at 0 it can't reach into the next test.
        BattleMode.logicVerFromServer = 0;
        battle.Dispose();
    }

    private AstarDblQueueObj unit(int id, byte seat = 1) => new(new AstarMonsterInGrid(null, battle.put(kind, seat, id)));

    private int[] frame()
    {
        var ids = new List<int>();
        // Null means that nothing more is due in this frame, though units may still wait: of seat
        // 1's forty, thirty come now and ten after the next count.
        while (queue.dequeue(out _) is { } obj)
        {
            ids.Add(obj.id);
        }

        LogicTime.incFrameCount();
        return [.. ids];
    }

    [Fact]
    public void A_seat_gets_thirty_units_a_frame_and_doesnt_hold_up_the_next_seat()
    {
        foreach (var id in Enumerable.Range(100, 40))
        {
            queue.enqeue(unit(id), true);
        }

        // Enqueued behind forty units of seat 1 and still out in the first frame, because the
        // limit counts by seat.
        queue.enqeue(unit(200, 2), true);

        Assert.Equal([.. Enumerable.Range(100, 30), 200], frame());
        Assert.Equal(Enumerable.Range(130, 10), frame());
    }

    [Fact]
    public void Units_to_look_at_later_wait_seventeen_frames_and_come_four_at_a_time()
    {
        foreach (var id in Enumerable.Range(100, 5))
        {
            queue.enqeue(unit(id), false);
        }

        for (var i = 0; i < 17; i++)
        {
            Assert.Empty(frame());
        }

        Assert.Equal([100, 101, 102, 103], frame());
        Assert.Equal([104], frame());
    }

    [Fact]
    public void A_removed_unit_that_comes_back_keeps_its_place()
    {
        AstarDblQueueObj[] units = [unit(100), unit(101), unit(102)];
        foreach (var obj in units)
        {
            queue.enqeue(obj, true);
        }

        queue.remove(units[0]);
        // 101 stays out. 100 comes back after 102 was enqueued and is still handed out before it.
        queue.remove(units[1]);
        queue.enqeue(units[0], true);
        Assert.Equal([100, 102], frame());
    }

    [Theory]
    [InlineData(11, new[] { 101, 100 })]
    [InlineData(10, new[] { 100, 101 })]
    public void Leaked_units_come_after_the_others_since_version_eleven(int version, int[] order)
    {
        BattleMode.logicVerFromServer = version;
        var leaked = unit(100);
        queue.enqeue(leaked, true);
        queue.enqeue(unit(101), true);
        // Set after both are enqueued, so the order has to follow from what the unit is when it's
        // taken out.
        leaked.m.monster.leaked = true;
        Assert.Equal(order, frame());
    }

    [Fact]
    public void A_battle_starts_with_the_waiting_units_by_id()
    {
        AstarDblQueueObj[] units = [.. new[] { 103, 101, 104, 102 }.Select(id => unit(id))];
        for (var i = 0; i < units.Length; i++)
        {
            queue.enqeue(units[i], i % 2 == 0);
        }

        queue.remove(units[2]);
        queue.resetOrderBeforeBattleStart();
        // 104 was out while the others were put in order, and comes back behind them.
        queue.enqeue(units[2], true);
        Assert.Equal([101, 102, 103, 104], frame());
    }
}
