/*
 * Moves a unit over the PK ground until it sees an enemy it can take. onEnter orders the first
 * point and starts the view search. From then on each arrival passes through onReachedTargetEvent
 * to moveToNextPoint, while a sighting passes through onSawMonsterEvent to the SawAgent
 * transition. fixedUpdate steps in only once battleFinished holds, to send on a unit that has come
 * to a stand.
 */
namespace Ostrel;

/// <summary>
/// In the PK a unit walks from point to point of the PK ground and turns on the enemies it sees.
/// </summary>
public sealed class AgentPKWalk : BaseState
{
    /// <summary>Two seconds.</summary>
    private const int StandStillFrames = 64;

    private readonly IAgent agent_;
    private readonly AstarCylinderObject path_finder_;
    private readonly AstarDef.UserSetTarget path_finder_target_ = new();
    private readonly Monster md;
    private AstarDef.V2 lastPos_;

    /// <summary>The logic frame since which the unit has stood still; 0 while that isn't watched.</summary>
    private int standsSince;

    /// <summary>
    /// The monster is fetched once, so the unit must have loaded it before this state is built.
    /// </summary>
    public AgentPKWalk(IAgent agent, AstarCylinderObject pathFinder)
    {
        state_id_ = AgentStateID.WalkToPKPoint;
        agent_ = agent;
        path_finder_ = pathFinder;
        md = agent.getMonsterData();
    }

    /// <summary>One side has no units left, so nobody comes into view any more.</summary>
    public bool battleFinished => ComputeContext.battleManager.table is not { enemyMonsterCount: not 0, myMonsterCount: not 0 };

    public override void onEnter()
    {
        is_active_ = true;
        agent_.setWalkEnterPos(md.logicPosV2);
        lastPos_ = AstarDef.v2Zero;
        standsSince = 0;
        if (PKManagerLogic.pkGround == AstarDef.v2Zero)
        {
            Logger.Assert(false, "pkWalkTarget==null");
        }
        else
        {
            setMoveDestination("pkGroundWP_h", PKManagerLogic.pkGround, "AgentPKWalk.onEnter");
        }

        AstarMonsterSearch.startViewSearch(md.monsterID, 0, onSawMonsterEvent, "AgentPKWalk.onEnter");
    }

    public override void onExit()
    {
        is_active_ = false;
        stopMoving("AgentPKWalk.onExit");
        AstarMonsterSearch.stopViewSearch(md.monsterID, "AgentPKWalk.onExit");
    }

    public override void fixedUpdate(AgentAndTransform? prey)
    {
        // A missing table counts as finished too. While both sides have units, a standing unit is
        // left alone.
        if (!battleFinished)
        {
            return;
        }

        // onEnter sets lastPos_ to zero, so a unit standing anywhere else starts its count at the
        // first check.
        if (md.logicPosV2 != lastPos_)
        {
            lastPos_ = md.logicPosV2;
            standsSince = LogicTime.frameCount;
        }
        else if (path_finder_ is not null && standsSince != 0 && LogicTime.frameCount - standsSince >= StandStillFrames)
        {
            // The count starts over, so a unit that still can't move is tried again later:
            // standing since frame 1000, it is sent on at 1064 and again at 1128.
            standsSince = LogicTime.frameCount;
            stopMoving("Timeout");
            moveToNextPoint(path_finder_target_.target.posV2, true, "Timeout");
        }
    }

    public void setMoveDestination(string name, AstarDef.V2 destination, string desc)
    {
        if (path_finder_ is null)
        {
            return;
        }

        // One object is refilled for each point. Monster and agent are cleared so that it stands
        // for a bare position.
        var target = path_finder_target_.target;
        target.monster = null;
        target.agent = null;
        target.transformName = name;
        target.posV2 = destination;
        path_finder_target_.type = AstarDef.TargetType.Terminal;
        path_finder_.setTarget(path_finder_target_, onReachedTargetEvent, desc);
        if (!agent_.setTarget(target))
        {
            Logger.Assert(false, "a PK point was refused as target");
        }
    }

    public void stopMoving(string desc) => path_finder_?.stop(desc);

    public void onReachedTargetEvent(AgentAndTransform target, AstarDef.ReachState state)
    {
        // Stopped is passed over, so stopMoving alone orders no new point.
        if (state == AstarDef.ReachState.Reached && is_active_)
        {
            moveToNextPoint(target.posV2, battleFinished, "PKNext");
        }
    }

    public void onSawMonsterEvent(AgentAndTransform target)
    {
        if (takeSeenTarget(agent_, target))
        {
            agent_.transitionWithCondition(AgentConditionID.SawAgent);
        }
    }

    private void moveToNextPoint(AstarDef.V2 from, bool finished, string desc)
    {
        PKManagerLogic.nextTarget(md, from, finished, out var name, out var next);
        setMoveDestination(name, next, desc);
    }
}
