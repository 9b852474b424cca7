/*
 * Keeps the units by monster id, and a queue of those that wait for a step. registerNoPathObj
 * queues a unit; findPath empties the queue, asks targetAdmin_ for the next cell, takes it in obs_
 * and has saveMoveStepPosition lay out the frames. Units without a usable step are queued again
 * while they still need one. Those barred from a king's path gather in failedObjs_ and are
 * stopped, and their callbacks told, once the queue has run dry.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

/// <summary>
/// All units that take part in path finding. In each frame the waiting ones get their next step,
/// then everyone moves by one frame.
/// </summary>
public partial class AstarObjAdmin
{
    private readonly StableIKeyHash<AstarObjInPath> objs_ = new();
    private readonly List<AstarObjInPath> reachedObjs_ = [];
    private readonly AstarDblQueue11 dblQueue_ = new();

    /// <summary>Units whose next cell lies on a path to a king that they must not enter.</summary>
    private readonly List<AstarObjInPath> failedObjs_ = [];
    internal readonly AstarTargetBasic targetBasic_ = new();
    internal readonly AstarObstacles obs_ = new();

    /// <summary>Made anew at the start of each fighting step.</summary>
    internal AstarTargetAdmin targetAdmin_;

    public AstarObjAdmin() => targetAdmin_ = new AstarTargetAdmin(this);

    public StableIKeyHash<AstarObjInPath> objs() => objs_;

    public bool getObjByID(int oid, [NotNullWhen(true)] out AstarObjInPath? obj) => objs_.TryGetValue(oid, out obj);

    public void addObjInGrid(AstarMonsterInGrid monster, AstarObjInPath? obj)
    {
        if (!AstarObstacles.planesIndexed)
        {
            AstarObstacles.initPlaneRange();
        }

        // Without a given obj, the one under the monster's id is looked up. A failed lookup ends
        // the test before obj.m is read; an obj that belongs to another monster is replaced, too.
        if ((obj == null && !objs_.TryGetValue(monster.monsterID, out obj)) || obj.m != monster)
        {
            obj = new AstarObjInPath(monster);
        }

        obj.move.resetAll(obs_, obj);
        objs_[monster.monsterID] = obj;
        if (monster.logDetail)
        {
            Logger.Log($"addObjInGrid:{obj.ToString()}");
        }
    }

    public void removeObjFromQue(AstarObjInPath obj) => dblQueue_.remove(obj);

    public void compute()
    {
        findPath();
        moveObject();
        if (showsPaths)
        {
            tracePaths();
        }
    }

    /// <summary>Gives the units that wait their next step.</summary>
    public void findPath()
    {
        while (dblQueue_.dequeue(out var fromDQ1) is AstarObjInPath obj)
        {
            // The unit's state may have changed since it was queued; one that no longer needs a
            // step drops out here.
            if (!obj.needFindPath)
            {
                if (obj.m.logDetail)
                {
                    Logger.Log($"needFindPath=false, obj:{obj.ToString()}");
                }

                if (fromDQ1)
                {
                    dblQueue_.returnDQ1Placeholder(obj);
                }
            }
            else if (!findNextStep(obj, fromDQ1) && obj.needFindPath)
            {
                // needFindPath is asked again because the search can end the walk, and a unit that
                // has arrived must not wait for another step.
                dblQueue_.enqeue(obj, false);
            }
        }

        stopFailedObjs();
    }

    /// <summary>False when the unit found no step, or only one that takes no time.</summary>
    private bool findNextStep(AstarObjInPath obj, bool fromDQ1)
    {
        var m = obj.m;
        var move = obj.move;
        var targetIsMoving = obj.goal.targetType == AstarDef.TargetType.Monster && obj.goal.targetMovedTo != obj.way.targetCenter;
        if (targetIsMoving)
        {
            obj.way.resetAll(this, m.monsterID, m.attackRadius, obj.goal);
            move.resetMoveStepInfo();
            if (m.logDetail)
            {
                Logger.Log($"targetIsMoving, obj:{obj.ToString()}");
            }
        }

        var distance = V2.distSquare(m.monster.logicPosV2, obj.way.targetCenter);
        if (!targetAdmin_.findNextGrid(obj, targetIsMoving, distance, out var nextIndex, out var nextPoint, out var nearTarget))
        {
            return false;
        }

        if (fromDQ1 && m.reachState == AstarDef.ReachState.Reached)
        {
            dblQueue_.returnDQ1Placeholder(obj);
        }

        // Tested before the cell is taken, so the unit holds nothing there. The result is true
        // although it got no step, which keeps it from being queued again.
        if (obj.goal.stopWhenToKing && onPathToKing(nextIndex))
        {
            failedObjs_.Add(obj);
            return true;
        }

        move.nextCenterAt = nextIndex;
        // From here the unit holds the cells around both centres, until removeObs lets the old
        // ones go.
        obs_.saveObs(obj, nextIndex);
        saveMoveStepPosition(obj, nextPoint, nearTarget);
        if (move.frameArrI < move.frameArrCount || m.reachState != AstarDef.ReachState.Going)
        {
            move.checkReachPerFrame = targetIsMoving && m.reachState == AstarDef.ReachState.Going &&
                V2.distSquare(nextPoint, obj.goal.targetMovedTo) < obj.way.targetNearbyDistSquare;
            if (m.logDetail)
            {
                Logger.Log($"findPath OK, obj:{obj.ToString()}");
            }

            return true;
        }

        // There are no frames to walk, so the unit counts as standing on the next cell at once,
        // and false lets findPath queue it again.
        arriveOnCell(obj);
        return false;
    }

    private static bool onPathToKing(GridIndex cell) =>
        inColumns(AstarObstacles.pathToKing1_, cell.x) || inColumns(AstarObstacles.pathToKing2_, cell.x);

    /// <summary>
    /// Only the column counts, and the upper end is open: a plane from 10 to 14 covers 10 to 13. A
    /// null plane covers nothing.
    /// </summary>
    private static bool inColumns(AstarDef.PlaneGridRange? plane, int x) => plane != null && x >= plane.fromIndex.x && x < plane.toIndex.x;

    private void arriveOnCell(AstarObjInPath obj)
    {
        var move = obj.move;
        if (move.nextCenterAt == move.curCenterAt)
        {
            return;
        }

        // Must come before the centres change: removeObs reads both and keeps the holds marked for
        // the next one. Were they already equal, it would drop the new cells and leave the old
        // ones held.
        obs_.removeObs(obj, false);
        move.lastStopAt = move.curCenterAt;
        move.curCenterAt = move.nextCenterAt;
    }

    private void stopFailedObjs()
    {
        for (var i = 0; i < failedObjs_.Count; i++)
        {
            var obj = failedObjs_[i];
            // An earlier callback of this frame may have stopped it.
            if (obj.target == null || obj.m.reachState == AstarDef.ReachState.Stopped)
            {
                continue;
            }

            var target = obj.target.targetTransform;
            // stop saves the stop position only while the state is still Going, so the state
            // changes after it, yet before the callback, which then finds the unit stopped.
            obj.stop(this);
            var position = obj.m.monster.logicPosV2;
            Logger.Log($"{obj.m.name} failed:{position.x}_{position.z}, target:{target.transformName}");
            obj.m.reachState = AstarDef.ReachState.Stopped;
            obj.callback?.Invoke(target, AstarDef.ReachState.Stopped);
        }

        failedObjs_.Clear();
    }

    /// <summary>The unit waits for its next step.</summary>
    public void registerNoPathObj(AstarObjInPath obj)
    {
        forgetPathLines(obj.id);
        // A unit that is between two cells, has no path or is too slow isn't queued, only logged.
        if (obj.needFindPath)
        {
            dblQueue_.enqeue(obj, true);
            if (obj.m.logDetail)
            {
                Logger.Log($"obj:{obj.ToString()} dblQueue_.enqeue, inDQ1:{obj.normalItem.inDQ1}, inDQ2:{obj.normalItem.inDQ2} , inLeakDQ1:{obj.leakItem?.inDQ1 ?? false}, inLeakDQ2:{obj.leakItem?.inDQ2 ?? false}");
            }

            return;
        }

        Logger.Log($"obj:{obj.ToString()} no need to find path, target==null:{obj.target == null}, reachState{obj.m.reachState} moveSpeed:{obj.m.moveSpeed} curCenterAt:{obj.move.curCenterAt} nextCenterAt:{obj.move.nextCenterAt}");
    }
}
