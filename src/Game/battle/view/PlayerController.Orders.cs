namespace Ostrel.Game;

/// <summary>What is ordered at a seat, and what the seat's logic asks for.</summary>
public sealed partial class PlayerController
{
    private static readonly MsgTable<PlayerController, MsgID> orderMessages = new MsgTable<PlayerController, MsgID>()
        .on<string, V2>(MsgID.AutoBuild, (seat, monsterName, point) => BattleOrders.build(seat.player_, monsterName, point));

    /// <summary>The player may build now.</summary>
    public bool checkBuildAvailable() =>
        player_ != null && table_room_?.isBuilding() == true;

    /// <returns>False when the player may not have one more.</returns>
    public bool buildLumberjack() => player_ != null && logic_?.fellerSpawnerLogic?.spawn(player_.playerID, null) != null;

    /// <summary>Once a frame. A battle that runs without frames calls it after each logic frame.</summary>
    public void readLogicMessages() => player_?.readMsgs(MsgDir.Logic2UI, orderMessages, this);
}
