using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>
/// The PK: both sides' units line up in two camps, wait a moment and march to the ground between them, where they fight.
/// One PK runs at a time.
/// </summary>
public sealed partial class PKManagerLogic : LogicBehaviour
{
    public enum PKStep
    {
        None = 0,
        LineUp = 1,
        Battling = 2,
        ReportResult = 3,
    }

    /// <summary>The "WP_h" in the names makes units approach a point in their own width.</summary>
    public const string GroundName = "pkGroundWP_h";
    private const string EastCampName = "eastCampWP_h", WestCampName = "westCampWP_h";
    private const int LineUpMS = 3000;

    /// <summary>Nobody to wait for: one camp is empty.</summary>
    private const int ShortLineUpFrames = 5;

    /// <summary>The logic frame of the start; 0 while there is no PK.</summary>
    private int pkStartFrame_;
    private PKStep step_;

    /// <summary>Every unit that was there when the camps lined up, by id.</summary>
    private SortedDictionary<int, IAgent>? agents_;

    private int lineUpFrames_;

    public static bool battling => Battle.Current.pk is { step_: PKStep.Battling };
    public static bool cameraToPKGround => Battle.Current.pk is { step_: PKStep.LineUp or PKStep.Battling };
    public static V2 pkGround => ground?.center ?? default;

    private static PKGround ground => Battle.Current.pkGround;

    public BehaviourID logicBehaviourID() => BehaviourID.PKMan;

    /// <summary>The table has just taken the PK step over. A second start lines everybody up anew.</summary>
    public static void startPK()
    {
        var battle = ComputeContext.battleManager;
        if (battle.table?.roundInfo == null)
        {
            Logger.LogError("startPK table == null || table.roundInfo == null");
            return;
        }

        var round = battle.table.roundInfo;
        if (round.step_ != (byte)RoundStep.PK)
        {
            Logger.LogError($"startPK table.roundInfo.step_:{round.step_} != PK");
            return;
        }

        if (battle.table.addLogicBehaviour<PKManagerLogic>() is not { } pk)
        {
            Logger.LogError($"startPK round:{round.curround_} step:{round.step_} pk==null");
            return;
        }

        pk.step_ = PKStep.None;
        pk.agents_ = null;
        pk.pkStartFrame_ = LogicTime.frameCount;
        Battle.Current.pk = pk;
        Logger.Log($"startPK round:{round.curround_} step:{round.step_} pkStartFrame:{pk.pkStartFrame_}");
    }

    public void fixedUpdate(LogicObject lo)
    {
        if (pkStartFrame_ == 0)
        {
            return;
        }

        // Who comes back in its last moments hears of the end before the camps have marched.
        if (getRound("FixedUpdate") is not { } round)
        {
            resetState();
        }
        else if (round.step_ != (byte)RoundStep.PK)
        {
            resetState();
            Logger.Log($"FixedUpdate close PK, round:{round.curround_} step:{round.step_}");
        }
        else if (step_ == PKStep.None)
        {
            lineup();
            step_ = PKStep.LineUp;
        }
        else if (step_ == PKStep.LineUp && LogicTime.frameCount - pkStartFrame_ > lineUpFrames_)
        {
            startBattle();
            step_ = PKStep.Battling;
        }
    }

    /// <summary>The table has reported who won.</summary>
    public static void reportResult()
    {
        if (Battle.Current.pk is { step_: PKStep.Battling } pk)
        {
            pk.step_ = PKStep.ReportResult;
        }
    }

    /// <summary>Where a unit goes from the point that it has reached.</summary>
    /// <param name="battleFinished">One side is gone: the others stroll about until the round ends.</param>
    public static void nextTarget(Monster monster, V2 reachedTarget, bool battleFinished, out string name, out V2 pos)
    {
        if (battleFinished)
        {
            var i = LogicTime.frameCount % ground.wayPoints.Length;
            name = "PKWP:" + i;
            pos = ground.wayPoints[i];
            return;
        }

        if (reachedTarget != pkGround)
        {
            name = GroundName;
            pos = pkGround;
            return;
        }

        // Straight on, into the other side's camp.
        var facing = monster.eulerAngleY;
        facing += facing >= 360 ? -360 : facing < 0 ? 360 : 0;
        var toWest = facing is > 180 or < 0;
        name = toWest ? WestCampName : EastCampName;
        pos = toWest ? ground.west : ground.east;
    }

    public void logicDestroy()
    {
        resetState();
    }

    public void resetState()
    {
        Logger.Log("resetState");
        pkStartFrame_ = 0;
        step_ = PKStep.None;
        agents_ = null;
        ComputeContext.battleManager.table?.removeLogicBehaviour(this);
    }

    private void startBattle()
    {
        if (agents_ is not { Count: > 0 } || getRound("startBattle") is not { } round)
        {
            return;
        }

        foreach (var agent in agents_.Values)
        {
            agent.pkWalk(GroundName, pkGround);
        }

        Logger.Log($"startBattle round:{round.curround_} step:{round.step_}");
    }

    /// <summary>The table's round; none, and a line in the log, when the battle is being taken down.</summary>
    private static RoundInfoPack? getRound(string caller)
    {
        if (ComputeContext.battleManager.table?.roundInfo is { } round)
        {
            return round;
        }

        Logger.Log($"{caller} table == null || table.roundInfo == null");
        return null;
    }
}
