/*
 * Declares a seat's behavior, found under BehaviourID.PlayerCtr, and static entry points that look
 * up the right player's instance themselves. Those lookups allow for a missing battle, player or
 * behavior.
 */
namespace Ostrel.Game;

/// <summary>The logic half of a player's seat: its units, its lane and its countdown.</summary>
public partial class PlayerControllerLogic : LogicBehaviour, CreepGenerator
{
    public BehaviourID logicBehaviourID() => BehaviourID.PlayerCtr;

    public LeakMonitorLogic leakMonitorLogic;
    public SummonerSpawnerLogic summonerSpawnerLogic;

    public static int timeCountDown => throw new NotImplementedException();
    public static void _initMiniMapDot() => throw new NotImplementedException();
    public static void _removeDestroyedAgent(Monster monsterData)
    {
        // The first null ends the chain, so without a battle, table or player list the seat number
        // is not even read. The null checks do not cover a seat number outside the list.
        var player = ComputeContext.battleManager?.table?.players?[monsterData.sendToPlayerPos];
        if (player?.getLogicBehaviour<PlayerControllerLogic>() != null)
        {
            throw new NotImplementedException();
        }
    }

    public static void handleLoadMsgFromUI()
    {
        // Looks only at the local player's seat and does nothing while there is no player or its
        // behavior is not attached yet.
        if (PlayerManager.player?.getLogicBehaviour<PlayerControllerLogic>() != null)
        {
            throw new NotImplementedException();
        }
    }

    public static bool ourTeamLeaked(KingBattle.KingPos kingPos) => throw new NotImplementedException();
    public static bool leakedCreepAlive(byte playerPos, AstarDef.V2 originalPosV2) => throw new NotImplementedException();
    public static void _getAgent(Monster monster, out CreepLogic creep, out FighterLogic fighter) => throw new NotImplementedException();
    public int getFighterDirection(int x, int z) => throw new NotImplementedException();
    public void buildCreep(Monster m) => throw new NotImplementedException();
    public void fixedUpdate(LogicObject owner) => throw new NotImplementedException();
    public void logicDestroy() => throw new NotImplementedException();
}
