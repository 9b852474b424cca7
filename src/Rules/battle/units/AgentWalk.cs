/*
 * Walks a unit towards its target and decides when that target is lost, reached or replaced.
 * onEnter hands the target to the path finder through setPathTarget and starts a view search;
 * their callbacks, onReachedTargetEvent and monsterInView, then steer the walk, while fixedUpdate
 * checks in each tick that the target is still worth following. The unit's own target and
 * path_finder_target_ must agree, so setPathTarget asks the unit first and orders a path only if
 * it accepts. The state ends through the conditions ReachedAgent and LostAgent.
 */
namespace Ostrel;

/// <summary>
/// The unit walks to its target: a monster to fight, or the next waypoint of its lane. On the way it
/// turns to every monster that comes into view and that it may take.
/// </summary>
public class AgentWalk : BaseState
{
    protected IAgent agent_ = null!;
    protected AstarCylinderObject path_finder_ = null!;
    protected Monster md = null!;

    /// <summary>The target that the unit had when it last began to walk.</summary>
    protected AgentAndTransform? destination_;

    /// <summary>Reused for every request, because path finding copies what it needs.</summary>
    protected AstarDef.UserSetTarget path_finder_target_ = new();

    public AgentWalk(IAgent agent, AstarCylinderObject pathFinder)
    {
        state_id_ = AgentStateID.Walk;

        agent_ = agent;
        path_finder_ = pathFinder;
        md = agent.getMonsterData();
    }

    public override void onEnter()
    {
        is_active_ = true;
        destination_ = agent_.getTarget();
        // Without a target this orders nothing, and the next fixedUpdate looks for a waypoint
        // instead.
        setPathTarget(destination_, "AgentWalkEnter");
        agent_.setWalkEnterPos(md.logicPosV2);
        AstarMonsterSearch.startViewSearch(md.monsterID, destination_?.monster?.monsterID ?? 0, monsterInView, "AgentWalkEnter");
    }

    public override void onExit()
    {
        // Cleared before the stops, so that a callback arriving from here on changes neither
        // target nor state.
        is_active_ = false;
        stopPathFinder("AgentWalkExit");
        stopViewSearch();
    }

    public override void cleanup()
    {
        // Both stops use the fields that are dropped below, so they come first. They tolerate
        // null, so a second cleanup does no harm.
        stopPathFinder("AgentWalkExit");
        stopViewSearch();
        agent_ = null!;
        path_finder_ = null!;
        destination_ = null;
        path_finder_target_ = null!;
        md = null!;
    }

    public override void fixedUpdate(AgentAndTransform? prey)
    {
        if (md is null)
        {
            Logger.Assert(false, "md_ == null");
            return;
        }

        // A dead unit reports no lost target, because AgentLogic handles the death itself in its
        // next tick.
        if (md.isDead)
        {
            stopPathFinder("isNoHealth");
            trace("{0} NoHealth", md.name);
            return;
        }

        var target = agent_.getTarget();
        if (target is null)
        {
            if (gotoNextWaypoint("peerAgentNull"))
            {
                return;
            }

            trace("{0} peerAgent==null", md.name);
        }
        else
        {
            // Whoever leaks leaves the lane's fight, and so does whoever stays behind.
            var peer = target.monster;
            // A bare point is followed until it is reached. A monster is followed while it lives
            // and its leaked flag equals the unit's own: if it leaks and the unit has not, the
            // unit turns back to its lane.
            if (peer is null || (!peer.isDead && peer.leaked == md.leaked) || gotoNextWaypoint("peerIsNoHealth"))
            {
                return;
            }

            trace("{0} peerMd.isDead:{1} peerMd.leaked:{2} md_.leaked:{3}", md.name, peer.isDead, peer.leaked, md.leaked);
        }

        // Reached when there is no waypoint to turn to, as in the PK, where AgentLogic.pkWalk has
        // rewired this condition of the Walk state to WalkToPKPoint.
        agent_.transitionWithCondition(AgentConditionID.LostAgent);
    }

    public void setPathTarget(AgentAndTransform? pathTarget, string desc)
    {
        // The same target is passed over only while the path finder has one set; after a stop it
        // can be ordered again.
        if (pathTarget is null || (pathTarget == path_finder_target_.target && path_finder_.targetSet))
        {
            return;
        }

        // The unit refuses while it is still listed among the attackers of its living prey. The
        // path finder then keeps its present order.
        if (!agent_.setTarget(pathTarget))
        {
            if (pathTarget.agent is null)
            {
                Logger.Assert(false, "a point was refused as target");
            }

            return;
        }

        // The request object is reused, so a true left by an earlier monster must not carry over
        // to a waypoint.
        path_finder_target_.stopWhenToKing = false;
        if (pathTarget.monster is not null)
        {
            path_finder_target_.type = AstarDef.TargetType.Monster;
            path_finder_target_.target = pathTarget;
            path_finder_target_.stopWhenToKing = !md.isSystemMonster && !md.leaked && AstarObstacles.inXAlongPlane(AstarDef.pointToGrid(md.logicPosV2));
        }
        else
        {
            path_finder_target_.type = AstarDef.TargetType.WayPoint;
            path_finder_target_.target = pathTarget;
            var waypoint = agent_.getWaypoint();
            if (waypoint is null)
            {
                Logger.LogError($"{md.name} waypoint==null");
                return;
            }

            // On a lane A, B with pathToKing1_ present, a walk to A also passes on B's position. A
            // walk to B passes zero, since nothing follows it.
            var turnsIntoCorridor = pathTarget == waypoint.Value && waypoint.Next is not null && AstarObstacles.pathToKing1_ is not null;
            path_finder_target_.nextWayPoint = turnsIntoCorridor ? waypoint.Next!.Value.posV2 : AstarDef.v2Zero;
        }

        path_finder_.setTarget(path_finder_target_, onReachedTargetEvent, desc);
    }

    [NoCaller("one of two names for the same order")]
    public void moveToWaypoint(AgentAndTransform newTarget, string desc) => setPathTarget(newTarget, desc);

    public void stopPathFinder(string desc)
    {
        // As long as the target lists this unit as an attacker, AgentLogic.setTarget refuses a new
        // prey, so the unit is taken off that list even if no path is set.
        path_finder_target_?.target?.agent?.detachAttacker(agent_);
        if (path_finder_ is { targetSet: true })
        {
            path_finder_.stop(desc);
        }
    }

    /// <summary>Leaves a lost target for the lane's next waypoint. False when there is none, and always in the PK.</summary>
    public virtual bool gotoNextWaypoint(string desc)
    {
        if (!laneIsOpen())
        {
            return false;
        }

        restartViewSearch();
        if (agent_.getWaypoint() is not { } waypoint)
        {
            return false;
        }

        setPathTarget(waypoint.Value, desc);
        return true;
    }

    /// <summary>Goes on from a reached waypoint. False when the reached target ends the walk.</summary>
    public bool checkMoveToNext(AgentAndTransform target)
    {
        // False makes the caller report ReachedAgent, which is how a walk to a monster ends.
        if (!laneIsOpen() || target.monster is not null)
        {
            return false;
        }

        var next = agent_.getWaypoint();
        // The unit's waypoint may still be the one just reached or may already have moved on. With
        // A reached on a lane A, B, both cases lead to B, and none is skipped.
        if (next is not null && next.Value == target)
        {
            next = next.Next;
        }

        if (next is null)
        {
            trace("{0} waypoint==null", md.name);
            // The lane has ended. The method still returns true, or the caller would report
            // ReachedAgent on top of this.
            agent_.transitionWithCondition(AgentConditionID.LostAgent);
        }
        else
        {
            setPathTarget(next.Value, "checkMoveToNext");
        }

        return true;
    }

    public void onReachedTargetEvent(AgentAndTransform target, AstarDef.ReachState state)
    {
        if (agent_ is null)
        {
            Logger.LogError($"{md?.name ?? ""} onReachedTargetEvent agent_ == null");
            return;
        }

        // An arrival can belong to an order that the unit has since replaced; acting on it would
        // end the walk to the new target.
        if (target != agent_.getTarget())
        {
            trace("Target not same, {0} targetTransform: {1} curTarget: {2} state: {3}", md.name, target?.transformName ?? "", agent_.getTarget()?.transformName ?? "", state);
            return;
        }

        if (!is_active_)
        {
            Logger.LogError($"{md.name} onReachedTargetEvent isActive==false");
            return;
        }

        switch (state)
        {
            // The guard does the work: checkMoveToNext orders the next waypoint, and only if it
            // returns false does the case below apply.
            case AstarDef.ReachState.Reached when target is not null && checkMoveToNext(target):
                trace("checkMoveToNext: {0} targetTransform:{1}, state: {2}", agent_.name(), target.transformName, state);
                break;
            case AstarDef.ReachState.Reached:
                agent_.transitionWithCondition(AgentConditionID.ReachedAgent);
                break;
            case AstarDef.ReachState.Stopped:
                trace("{0} LostAgent:{1}, state: {2}", md.name, target?.transformName ?? "", state);
                agent_.transitionWithCondition(AgentConditionID.LostAgent);
                break;
        }
    }

    public void monsterInView(AgentAndTransform target)
    {
        if (agent_ is null || target is null)
        {
            Logger.Assert(false, "a view search needs a unit and a target");
            return;
        }

        if (!is_active_)
        {
            trace("{0} failed to set target. isActive=false, target={1}", md.name, target);
        }
        else if (target == agent_.getTarget())
        {
            trace("{0} same target:{1}", md.name, target);
        }
        else if (agent_.setTarget(target))
        {
            // The unit has just taken this target, so the setTarget inside setPathTarget accepts
            // it at once and only the path is still to be ordered.
            setPathTarget(target, "monsterInView");
        }
        else
        {
            trace("{0} failed to set target:{1}", md.name, target);
        }
    }

    /// <summary>Detail that the plain walk keeps to itself.</summary>
    protected virtual void trace(string format, params object?[] args) { }

    /// <summary>
    /// Passes 0 where onEnter passes the ID of the target monster, because that target has been
    /// given up.
    /// </summary>
    protected void restartViewSearch() =>
        AstarMonsterSearch.startViewSearch(md.monsterID, 0, monsterInView, "ToNextWaypoint");

    /// <summary>Waypoints count only in a battle and outside its PK step.</summary>
    protected static bool laneIsOpen() =>
        ComputeContext.battleManager.table?.roundInfo is { } round && round.step_ != AstarPathBehaviour.PKState;

    private void stopViewSearch()
    {
        if (md is not null)
        {
            AstarMonsterSearch.stopViewSearch(md.monsterID, "AgentWalkExit");
        }
    }
}
