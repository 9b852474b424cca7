namespace Ostrel.Game;

/// <summary>The walking units move by one frame.</summary>
public partial class AstarObjAdmin
{
    public void moveObject()
    {
        foreach (StableIPair<AstarObjInPath> pair in objs_)
        {
            AstarObjInPath obj = pair.Value;
            if (obj.target != null && obj.m.reachState != AstarDef.ReachState.Stopped)
                moveOneFrame(obj);
        }
        // Those that arrived hear of it after all have moved: what they do then may concern the others.
        for (int i = 0; i < reachedObjs_.Count; i++)
            inRangeToReach(reachedObjs_[i]);
        reachedObjs_.Clear();
    }

    private void moveOneFrame(AstarObjInPath obj)
    {
        AstarMoveInfo move = obj.move;
        AstarMonsterInGrid m = obj.m;
        if (move.frameRotArrI < move.frameRotArrCount)
        {
            AstarRotation turn = move.frameRotationArr[move.frameRotArrI++];
            m.monster.eulerAngleY = turn.angleY;
            if (turn.onlyR)
                return;
        }
        if (move.frameArrI >= move.frameArrCount)
        {
            if (m.reachState == AstarDef.ReachState.Reached)
                inRangeToReach(obj);
            return;
        }

        V2 position = move.framePosArr[move.frameArrI++];
        m.monster.setPosition(position, MyFileName, 0, false);
        bool reachedWhenMoving = move.checkReachPerFrame &&
            V2.distSquare(position, obj.target.targetMovedTo) <= obj.path.targetDistSquare;
        if (reachedWhenMoving)
        {
            m.reachState = AstarDef.ReachState.Reached;
        }
        else
        {
            if (move.frameArrI < move.frameArrCount)
                return;
            arriveOnCell(obj);
        }
        if (m.logDetail)
        {
            Logger.LogFormat(MyFileName, 0, "ReachedNext, obj:{0} checkReachPerFrame:{1} reachedWhenMoving:{2}", obj.ToString(), move.checkReachPerFrame,
                reachedWhenMoving);
        }
        if (m.reachState == AstarDef.ReachState.Going)
            registerNoPathObj(obj);
        else if (m.reachState == AstarDef.ReachState.Reached)
            reachedObjs_.Add(obj);
    }

    /// <summary>The unit has arrived, unless its target's stop distance has changed on the way: then it walks on.</summary>
    public void inRangeToReach(AstarObjInPath obj)
    {
        AstarTargetInfo target = obj.target;
        // An earlier callback of this frame may have stopped the unit or sent it elsewhere.
        if (target == null || obj.m.reachState != AstarDef.ReachState.Reached)
            return;
        if (target.targetType != AstarDef.TargetType.Monster || target.stopDistCells == obj.path.targetRadiusCells)
        {
            obj.stop(this);
            // It may have arrived in the middle of a step: others must find it where it stands, not where the step led.
            obj.move.resetMoveStepInfo();
            V2 position = obj.m.monster.logicPosV2;
            Logger.LogFormat(MyFileName, 0, "{0} saveResultInFixedUpdate reached:{1}_{2}, target:{3}", obj.m.name, position.x, position.z,
                target.targetTransform.transformName);
            obj.m.reachState = AstarDef.ReachState.Stopped;
            obj.callback?.Invoke(target.targetTransform, AstarDef.ReachState.Reached);
            return;
        }
        if (obj.m.logDetail)
        {
            Logger.LogFormat(MyFileName, 0, "ReachedTarget change stopDist, obj:{0} path.targetRadiusCells:{1} obj.target.stopDistCells:{2}", obj.ToString(),
                obj.path.targetRadiusCells, target.stopDistCells);
        }
        obj.path.changeRadius(targetAdmin_, obj.id, target, target.stopDistCells, target.stopDistSquare, target.nearbyDistSquare);
        obj.m.reachState = AstarDef.ReachState.Going;
        registerNoPathObj(obj);
    }
}
