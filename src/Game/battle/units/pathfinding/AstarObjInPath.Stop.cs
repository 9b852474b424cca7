namespace Ostrel.Game;

public partial class AstarObjInPath
{
    /// <summary>The unit stands where it is. True when it was walking.</summary>
    public bool stop(AstarObjAdmin objAdmin)
    {
        objAdmin.removeObjFromQue(this);
        path?.clear();
        if (target == null || m.reachState != AstarDef.ReachState.Going)
        {
            return false;
        }

        endStep(objAdmin);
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
