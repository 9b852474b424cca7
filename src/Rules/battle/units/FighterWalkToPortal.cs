/*
 * Takes a fighter through a look around, a walk to the portal and, if need be, a wait there.
 * onEnter starts the view search, and fixedUpdate begins the walk after the first look and later
 * releases a fighter held back by a leaked creep. Path finding reports arrivals to
 * onReachedTargetEvent, which continues from the waypoint to the portal, holds the arrival, or
 * finishes it through goToKingPlatform. A held arrival is kept in the agent's
 * reachedTargetWhenLeakedCreepAlive_. A monster that the agent accepts as its target ends the
 * state early.
 */
namespace Ostrel;

/// <summary>
/// A fighter whose lane has nothing left to fight walks to the portal, which takes it to the ground
/// before the king. It waits there while a leaked creep of its lane is alive.
/// </summary>
public sealed class FighterWalkToPortal : BaseState
{
    /// <summary>How long the fighter waits for its first look around: one second, at every play speed.</summary>
    private const int MaxFramesToLook = 32;

    private readonly AgentLogic agent_;
    private readonly AstarCylinderObject path_finder_;
    /// <summary>
    /// Reused for each destination; setMoveDestination overwrites it before handing it to path
    /// finding.
    /// </summary>
    private readonly AstarDef.UserSetTarget path_finder_target_ = new();
    /// <summary>
    /// An optional stop on the way to the portal; null when the portal has none or there is no
    /// portal.
    /// </summary>
    private readonly AgentAndTransform? way_point_;
    private readonly AgentAndTransform? staging_area_;
    private readonly PortalMonitorLogic? staging_area_monitor_;

    /// <summary>Where the portal put the fighter when it last arrived, or null.</summary>
    private AgentAndTransform? intent_staging_area_;
    private readonly Monster md;

    /// <summary>The monster's count of searches and the frame when the state was entered; both 0 once the walk has begun.</summary>
    private int enterViewSearched;
    private int enterLogicFrame;

    public FighterWalkToPortal(IAgent agent, AstarCylinderObject pathFinder, PortalMonitorLogic? portal)
    {
        state_id_ = AgentStateID.WalkToPortal;
        agent_ = (AgentLogic)agent;
        path_finder_ = pathFinder;
        staging_area_monitor_ = portal;
        way_point_ = portal?.getWaypoint();
        staging_area_ = portal?.getTransform();
        if (staging_area_ is null)
        {
            Logger.Assert(false, "a lane without a portal");
        }

        md = agent.getMonsterData();
    }

    /// <summary>A leaked creep of the fighter's lane still has to be dealt with.</summary>
    public bool leakedCreepAlive =>
        waitsForLeaked && PlayerControllerLogic.leakedCreepAlive(md.builderPos, ((FighterLogic)agent_).OriginalPositionV2);

    /// <summary>It has looked around and seen nobody. Between two foes it only halts here for a moment.</summary>
    public bool isOnItsWay => is_active_ && !isLooking;

    private bool isLooking => enterViewSearched != 0 || enterLogicFrame != 0;

    /// <summary>
    /// With logic version 10 or lower the fighter starts to walk on entry and does not wait for
    /// leaked creeps.
    /// </summary>
    private static bool waitsForLeaked => BattleMode.logicVersion > 10;

    public override void onEnter()
    {
        is_active_ = true;
        agent_.reachedTargetWhenLeakedCreepAlive_ = null;
        agent_.setWalkEnterPos(md.logicPosV2);
        if (waitsForLeaked)
        {
            // Both values are taken before the view search starts, so that the first look shows up
            // as a changed count.
            enterViewSearched = md.viewSearched;
            enterLogicFrame = LogicTime.frameCount;
        }
        else
        {
            startWalk();
        }

        AstarMonsterSearch.startViewSearch(md.monsterID, 0, onSawMonsterEvent, "Fighter.FighterWalkToPortal");
    }

    public override void onExit()
    {
        // Cleared first, because the arrival and sighting callbacks test it and ignore whatever
        // still comes in after the state has ended.
        is_active_ = false;
        stopMoving("Fighter.onExitWalkToPortal");
        AstarMonsterSearch.stopViewSearch(md.monsterID, "Fighter.FighterWalkToPortal");
        enterViewSearched = enterLogicFrame = 0;
        agent_.reachedTargetWhenLeakedCreepAlive_ = null;
    }

    public override void reset()
    {
        // Forgetting the spot makes the fighter use the portal again in the new round. onExit
        // keeps it, so a fighter that only broke off for a fight returns to the spot.
        intent_staging_area_ = null;
        agent_.reachedTargetWhenLeakedCreepAlive_ = null;
    }

    public override void fixedUpdate(AgentAndTransform? prey)
    {
        // The walk begins when the search count changes or, failing that, after more than 32
        // frames: entered at frame 100, the fighter leaves at frame 133 at the latest.
        if (isLooking && (md.viewSearched != enterViewSearched || LogicTime.frameCount - enterLogicFrame > MaxFramesToLook))
        {
            startWalk();
            enterViewSearched = enterLogicFrame = 0;
            return;
        }

        if (agent_.reachedTargetWhenLeakedCreepAlive_ is not { } reached)
        {
            return;
        }

        // Asked again in each update while an arrival is held, so the fighter moves on in the
        // first one that finds no such creep alive.
        if (leakedCreepAlive)
        {
            tellWhyFightersWait();
            return;
        }

        goToKingPlatform(reached);
        agent_.reachedTargetWhenLeakedCreepAlive_ = null;
    }

    public void startWalk()
    {
        // A fighter that has been through the portal goes straight to its spot. Otherwise it takes
        // the waypoint first, but only from a plane along X, and from other ground it heads
        // directly for the portal.
        if (intent_staging_area_ is not null)
        {
            setMoveDestination(intent_staging_area_, "Fighter.MoveToStagingArea");
        }
        else if (way_point_ is not null && AstarObstacles.inXAlongPlane(AstarDef.pointToGrid(md.logicPosV2)))
        {
            setMoveDestination(way_point_, "portal.way_point_");
        }
        else
        {
            setMoveDestination(staging_area_, "Fighter.MoveToPortal");
        }
    }

    public void setMoveDestination(AgentAndTransform? destination, string desc)
    {
        // A destroyed or leaked monster is not sent anywhere, and neither is a fighter on a lane
        // without a portal.
        if (path_finder_ is null || destination is null || md is not { destroyed: false, leaked: false })
        {
            return;
        }

        path_finder_target_.type = AstarDef.TargetType.Terminal;
        path_finder_target_.target = destination;
        path_finder_.setTarget(path_finder_target_, onReachedTargetEvent, desc);
        // The destination also becomes the agent's target, in place of any earlier one.
        if (!agent_.setTarget(destination))
        {
            Logger.Assert(false, "a portal was refused as target");
        }
    }

    public void stopMoving(string desc) => path_finder_?.stop(desc);

    /// <summary>
    /// Ends the state and lets the portal place the fighter. On the first arrival the portal's
    /// answer is stored as the spot; when the fighter later arrives at that spot, the names match
    /// and the portal is not used a second time.
    /// </summary>
    public void goToKingPlatform(AgentAndTransform target)
    {
        agent_.transitionWithCondition(AgentConditionID.ReachedAgent);
        if (staging_area_monitor_ is null || (intent_staging_area_ is not null && intent_staging_area_.transformName == target.transformName))
        {
            return;
        }

        intent_staging_area_ = staging_area_monitor_.setAgentReached(agent_);
    }

    public void onReachedTargetEvent(AgentAndTransform target, AstarDef.ReachState state)
    {
        // A walk that was given up is no arrival, and neither is a report that comes after the
        // state has ended.
        if (state != AstarDef.ReachState.Reached || !is_active_)
        {
            return;
        }

        // The waypoint is only a stop: the walk goes on to the portal and the state stays current.
        if (way_point_ is not null && target == way_point_)
        {
            setMoveDestination(staging_area_, "Fighter.MoveToPortal");
            return;
        }

        Logger.Log($"agent {agent_.name()} ReachedAgent.");
        if (leakedCreepAlive)
        {
            // Held rather than finished; fixedUpdate picks it up once the leaked creep is gone.
            agent_.reachedTargetWhenLeakedCreepAlive_ = target;
        }
        else
        {
            goToKingPlatform(target);
        }
    }

    public void onSawMonsterEvent(AgentAndTransform target)
    {
        if (takeSeenTarget(agent_, target))
        {
            // Comes last, because the transition ends this state.
            agent_.transitionWithCondition(AgentConditionID.SawAgent);
        }
    }

    /// <summary>Once a round, however many fighters wait.</summary>
    private void tellWhyFightersWait()
    {
        var battle = KingBattle.Instance;
        // Shown only to the player who owns the fighter. The round is remembered on the battle,
        // not here, so that other waiting fighters find it already told.
        if (PlayerManager.myPlayer?.position != md.builderPos || battle.goAfterLeakedKilledRound_ == battle.curround)
        {
            return;
        }

        battle.goAfterLeakedKilledRound_ = battle.curround;
        var text = Texts.Get("GoAfterLeakedKilled");
        var manager = ComputeContext.battleManager;
        manager.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.ShowAlertMsg, LogicInfo.MsgLevel.UIMessage, false, [text, true]);
        manager.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.ShowAlertMsg, LogicInfo.MsgLevel.UIMessage, false, [text, false]);
    }
}
