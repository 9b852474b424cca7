namespace Ostrel;

public partial class AstarObjInPath
{
    /// <summary>The unit is on its way to the next cell. It ends even when the unit has nowhere to go any more.</summary>
    public bool inStep => move.frameArrI < move.frameArrCount;

    /// <summary>
    /// Others have already set off for the place that the unit is leaving, so it can't stay there: whatever it is told
    /// now, it takes its step to the end first.
    /// </summary>
    public bool mustFinishStep(AstarObjAdmin objAdmin) => inStep && !objAdmin.obs_.hasRoomHere(this);

    /// <summary>The unit stands where it is. True when it was walking.</summary>
    public bool stop(AstarObjAdmin objAdmin)
    {
        objAdmin.removeObjFromQue(this);
        path?.clear();
        endStep(objAdmin);
        if (target == null || m.reachState != AstarDef.ReachState.Going)
        {
            return false;
        }

        objAdmin.targetAdmin_.saveStopPos(this);
        return true;
    }

    /// <summary>The unit takes its step no further: others find it on the cell where it stands, not where the step led.</summary>
    public void endStep(AstarObjAdmin objAdmin)
    {
        var standsAt = AstarDef.pointToGrid(m.monster.logicPosV2);
        if (standsAt != move.nextCenterAt || standsAt != move.curCenterAt)
        {
            objAdmin.obs_.removeObs(this, true);
            move.curCenterAt = standsAt;
            move.nextCenterAt = standsAt;
            move.lastStopAt = default;
            objAdmin.obs_.saveObs(this, standsAt);
        }

        move.frameArrI = 0;
        move.frameArrCount = 0;
    }
}
