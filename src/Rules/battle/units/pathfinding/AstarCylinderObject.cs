/*
 * Turns a unit's wishes to walk, stop, vanish or return into requests to the path handler and the
 * monster search. setMonster has to come first: it creates the grid object on which the other
 * methods work, and without it they do nothing or fall back to a simple answer. setTarget and the
 * stop methods queue their requests with the shared handler, and adding or removing a unit also
 * tells the search. removeFromView keeps the grid object for respawn, while logicDestroy gives it
 * up.
 */
namespace Ostrel;

/// <summary>A unit's handle to path finding: its states send it to targets and stop it through this.</summary>
public class AstarCylinderObject
{
    /// <summary>
    /// Null before setMonster and again after logicDestroy.
    /// </summary>
    private AstarMonsterInGrid? mInGrid_;

    /// <summary>The unit walks to a target.</summary>
    public bool targetSet => mInGrid_ != null && mInGrid_.reachState != AstarDef.ReachState.Stopped;

    /// <summary>
    /// Creates the grid object on the first call and keeps it on later ones, but registers it with
    /// the handler and the search each time. A monster at the zero point is reported and still
    /// added.
    /// </summary>
    public void setMonster(IAgent? a, Monster monster)
    {
        if (monster.logicPosV2 == AstarDef.v2Zero)
        {
            Logger.Assert(false, monster.name);
        }

        mInGrid_ ??= new AstarMonsterInGrid(a, monster);
        AstarPathBehaviour.pathHandler_.handleAddRequest(AstarPathBehaviour.objAdmin_, mInGrid_);
        AstarPathBehaviour.searchCompute_.addMonster(mInGrid_, AstarDbgStr.setMonster);
    }

    /// <summary>Sends the unit to a target. The callback hears when it arrives or gives up, never inside this call.</summary>
    public bool setTarget(AstarDef.UserSetTarget target, AstarDef.PositionChangeDelegate pcd, string desc)
    {
        // A target of type Monster must also carry its monster. On a refusal no request is made
        // and the callback is not passed on, so the caller will not hear of an arrival.
        if (mInGrid_ == null || target == null || ReferenceEquals(target.target, null) || target.type == AstarDef.TargetType.None ||
            (target.type == AstarDef.TargetType.Monster && target.target.monster == null))
        {
            return false;
        }

        var monster = mInGrid_.monster;
        var position = monster.logicPosV2;
        // The zero point stands for a unit without a place, from which no path can start.
        if (position == AstarDef.v2Zero)
        {
            return false;
        }

        int attackRange = monster.attackRange;
        // The monster's range may have changed since the last target, so the grid object is
        // brought up to date before the request.
        if (attackRange != mInGrid_.attackRange)
        {
            mInGrid_.attackRange = attackRange;
        }

        Logger.Log($"{desc} setTarget:{monster.name} curPos:{position.x}_{position.z} type:{target.type} target:{target.target.transformName} distancePerFrame:{mInGrid_.distancePerFrame}");
        var info = new AstarTargetInfo(target, position, attackRange, mInGrid_.attackRadius);
        // Done before the request, so that the handler receives the unit with its direction and
        // target already set.
        saveWaypointDir(mInGrid_, info, position);
        mInGrid_.targetingMonsterID = info.targetMonsterID;
        AstarPathBehaviour.pathHandler_.handleTargetRequest(AstarPathBehaviour.objAdmin_, mInGrid_, info, pcd);
        return true;
    }

    /// <summary>
    /// Records on which side the unit approaches its waypoint and where the lane turns next. A
    /// direction once set is kept for later waypoints; a target monster ID of 1 or 2 clears it.
    /// </summary>
    private static void saveWaypointDir(AstarMonsterInGrid unit, AstarTargetInfo info, V2 position)
    {
        if (unit.waypointDir != AstarDef.WaypointDir.None)
        {
            if (info.targetMonsterID is 1 or 2)
            {
                unit.waypointDir = AstarDef.WaypointDir.None;
            }
        }

        // A new direction needs a waypoint target whose next plane is known; otherwise the unit
        // keeps what it has.
        if (unit.waypointDir != AstarDef.WaypointDir.None || info.targetType != AstarDef.TargetType.WayPoint || info.nextWaypointPlane == null)
        {
            return;
        }

        if (!info.nextWaypointPlane.alongX)
        {
            Logger.Assert(false, info.targetTransform.transformName);
        }

        var waypoint = info.targetMovedTo;
        // Up needs a difference of at least 1 in z, so a waypoint level with the unit counts as
        // down. Right compares the waypoint with the next one, not with the unit: from (5, 10) to
        // a waypoint at (5, 20) with the next at x 12 gives UpRight.
        var up = waypoint.z - position.z >= 1;
        var right = waypoint.x < info.nextWaypointPlane.nextWayPoint.x;
        unit.waypointDir = up
            ? right ? AstarDef.WaypointDir.UpRight : AstarDef.WaypointDir.UpLeft
            : right ? AstarDef.WaypointDir.DownRight : AstarDef.WaypointDir.DownLeft;
    }

    /// <summary>Whether the unit wouldn't vanish in another at that point.</summary>
    public bool isVisibleAt(V2 place)
    {
        var admin = AstarPathBehaviour.objAdmin_;
        // True also for a unit without a grid object or one that the admin does not know, since
        // there is nothing to compare it with.
        return mInGrid_ == null || !admin.getObjByID(mInGrid_.monsterID, out var obj) || admin.obs_.isVisibleAt(obj, place);
    }

    /// <summary>Puts the unit to a point and lets it stand there.</summary>
    public void stopAt(Monster m, V2 posV2, int newEulerAngleY, string desc)
    {
        // With a grid object the move goes through the handler as a request; without one the place
        // and heading are written directly to the monster.
        if (mInGrid_ != null)
        {
            Logger.Log($"{desc} stopAt:{mInGrid_.name} {posV2.x}_{posV2.z}");
            requestStop(mInGrid_, posV2, newEulerAngleY, false);
        }
        else if (m != null)
        {
            m.setPosition(posV2, false);
            m.eulerAngleY = newEulerAngleY;
        }
    }

    public void stop(string desc)
    {
        // A unit that is already stopped makes no new request, so states may call this on exit
        // without checking.
        if (mInGrid_ == null || !targetSet)
        {
            return;
        }

        Logger.Log($"{desc} stop:{mInGrid_.name} {mInGrid_.monster.logicPosV2}");
        requestStop(mInGrid_, AstarDef.v2Zero, 0, false);
    }

    /// <summary>Takes a dead unit off the field; <see cref="respawn"/> brings it back.</summary>
    public void removeFromView()
    {
        if (mInGrid_ == null)
        {
            return;
        }

        Logger.Log($"removeFromView {mInGrid_.name} {mInGrid_.monster.logicPosV2}");
        // The unit is stopped with the destroy flag but mInGrid_ stays, because respawn adds the
        // same object again.
        requestStop(mInGrid_, AstarDef.v2Zero, 0, true);
        AstarPathBehaviour.searchCompute_.removeMonster(mInGrid_, false, "removeFromView");
    }

    public void respawn()
    {
        if (mInGrid_ == null)
        {
            return;
        }

        Logger.Log($"add {mInGrid_.name} {mInGrid_.monster.logicPosV2} for respawn");
        // The same two registrations as in setMonster, undoing removeFromView for the handler and
        // the search.
        AstarPathBehaviour.pathHandler_.handleAddRequest(AstarPathBehaviour.objAdmin_, mInGrid_);
        AstarPathBehaviour.searchCompute_.addMonster(mInGrid_, AstarDbgStr.respawn);
    }

    public void logicDestroy()
    {
        if (mInGrid_ == null)
        {
            return;
        }

        Logger.Log($"{mInGrid_.name} logicDestroy");
        requestStop(mInGrid_, AstarDef.v2Zero, 0, true);
        AstarPathBehaviour.searchCompute_.removeMonster(mInGrid_, true, AstarDbgStr.logicDestroy);
        // Dropped last, since both requests above still need it. Later calls then find null and do
        // nothing, and setTarget returns false.
        mInGrid_ = null;
    }

    /// <summary>
    /// The one way to the handler's stop request; toDestroy fills both of its last two arguments,
    /// so they cannot differ for calls from here.
    /// </summary>
    private static void requestStop(AstarMonsterInGrid unit, V2 position, int eulerAngleY, bool toDestroy) => AstarPathBehaviour.pathHandler_.handleStopRequest(
        AstarPathBehaviour.objAdmin_, unit, unit.monster, position, eulerAngleY, toDestroy, toDestroy);
}
