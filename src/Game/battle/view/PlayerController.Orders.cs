using RoundStep = Ostrel.Game.CommandLayer.RoundStep;

namespace Ostrel.Game;

/// <summary>What is ordered at a seat, and what the seat's logic asks for.</summary>
public sealed partial class PlayerController
{
    private static readonly List<MsgID> _idToRcv = [MsgID.AutoBuild];

    /// <summary>The player may build now.</summary>
    public bool checkBuildAvailable() =>
        player_ != null && table_room_ != null && (RoundStep)table_room_.roundInfo.step_ is RoundStep.Building or RoundStep.PKBuilding;

    /// <returns>False when the player may not have one more.</returns>
    public bool buildLumberjack() => player_ != null && logic_?.fellerSpawnerLogic?.spawn(player_.playerID, null) != null;

    /// <summary>Once a frame. A battle that runs without frames calls it after each logic frame.</summary>
    public void readLogicMessages()
    {
        for (var msg = player_?.rcvMsg(MsgDir.Logic2UI, _idToRcv); msg != null; msg = msg.next)
        {
            switch (msg.id)
            {
                case MsgID.AutoBuild:
                    autoBuild((string)msg.args[0], (V2)msg.args[1]);
                    break;
            }
        }
    }

    private void autoBuild(string monsterName, V2 point)
    {
        var monster = UIAction.Instance.createMonster(player_.playerID, monsterName, point.x, point.z);
        if (monster != null)
        {
            player_.postMsg(MsgDir.UI2Logic, MsgID.GeneratePlayerMonster, MsgLevel.CannotDiscard, false, monster, point);
        }
    }
}
