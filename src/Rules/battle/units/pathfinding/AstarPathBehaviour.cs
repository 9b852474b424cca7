namespace Ostrel;

/// <summary>
/// Path finding and view search as one behaviour of the battle manager: units find their next steps and move
/// in every step of a round, and look for enemies while they fight.
/// </summary>
public class AstarPathBehaviour : LogicBehaviour
{
    public const byte BattleState = 5;
    public const byte PKState = 8;

    /// <summary>A failure that repeats in every frame is written this rarely.</summary>
    private const int FramesBetweenReports = 320;

    /// <summary>Writes every decision of path finding to the log.</summary>
    public static bool pathDetailLog;

    private readonly BattleManager battleManager = null!;
    private int nextReportFrame;

    public AstarPathBehaviour()
    {
        battleManager = ComputeContext.battleManager;
        battleManager?.registerStepToBattleHandler(changeStepToBattleEvent);
        Monster.regPosChangeCallback(monsterPosChange);
        Monster.regFightedByChangeCallback(monsterFightedByChange);
    }

    public static AstarObjAdmin objAdmin_ => Battle.Current.objAdmin;
    public static AstarPathHandler pathHandler_ => Battle.Current.pathHandler;
    public static AstarViewCompute searchCompute_ => Battle.Current.searchCompute;

    public LogicInfo.BehaviourID logicBehaviourID() => LogicInfo.BehaviourID.Path;

    public void fixedUpdate(LogicObject lo)
    {
        try
        {
            objAdmin_.compute();
        }
        catch (Exception failure)
        {
            report("path finding", failure);
        }

        if (KingBattle.Instance.step is not (BattleState or PKState))
        {
            return;
        }

        try
        {
            searchCompute_.viewSearch();
        }
        catch (Exception failure)
        {
            report("view search", failure);
        }
    }

    private void report(string pass, Exception failure)
    {
        if (LogicTime.frameCount < nextReportFrame)
        {
            return;
        }

        nextReportFrame = LogicTime.frameCount + FramesBetweenReports;
        Logger.LogError($"{pass} failed in frame {LogicTime.frameCount}: {failure}");
    }

    public void logicDestroy()
    {
        Monster.unregFightedByChangeCallback(monsterFightedByChange);
        Monster.unregPosChangeCallback(monsterPosChange);
        battleManager?.unregToBattleHandler(changeStepToBattleEvent);
    }

    /// <summary>The table enters a fighting step: nobody keeps a target from before.</summary>
    public void changeStepToBattleEvent()
    {
        pathHandler_.battleStart(objAdmin_);
        searchCompute_.battleStart();
    }

    public void monsterPosChange(Monster m, bool buildMoveEnd)
    {
        if (buildMoveEnd)
        {
            var position = m.logicPosV2;
            if (pathDetailLog || m.debug)
            {
                Logger.Log($"monsterPosChange stopAt:{m.name} {position.x}_{position.z}");
            }

            pathHandler_.handleStopRequest(objAdmin_, null, m, position, m.eulerAngleY, false, false);
        }

        searchCompute_.monsterPosChange(m);
    }

    public void monsterFightedByChange(Monster m) => searchCompute_.monsterFightedByChange(m);
}
