/*
 * Plays back the turns and positions planned in each unit's AstarMoveInfo, one frame per call of
 * moveObject. When a step ends, or the unit comes within reach of its target on the way, its reach
 * state decides what follows: Going hands it to registerNoPathObj, Reached queues it in
 * reachedObjs_. The queue is worked off after the pass, where inRangeToReach either stops the unit
 * and calls back or sends it on.
 */
namespace Ostrel;

/// <summary>The walking units move by one frame.</summary>
public partial class AstarObjAdmin
{
    public void moveObject()
    {
        foreach (var pair in objs_)
        {
            var obj = pair.Value;
            if (obj.inStep || (obj.target != null && obj.m.reachState != AstarDef.ReachState.Stopped))
            {
                moveOneFrame(obj);
            }
        }
        // Those that arrived hear of it after all have moved: what they do then may concern the others.
        for (var i = 0; i < reachedObjs_.Count; i++)
        {
            inRangeToReach(reachedObjs_[i]);
        }

        reachedObjs_.Clear();
    }

    private void moveOneFrame(AstarObjInPath obj)
    {
        var move = obj.move;
        var m = obj.m;
        // A turn in place uses up the frame without taking a position, so three such turns before
        // eight positions make a step of eleven frames. Other turns share their frame with a
        // position.
        if (move.frameRotArrI < move.frameRotArrCount)
        {
            var turn = move.frameRotationArr[move.frameRotArrI++];
            m.monster.eulerAngleY = turn.angleY;
            if (turn.onlyR)
            {
                return;
            }
        }

        if (move.frameArrI >= move.frameArrCount)
        {
            // A unit that is already Reached with no positions left is handled at once, not
            // queued, so its callback runs before the units after it have moved.
            if (m.reachState == AstarDef.ReachState.Reached)
            {
                inRangeToReach(obj);
            }

            return;
        }

        var position = move.framePosArr[move.frameArrI++];
        m.monster.setPosition(position, false);
        // Squares are compared, so no root is needed, and room is asked for only once the distance
        // fits.
        var reachedWhenMoving = move.checkReachPerFrame &&
            V2.distSquare(position, obj.goal.targetMovedTo) <= obj.way.targetDistSquare && obs_.hasRoomHere(obj);
        if (reachedWhenMoving)
        {
            m.reachState = AstarDef.ReachState.Reached;
            obj.endStep(this);
        }
        else
        {
            if (move.frameArrI < move.frameArrCount)
            {
                return;
            }

            arriveOnCell(obj);
        }

        if (m.logDetail)
        {
            Logger.Log($"ReachedNext, obj:{obj.ToString()} checkReachPerFrame:{move.checkReachPerFrame} reachedWhenMoving:{reachedWhenMoving}");
        }

        if (m.reachState == AstarDef.ReachState.Going)
        {
            registerNoPathObj(obj);
        }
        else if (m.reachState == AstarDef.ReachState.Reached)
        {
            reachedObjs_.Add(obj);
        }
    }

    /// <summary>The unit has arrived, unless its target's stop distance has changed on the way: then it walks on.</summary>
    public void inRangeToReach(AstarObjInPath obj)
    {
        var target = obj.target;
        // An earlier callback of this frame may have stopped the unit or sent it elsewhere.
        if (target == null || obj.m.reachState != AstarDef.ReachState.Reached)
        {
            return;
        }

        // Only a monster target can send the unit on: if the way was made for 3 cells and the stop
        // distance is now 2, the unit walks again.
        if (target.targetType != AstarDef.TargetType.Monster || target.stopDistCells == obj.way.targetRadiusCells)
        {
            obj.stop(this);
            obj.move.resetMoveStepInfo();
            var position = obj.m.monster.logicPosV2;
            Logger.Log($"{obj.m.name} saveResultInFixedUpdate reached:{position.x}_{position.z}, target:{target.targetTransform.transformName}");
            // Set before the callback, so that a new order given there is not overwritten. The
            // callback is still told Reached.
            obj.m.reachState = AstarDef.ReachState.Stopped;
            obj.callback?.Invoke(target.targetTransform, AstarDef.ReachState.Reached);
            return;
        }

        if (obj.m.logDetail)
        {
            Logger.Log($"ReachedTarget change stopDist, obj:{obj.ToString()} path.targetRadiusCells:{obj.way.targetRadiusCells} obj.target.stopDistCells:{target.stopDistCells}");
        }

        obj.way.changeRadius(targetAdmin_, obj.id, target, target.stopDistCells, target.stopDistSquare, target.nearbyDistSquare);
        obj.m.reachState = AstarDef.ReachState.Going;
        registerNoPathObj(obj);
    }
}
