namespace Ostrel;

/// <summary>Turns the units' requests (join, walk to a target, stop) into changes of path finding.</summary>
public class AstarPathHandler
{
    /// <summary>Units taken out for a while; a later join takes the same record back.</summary>
    private readonly StableIKeyHash<AstarObjInPath> removedObjs_ = new();

    public void handleAddRequest(AstarObjAdmin objAdmin, AstarMonsterInGrid m)
    {
        removedObjs_.TryGetValue(m.monsterID, out var obj);
        objAdmin.addObjInGrid(m, obj);
    }

    public void handleTargetRequest(AstarObjAdmin objAdmin, AstarMonsterInGrid m, AstarTargetInfo target, AstarDef.PositionChangeDelegate pcd)
    {
        if (!objAdmin.getObjByID(m.monsterID, out var obj))
        {
            return;
        }

        var movedTo = target.targetMovedTo;
        if (repeatsCurrent(obj, target, movedTo))
        {
            return;
        }

        var stopDistance = target.targetType == AstarDef.TargetType.Monster
            ? AstarDef.getStopDistanceSquare(m.attackRange, target.targetRadius, true)
            : target.stopDistSquare;
        if (V2.distSquare(m.monster.logicPosV2, movedTo) > stopDistance)
        {
            var finishes = obj.mustFinishStep(objAdmin);
            if (finishes)
            {
                obj.move.finishStep();
            }
            else
            {
                obj.move.resetAll(objAdmin.obs_, obj);
            }

            obj.target = target;
            obj.path ??= new AstarPathInfo();
            obj.path.resetAll(objAdmin, m.monsterID, m.attackRadius, target);
            obj.callback = pcd;
            m.reachState = AstarDef.ReachState.Going;
            if (!finishes)
            {
                objAdmin.registerNoPathObj(obj);
            }

            return;
        }

        obj.target = target;
        obj.callback = pcd;
        if (obj.mustFinishStep(objAdmin))
        {
            obj.move.finishStep();
            obj.path ??= new AstarPathInfo();
            obj.path.resetAll(objAdmin, m.monsterID, m.attackRadius, target);
            m.reachState = AstarDef.ReachState.Reached;
            return;
        }

        // Already there. The callback must not run inside the request, so the news takes the way over the player's messages.
        obj.endStep(objAdmin);
        m.reachState = AstarDef.ReachState.Going;
        PlayerManager.player?.postMsg(LogicInfo.MsgDir.UI2Logic, LogicInfo.MsgID.AlreadyReached, LogicInfo.MsgLevel.CannotDiscard, false,
            [obj, target.targetTransform]);
    }

    private static bool repeatsCurrent(AstarObjInPath obj, AstarTargetInfo target, V2 movedTo)
    {
        if (obj.m.reachState == AstarDef.ReachState.Stopped || obj.target == null || obj.target.targetType != target.targetType)
        {
            return false;
        }

        return target.targetType == AstarDef.TargetType.Monster
            ? obj.target.targetMonsterID == target.targetMonsterID
            : obj.target.targetMovedTo == movedTo;
    }

    /// <summary>The news of a unit that stood at its target when it was sent there. It may be out of date by now.</summary>
    public void handleAlreadyReached(AstarObjInPath obj, AgentAndTransform targetTransform)
    {
        if (obj.m.reachState == AstarDef.ReachState.Stopped || obj.target == null || !ReferenceEquals(obj.target.targetTransform, targetTransform))
        {
            return;
        }

        obj.m.reachState = AstarDef.ReachState.Stopped;
        var callback = obj.callback;
        obj.move.resetMoveStepInfo();
        forgetTarget(obj);
        callback?.Invoke(targetTransform, AstarDef.ReachState.Reached);
    }

    /// <summary>Stops a unit where it stands, or at a given point, and takes it out of path finding if asked. No callback hears of it.</summary>
    public void handleStopRequest(AstarObjAdmin objAdmin, AstarMonsterInGrid? m, Monster monster, V2 stopAtPosition, int newEulerAngleY,
        bool toRemove, bool toDestroy)
    {
        var monsterID = monster.monsterID;
        if (toDestroy)
        {
            removedObjs_.Remove(monsterID);
        }

        var placed = stopAtPosition != AstarDef.v2Zero;
        if (!objAdmin.getObjByID(monsterID, out var obj))
        {
            if (placed)
            {
                place(monster, stopAtPosition, newEulerAngleY);
            }

            return;
        }

        if (m != null && m != obj.m)
        {
            Logger.Assert(false, obj);
        }

        if (!toRemove && !placed && obj.mustFinishStep(objAdmin))
        {
            objAdmin.removeObjFromQue(obj);
            obj.m.reachState = AstarDef.ReachState.Stopped;
            obj.move.finishStep();
            forgetTarget(obj);
            return;
        }

        obj.stop(objAdmin);
        obj.m.reachState = AstarDef.ReachState.Stopped;
        obj.move.resetMoveStepInfo();
        if (toRemove)
        {
            if (obj.path != null)
            {
                objAdmin.targetAdmin_.removeTargetInfo(obj.path.targetKey, monsterID);
            }

            objAdmin.obs_.removeObs(obj, true);
            objAdmin.objs().Remove(monsterID);
            if (!toDestroy)
            {
                // It holds no cell until it joins again, wherever that is.
                obj.move = new AstarMoveInfo();
                removedObjs_[monsterID] = obj;
            }
        }
        else if (placed)
        {
            place(monster, stopAtPosition, newEulerAngleY);
            obj.move.resetAll(objAdmin.obs_, obj);
        }

        forgetTarget(obj);
    }

    /// <summary>Drops all targets at the start of a fighting step.</summary>
    public void battleStart(AstarObjAdmin objAdmin)
    {
        foreach (var pair in objAdmin.objs())
        {
            var obj = pair.Value;
            if (obj.m.monster == null)
            {
                continue;
            }

            if (obj.stop(objAdmin))
            {
                obj.m.reachState = AstarDef.ReachState.Stopped;
            }

            obj.move.resetMoveStepInfo();
            forgetTarget(obj);
        }

        objAdmin.targetAdmin_ = new AstarTargetAdmin(objAdmin);
    }

    private static void place(Monster monster, V2 position, int eulerAngleY)
    {
        monster.setPosition(position, false);
        monster.eulerAngleY = eulerAngleY;
    }

    private static void forgetTarget(AstarObjInPath obj)
    {
        obj.callback = null;
        obj.target = null;
        obj.path = null;
    }
}
