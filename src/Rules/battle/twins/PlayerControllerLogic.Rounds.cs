using System.Diagnostics.CodeAnalysis;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>Rounds as a seat sees them, and what the view asks of it.</summary>
public sealed partial class PlayerControllerLogic
{
    /// <summary>Three seconds between two reports of what the computer players earned.</summary>
    private const int KillGoldFrames = 96;

    private static readonly MsgTable<PlayerControllerLogic, MsgID> touches = new MsgTable<PlayerControllerLogic, MsgID>()
        .onMsg(MsgID.MouseSelectRequest, selectByTouch);

    private static readonly MsgTable<PlayerControllerLogic, MsgID> messages = new MsgTable<PlayerControllerLogic, MsgID>()
        .onMsg(MsgID.MouseSelectRequest, selectByTouch)
        .on<AstarObjInPath, AgentAndTransform>(MsgID.AlreadyReached, (_, unit, target) => AstarPathBehaviour.pathHandler_.handleAlreadyReached(unit, target))
        .on<Monster, V2>(MsgID.GeneratePlayerMonster, (seat, monster, _) => seat.doGeneratePlayerMonster(monster))
        .on<byte>(MsgID.WoodWindow, (_, opened) => Record.Instance?.saveRecWoodWindow(opened))
        .on<short>(MsgID.RepSelectMonster, (_, kind) => Record.Instance?.saveSelectedMonster(kind))
        .on<Monster>(MsgID.TutorialDead, (_, monster) => monster.setDead(Monster.DeadCaller.Network));

    /// <summary>The last round in which the camera was told to follow a creep.</summary>
    private int viewFollowRound_;
    private int sendRKGFrameThr_;

    /// <summary>The local player's orders count before the table is reported or committed.</summary>
    public static void handleLoadMsgFromUI() => mySeat?.handleMsgFromUI();

    /// <summary>Says between two frames who stands where the player touched the field.</summary>
    public static void answerTouches() => mySeat?.player_?.readMsgs(MsgDir.UI2Logic, touches, mySeat);

    private void handleMsgFromUI() => player_?.readMsgs(MsgDir.UI2Logic, messages, this);

    /// <summary>A touch that something else came after is out of date.</summary>
    private static void selectByTouch(PlayerControllerLogic seat, MsgItem touch)
    {
        if (touch.next == null)
        {
            AstarMonsterSearch.mouseSelectLogic((V2)touch.args[0]!, (int)touch.args[1]!, (V2)touch.args[2]!, out _);
        }
    }

    private void onNetworkRoundBeginEvent(LevelInfo record, byte step)
    {
        if (player_ == null)
        {
            return;
        }

        Logger.Assert(record.bulidSec > 0, "Invalid buildSec:" + record.bulidSec);
        var guided = Battle.Current.guidedSeconds?.ElementAtOrDefault(record.level) ?? 0;
        if (guided > 0)
        {
            // The table of rounds serves the next battle, too.
            record = record.clone();
            record.bulidSec = guided;
        }

        current_level_information_ = record;
        if (isMine)
        {
            timeCountDown = record.bulidSec;
        }

        Logger.Log($"start new round!Info[buildSec:{(int)record.bulidSec},level:{(int)record.level},step:{step},monster:{record.monsterName},number:{(int)record.number},player:{player_.playerID},playerName:{player_.playerName},position:{player_.position}]");
        if (step == (byte)RoundStep.PKBuilding || record.level > 1)
        {
            resetRound();
        }

        player_.postMsg(MsgDir.Logic2UI, MsgID.RoundBegin, MsgLevel.CannotDiscard, true, record, step);
    }

    private void resetRound()
    {
        creepSpawnerLogic_.resetWaypointIndex();
        all_creep_death_committed_ = false;
        creeps_manager_.cleanAll(seat);
        fighter_manager_.respawn(player_);
        portalMonitorLogic_?.resetRound();
        leakMonitorLogic_?.resetRound();
        myFighters_ = int.MaxValue;
    }

    /// <summary>Once a round, a player whom nobody in his lane defends any more sees how far the creeps have come.</summary>
    private void checkCameraFollow()
    {
        var round = table_room_.roundInfo.curround_;
        if (table_room_.roundInfo.step_ != (byte)RoundStep.Battle || viewFollowRound_ >= round || creeps_manager_.agentCount == 0 || hasDefender())
        {
            return;
        }

        var creep = creeps_manager_.getViewFollowCreep(creepSpawnerLogic_.waypoints);
        if (creep != null)
        {
            player_.postMsg(MsgDir.Logic2UI, MsgID.ViewFollow, MsgLevel.UIMessage, true, creep);
            viewFollowRound_ = round;
        }
    }

    /// <summary>A last fighter whom all creeps have passed walks through an empty lane.</summary>
    private bool hasDefender()
    {
        isDefended = myFighters_ == int.MaxValue;
        if (myFighters_ > 0)
        {
            fighter_manager_.executeAction(findDefender, ref isDefended);
        }

        return isDefended;
    }

    /// <summary>Computer players have no client of their own: one human's client reports what they earn.</summary>
    private void sendRobotKillGolds()
    {
        if (table_room_.roundInfo.step_ != (byte)RoundStep.Battle || LogicTime.frameCount < sendRKGFrameThr_)
        {
            return;
        }
        // An id beyond 32 bits never reports: all clients elect by the same rule.
        long reporter = int.MaxValue;
        var hasEarned = false;
        foreach (var player in table_room_.players)
        {
            if (player?.playerType == Player.PlayerType.Player)
            {
                reporter = Math.Min(reporter, player.playerID);
            }

            hasEarned |= isEarningRobot(player);
        }

        if (!hasEarned || reporter != player_.playerID)
        {
            return;
        }

        LinkedList<SyncPack> robotInfo = new();
        foreach (var player in table_room_.players)
        {
            if (isEarningRobot(player))
            {
                robotInfo.AddLast(new SyncPack { playerid_ = player.playerID, killmonstergold_ = player.killMonsterGolds });
            }
        }

        CommandLayer.Instance.getRequestListener()?.send_ROBOT_KILL_MONSTER_GOLD(table_room_.roundInfo, robotInfo);
        sendRKGFrameThr_ = LogicTime.frameCount + KillGoldFrames;

        static bool isEarningRobot([NotNullWhen(true)] Player? player) => player is { playerType: Player.PlayerType.Robot, killMonsterGolds: > 0 };
    }

    /// <summary>A lumberjack that was built elsewhere.</summary>
    private void onNetworkCreateSpriteEvent(Sprite record)
    {
        if (record == null || fellerSpawnerLogic_ == null || isPeerTeam() || record.player != player_)
        {
            return;
        }

        Logger.Log($"player {player_.playerID} create sprite {record.spriteID}.");
        fellerSpawnerLogic_.spawn(player_.playerID, record);
    }
}
