/*
 * Sends fighters to a new block in the build step and checks the way, the last order, the end of
 * the countdown and the case without a view. The constructor sets up a seat with one barrack, a
 * monster at Start and a Fighter view; a test that wants a real walk first links the view through
 * monster.agent. moveLogic gives the order, and walk() then steps frame and monster in turn until
 * MovingBehaviour is gone.
 */
using System.Diagnostics;

namespace Ostrel.Game.Tests;

public sealed class BuildMoveTests : IDisposable
{
    private static readonly V2 Start = new(30_750, 30_750);

    private readonly TestBattle battle = new(TestBattle.BuildStep);
    private readonly SceneObject root = new("moves");
    private readonly FighterMoveBehaviour moves = new();
    private readonly PlayerController seat;
    private readonly Monster monster;
    private readonly Fighter view;

    public BuildMoveTests()
    {
        SceneSwitcher.change(SceneSwitcher.k4V4, null, null);
        App.allVisible = true;
        PlayerControllerLogic.timeCountDown = 30;
        monster = battle.put(battle.kind("fighter"));
        monster.setPosition(Start, false);
        seat = root.Add<PlayerController>();
        SceneObject area = new("area", root) { Position = new Vector3(45, 0, 45), LocalScale = new Vector3(30, 1, 30) };
        // A unit square scaled by 30 around 45 makes an area from 30 to 60 on x and z.
        area.Add<MeshRenderer>().Mesh = new Mesh { Positions = [new(-0.5f, 0, -0.5f), new(0.5f, 0, 0.5f)] };
        seat.barracks = [area.Add<Barrack>()];
        view = new SceneObject("fighter", root).Add<Fighter>();
        view.monster_data = monster;
        monster.addLogicBehaviour<FighterLogic>();
    }

    public void Dispose()
    {
        moves.Dispose();
        OrbitManager.cleanupAll();
        root.ReleaseNow();
        App.allVisible = false;
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
        battle.Dispose();
    }

    /// <summary>Runs both halves of a walk until it is over.</summary>
    private List<V2> walk()
    {
        List<V2> places = [];
        // Five seconds of real time bound the loop, so a walk that does not end fails in the
        // caller's assertions and does not hang the run.
        for (var clock = Stopwatch.StartNew(); monster.getLogicBehaviour<MovingBehaviour>() != null && clock.ElapsedMilliseconds < 5000; Thread.Sleep(5))
        {
            Frame.Step(0.005f);
            monster.fixedUpdate();
            places.Add(monster.logicPosV2);
        }

        return places;
    }

    [Fact]
    public void A_fighter_walks_to_its_new_block()
    {
        monster.agent = view;
        V2 target = new(33_750, 30_750);
        moves.moveLogic(seat, monster, target, false);
        var places = walk();

        Assert.Equal(target, monster.logicPosV2);
        // A place strictly between start and target rules out a jump; the sorted comparison below
        // rules out a step back.
        Assert.Contains(places, place => place.x > Start.x && place.x < target.x);
        Assert.Equal(places.OrderBy(place => place.x), places);
        Assert.Null(monster.getLogicBehaviour<MovingBehaviour>());
    }

    [Fact]
    public void The_last_order_counts()
    {
        monster.agent = view;
        V2 target = new(30_750, 33_750);
        moves.moveLogic(seat, monster, new V2(39_750, 30_750), false);
        moves.moveLogic(seat, monster, target, false);
        walk();
        Assert.Equal(target, monster.logicPosV2);
    }

    [Fact]
    public void When_time_is_up_the_fighter_is_there()
    {
        monster.agent = view;
        V2 target = new(57_750, 57_750);
        moves.moveLogic(seat, monster, target, false);
        Frame.Step(0.005f);
        monster.fixedUpdate();
        // The way is 27_000 long on both axes and has just begun when the countdown drops to 1,
        // yet fewer than ten steps may follow.
        PlayerControllerLogic.timeCountDown = 1;
        Assert.True(walk().Count < 10);
        Assert.Equal(target, monster.logicPosV2);
    }

    [Theory]
    [InlineData(false, 36_750)]
    [InlineData(true, 30_750)]
    public void A_fighter_without_a_view_is_placed_at_once_but_not_in_a_replay(bool isReplay, int x)
    {
        // monster.agent is not set here: a live order puts the monster at 36_750 at once, a replay
        // leaves it at 30_750.
        moves.moveLogic(seat, monster, new V2(36_750, 30_750), isReplay);
        Assert.Equal(new V2(x, 30_750), monster.logicPosV2);
    }
}
