/*
 * Follows one fighter, built in the west lane, through fights, freezes, death and the change of
 * rounds. The constructor builds him and runs two frames before it takes his FighterLogic; the
 * tests steer him through that logic or his Monster and compare state, place and hit points.
 * startRound() turns to the build step of round 2, which puts him back, and summon() gives him a
 * bodyguard. The last test leaves him aside and asks the shared rally for places.
 */
namespace Ostrel.Game.Tests;

public sealed class FighterTwinTests : IDisposable
{
    private readonly SmallMap map = new();
    private readonly Monster fighter;
    private readonly FighterLogic logic;

    public FighterTwinTests()
    {
        map.creepKind();
        map.seated();
        map.battle.kind("fighter").moveSpeed = 500;
        fighter = map.build(map.west, "fighter", 0);
        map.frames(2);
        logic = fighter.getLogicBehaviour<FighterLogic>().Found();
    }

    public void Dispose() => map.Dispose();

    private void startRound() => BattleLogicDelegate.Instance.startRound(map.battle.data.needLevelInfo(2), TestBattle.BuildStep);

    private FighterLogic summon()
    {
        map.battle.kind("guard").type = MonsterBasic.Type.SUMMON_MONSTER;
        var guard = map.battle.put(map.battle.data.needMonsterBasic("guard"));
        guard.setPosition(fighter.logicPosV2 + new V2(3000, 0), false);
        logic.spawnBodyguard(guard);
        return guard.getLogicBehaviour<FighterLogic>().Found();
    }

    [Fact]
    public void A_fighter_that_died_frozen_is_back_in_its_place_and_can_be_freed_from_the_next_freeze()
    {
        map.startFight();
        AgentLockUp.freezeAgent("nova", logic);
        fighter.setDead(Monster.DeadCaller.Network);
        map.frames(2);
        Assert.Equal(AgentStateID.Dead, logic.CurrentStateID);

        startRound();
        map.frames(1);
        Assert.Equal((false, (int)fighter.hp, map.place(map.west, 0)), (fighter.isDead, fighter.residualHP, fighter.logicPosV2));
        // The second freeze has another name. Were "nova" still held against him, lifting "web"
        // would not bring him back to idle.
        AgentLockUp.freezeAgent("web", logic);
        AgentLockUp.activeAgent("web", logic);
        Assert.Equal(AgentStateID.Idle, logic.CurrentStateID);
    }

    [Fact]
    public void A_living_fighter_keeps_its_wounds_over_the_round()
    {
        fighter.residualHP_ = 30;
        fighter.setPosition(fighter.logicPosV2 + new V2(6000, 0), false);
        startRound();
        // His place is set back within startRound(), with no frame run, while the 30 hit points
        // stay.
        Assert.Equal((30, map.place(map.west, 0)), (fighter.residualHP, fighter.logicPosV2));
    }

    /// <summary>The camera would rest on an empty lane while they march on the king.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void The_view_goes_with_the_creeps_once_the_last_fighter_sees_none(bool leaves, bool isBehindPortal)
    {
        map.startFight();
        if (leaves)
        {
            logic.walkToPortal();
        }

        fighter.leaked = isBehindPortal;
        var isTold = false;
        // The message is looked for after each frame. In the third case, where he neither leaves
        // nor is behind the portal, all 64 frames have to pass without it.
        for (var frame = 0; frame < 64 && !isTold; frame++)
        {
            ComputeContext.battleManager.fixedUpdate();
            LogicTime.incFrameCount();
            isTold = map.west.rcvMsg(LogicInfo.MsgDir.Logic2UI, [LogicInfo.MsgID.ViewFollow]) != null;
        }

        Assert.Equal(leaves || isBehindPortal, isTold);
    }

    [Fact]
    public void A_cleared_lane_frees_a_frozen_fighter()
    {
        map.startFight();
        AgentLockUp.freezeAgent("nova", logic);
        // Nobody lifts the freeze by name here; the order to walk does it.
        logic.walkToPortal();
        Assert.Equal(AgentStateID.WalkToPortal, logic.CurrentStateID);
    }

    [Fact]
    public void Bodyguards_follow_their_summoner_and_go_with_the_round()
    {
        map.startFight();
        var guard = summon();
        Assert.Equal((AgentStateID.WalkToPortal, false), (guard.CurrentStateID, guard.getMonsterData().leaked));
        // A guard takes over leaked from the fighter when he is summoned, so the second one,
        // summoned after this line, stands idle behind the portal.
        fighter.leaked = true;
        var second = summon();
        Assert.Equal((AgentStateID.Idle, true), (second.CurrentStateID, second.getMonsterData().leaked));

        map.battle.table.roundEnd();
        startRound();
        Assert.Equal((null, null), (guard.getMonsterData(), second.getMonsterData()));
        Assert.False(fighter.destroyed);
    }

    /// <summary>Against the computer and on the big map alike, all fighters of a side get their places from one list.</summary>
    [Fact]
    public void The_first_fighters_before_a_king_stand_apart()
    {
        var rally = FighterRally.getRally((int)KingPos.West);
        // The rally of a side is shared, so it is wound back to its first place before counting.
        rally.resetRound();
        var places = Enumerable.Range(0, 165).Select(_ => rally.getOffset(_ => true)).ToList();

        Assert.Equal(165, places.Distinct().Count());
        Assert.All(places.Take(25), place => Assert.Equal((0, 0), (place.first % 3000, place.second % 2000)));
        // After 165 places the list starts over.
        Assert.Equal(places[0], rally.getOffset(_ => true));

        // Someone fights on the next place; he leaves it later.
        Assert.Equal(places[2], rally.getOffset(place => place != places[1]));
        // A refused place keeps its turn: it comes next, before places[3].
        Assert.Equal(places[1], rally.getOffset(_ => true));
        rally.logicDestroy();
        Assert.Equal(places[0], FighterRally.getRally((int)KingPos.West).getOffset(_ => true));
    }
}
