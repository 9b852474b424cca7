namespace Ostrel.Game;

/// <summary>The way in for everything that moves a fighter within its build areas.</summary>
public static class FighterMoverManager
{
    private static FighterMoveBehaviour behaviour => Battle.Current.part<FighterMoveBehaviour>();

    /// <summary>Told of the monster, or of none, when the player's handling of a move is over.</summary>
    public static event Action<Monster> onMoveDoneEvent
    {
        add => behaviour.onMoveDone += value;
        remove => behaviour.onMoveDone -= value;
    }

    /// <summary>Fighters move only while their player builds.</summary>
    public static bool isMovable()
    {
        if (ComputeContext.battleManager.table is { } table)
        {
            return !table.waitingForBuildEndResponse && !table.isFighting();
        }

        Logger.Assert(false, "no table");
        return false;
    }

    public static void startMove(Fighter fighter, Barrack[] barracks, bool filterFirst) =>
        behaviour.move(fighter, barracks, filterFirst, true);

    /// <summary>Applies a move that was ordered or that the server announced.</summary>
    public static void moveMonster(long playerID, Monster monster, AstarDef.V2 posV2)
    {
        Logger.Log($"{playerID} monsterID={monster.monsterID} move from {monster.logicPosV2} to {posV2}");
        applyMove(playerID, monster, posV2, false);
    }

    /// <summary>Applies a recorded move: the footprint and the build position follow, nobody walks.</summary>
    public static void moveMonsterReplay(long playerID, Monster monster, AstarDef.V2 posV2) =>
        applyMove(playerID, monster, posV2, true);

    public static bool isCurrentMonster(Monster monster) =>
        behaviour.lastMonster()?.monsterID == monster.monsterID;

    public static void clearMonster(Monster monster) => behaviour.clearMonster(monster, false, null);

    public static int getEulerAngleY(AstarDef.V2 posV2, Monster monster) => PlayerControllerLogic.facingAt(posV2, monster);

    public static void publishCancelMove() => behaviour.notifyMoveEnd(null, null);

    public static void cleanup() => behaviour.Dispose();

    private static void applyMove(long playerID, Monster monster, AstarDef.V2 posV2, bool isReplay)
    {
        var controller = App.Instance.getPlayerWithPlayerID(playerID);
        if (controller is null)
        {
            Logger.Assert(false, "nobody shows the player:" + playerID);
        }

        controller?.updateMonsterOPPos(AstarDef.v2ToV3(posV2, 0), getEulerAngleY(posV2, monster));
        (monster.agent as Fighter)?.modifyChassis(posV2);
        behaviour.moveLogic(controller, monster, posV2, isReplay);
    }
}
