/*
 * Checks what a unit's handle promises to whoever gives it orders: when the callback is heard,
 * what a new or repeated order changes, and which cells are held. Orders go through Walker or
 * straight to setTarget, and the field is then stepped by hand. A unit that already stands at its
 * target is not told at once: a message is queued, and deliverNews has to pass it on. Most tests
 * share one square of open ground with the unit in its middle.
 */
namespace Ostrel.Game.Tests;

public class HandleTests
{
    private static readonly V2 middle = new(50000, 50000);

    /// <summary>
    /// Leaves 40000 on each side of the middle, so the edge doesn't get in the way.
    /// </summary>
    private static Field ground() => new Field().plane("ground", 10, 10, 90, 90);

    /// <summary>What the player's twin does with the news that a unit stood at its target already.</summary>
    private static void deliverNews()
    {
        // The messages come as a linked chain, each with the unit's path record and the target it
        // was about. The handler can therefore tell whether that target still holds.
        for (var news = PlayerManager.player.rcvMsg(MsgDir.UI2Logic, [MsgID.AlreadyReached]); news != null; news = news.next)
        {
            AstarPathBehaviour.pathHandler_.handleAlreadyReached((AstarObjInPath)news.args[0].Found(), (AgentAndTransform)news.args[1].Found());
        }
    }

    [Fact]
    public void Who_stands_at_the_target_hears_of_it_later_and_only_if_it_is_still_the_target()
    {
        using var field = ground();
        var unit = field.add(middle, 3);
        var first = field.add(middle + new V2(2500, 0), 3, 5);
        var second = field.add(middle - new V2(2500, 0), 3, 5);
        unit.attack(first.monster);
        // Both targets are 2500 away, near enough to count as reached. The second order makes the
        // news about the first outdated, so one Reached is heard and not two.
        unit.attack(second.monster);
        Assert.Empty(unit.heard);

        deliverNews();

        Assert.Equal([AstarDef.ReachState.Reached], unit.heard);
        Assert.False(unit.handle.targetSet);
    }

    [Fact]
    public void Who_already_stands_at_a_new_target_leaves_the_queue_without_a_step()
    {
        using var field = ground();
        var unit = field.add(middle, 3);
        var far = field.add(middle + new V2(20000, 0), 3, 5);
        var near = field.add(middle + new V2(2500, 0), 3, 5);
        var beside = field.add(middle - new V2(2500, 0), 3, 5);
        // The distant target gets the unit queued for a path. The nearer ones after it need no
        // step, so a leftover place in the queue would show as movement in the 20 frames.
        unit.attack(far.monster);
        unit.attack(near.monster);
        deliverNews();
        unit.attack(beside.monster);
        field.frames(20);
        Assert.Equal(middle, unit.position);
    }

    /// <summary>Whenever the first of a column is told to stay, the next one may already be on its way to where it just was.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_called_off_in_the_middle_of_a_step_makes_room_for_who_follows(bool hasOtherTarget)
    {
        // Calling off after 1 to 19 frames catches the first unit at many different points of its
        // step.
        for (var called = 1; called < 20; called++)
        {
            using var field = ground();
            var first = field.add(middle, 3);
            var second = field.add(middle - new V2(1800, 0), 3);
            first.walk(middle + new V2(30000, 0));
            field.frames(called);
            // The follower starts later and gets one frame, so it may already have chosen its next
            // cell when the first is stopped.
            second.walk(middle + new V2(30000, 0));
            field.frame();
            first.handle.stop("test");
            if (hasOtherTarget)
            {
                // The new target stands so near that the first has hardly any reason to move on.
                first.attack(field.add(first.position + new V2(0, 2500), 3, 5).monster);
            }

            // Runs at least one frame and then until the follower has ended its step, since only
            // then is the final gap known.
            do
            {
                field.frame();
            }
            while (!second.stands);

            Assert.True(field.gap(first, second) > -300, $"called off after {called} frames: {field.gap(first, second)}");
        }
    }

    [Fact]
    public void A_repeated_request_changes_nothing()
    {
        using var field = ground();
        var unit = field.add(middle, 3);
        var target = field.add(middle + new V2(20000, 0), 3, 5);
        unit.attack(target.monster);
        field.frames(10);
        var path = unit.record.path;
        var info = unit.record.target;
        unit.attack(target.monster);
        // Compares references: an equal but newly made target or path would mean that the walk had
        // been started afresh.
        Assert.Same(info, unit.record.target);
        Assert.Same(path, unit.record.path);
    }

    [Fact]
    public void A_pursuer_follows_a_target_that_walks_away()
    {
        using var field = ground();
        // Walks at 400 against the pursuer's 650, so that it can be caught within the 600 frames.
        var target = field.add(new V2(20000, 50000), 3, 5, speed: 400);
        var unit = field.add(new V2(30000, 30000), 3);
        unit.attack(target.monster);
        target.walk(new V2(80000, 50000));
        for (var frame = 0; frame < 600 && unit.heard.Count == 0; frame++)
        {
            field.frame();
        }

        Assert.Equal([AstarDef.ReachState.Reached], unit.heard);
        Assert.True(V2.distSquare(unit.position, target.position) <= AstarDef.getStopDistanceSquare(100, 3, true));
    }

    [Fact]
    public void Who_must_not_go_to_the_king_gives_up_before_the_way_there()
    {
        using var field = new Field().bigMap();
        var enemy = field.add(new V2(111500, 170000), 3, 5);
        var unit = field.add(new V2(90000, 100000), 3);
        var heard = new List<AstarDef.ReachState>();
        // Uses the handle directly, since Walker.attack doesn't set stopWhenToKing.
        unit.handle.setTarget(new AstarDef.UserSetTarget
        {
            type = AstarDef.TargetType.Monster,
            target = new AgentAndTransform { monster = enemy.monster },
            stopWhenToKing = true,
        }, (_, state) => heard.Add(state), "test");
        field.frames(200);
        Assert.Equal([AstarDef.ReachState.Stopped], heard);
        // The way to the king begins at x 102000. The unit has to come at least 5000 closer from
        // 90000 and still stop short of it.
        Assert.InRange(unit.position.x, 95000, 102000);
    }

    [Fact]
    public void A_fighting_step_begins_without_targets()
    {
        using var field = ground();
        var unit = field.add(middle, 3);
        unit.walk(middle + new V2(20000, 0));
        field.frames(5);
        // Drops the target silently: the unit stays where it is, and the callback hears neither
        // Reached nor Stopped.
        field.path.changeStepToBattleEvent();
        var stopped = unit.position;
        field.frames(20);
        Assert.Equal(stopped, unit.position);
        Assert.False(unit.handle.targetSet);
        Assert.Empty(unit.heard);
    }

    [Fact]
    public void A_unit_that_was_taken_off_the_field_holds_no_ground_until_it_is_back()
    {
        using var field = ground();
        var unit = field.add(middle, 5);
        var cell = AstarDef.pointToGrid(middle);
        var obs = AstarPathBehaviour.objAdmin_.obs_;
        Assert.NotNull(obs.itemsAt(cell.x, cell.z));
        unit.handle.removeFromView();
        // An empty cell answers null, not an empty list.
        Assert.Null(obs.itemsAt(cell.x, cell.z));
        unit.handle.respawn();
        Assert.NotNull(obs.itemsAt(cell.x, cell.z));
    }

    [Fact]
    public void A_failing_callback_doesnt_stop_the_battle()
    {
        // Has to be announced before the callback throws, as the behaviour reports the exception
        // as a fault.
        Faults.Expect("path finding failed");
        using var field = ground();
        var unit = field.add(middle, 3);
        // Walks 9000 to the side, so the two don't meet and only the exception could keep it from
        // arriving.
        var other = field.add(middle + new V2(0, 9000), 3);
        other.walk(middle + new V2(20000, 9000));
        unit.handle.setTarget(new AstarDef.UserSetTarget
        {
            type = AstarDef.TargetType.Terminal,
            target = new AgentAndTransform { transformPos_ = middle + new V2(9000, 0) },
        }, (_, _) => throw new InvalidOperationException("test"), "test");
        for (var frame = 0; frame < 200; frame++)
        {
            // Goes through the behaviour and not field.frame, because it is the behaviour that
            // catches the exception. The frame count then has to be advanced by hand.
            field.path.fixedUpdate(field.battle.manager);
            LogicTime.incFrameCount();
        }

        Assert.True(other.arrived);
    }
}
