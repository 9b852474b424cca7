using System.Globalization;

namespace Ostrel.Game;

/// <summary>Claims the battle's and the ready room's commands, once a logic frame, and hands each to its handler.</summary>
public partial class NetComponent
{
    /// <summary>More than any battle sends while its scene loads.</summary>
    private const int MostHeldNotices = 1000;

    /// <summary>Notices of a battle whose scene isn't up yet.</summary>
    private readonly List<(int type, NetBeanKVMap kvMap)> broadcastResCache_ = [];

    private readonly CommandPoller poller_;

    // Most answers only end the repetition of their request: what it did comes as a notice.
    private static readonly HashSet<int> resCmdIDs_ =
    [
        CommandCatalogue.NoticeFrame, CreateTeam.ID, LeaveTeam.ID, InviteToTeam.ID, MatchTeam.ID, JoinTeam.ID, SyncTeam.ID, FinishMatch.ID, JoinTable.ID,
        ExitTable.ID, ReadyForBattle.ID, FinishBuild.ID, ReportBattle.ID, SyncMonsters.ID, BuildFighter.ID, RecruitWoodCutter.ID, Prophesy.ID,
        SellFighter.ID, SendWoodMonster.ID, AddFood.ID, UpgradeTech.ID, UpgradeFighter.ID, EndRound.ID, EndBattle.ID, GetGateways.ID, KickOut.ID,
        CheckProphecyCard.ID, MoveFighter.ID,
    ];

    internal IReadOnlySet<int> claims => poller_.IDs;

    public void rcvCmd() => poller_.poll();

    public void handleBroadcast(int type, NetBeanKVMap kvMap)
    {
        if (!App.battleStarted_ && type != ReadyForBattle.ID && type is < JoinTeam.ID or > FinishMatch.ID)
        {
            Logger.Log($"hook handleBroadcast, command:{type}");
            if (broadcastResCache_.Count < MostHeldNotices)
            {
                broadcastResCache_.Add((type, kvMap));
            }

            return;
        }

        if (App.battleStarted_ && broadcastResCache_.Count > 0)
        {
            (int type, NetBeanKVMap kvMap)[] held = [.. broadcastResCache_];
            broadcastResCache_.Clear();
            foreach (var notice in held)
            {
                handleHeld(notice.type, notice.kvMap);
            }
        }

        handleBroadcast_i(type, kvMap);
    }

    internal bool receive(RcvCmdAndData command)
    {
        var comment = command.kvMap.getErrorComment();
        switch (command.kvMap.getErrorCode())
        {
            case 0:
                handleAnswer(command.cmdID, command.kvMap);
                return true;
            case ErrorCodes.Ec_Update:
                CommandPoller.post(MsgID.UpgradeVersion, true, comment);
                return false;
            case ErrorCodes.Ec_Escape when int.TryParse(comment, CultureInfo.InvariantCulture, out var seconds):
                CommandPoller.post(MsgID.EscapePunishment, true, seconds);
                return false;
            default:
                return CommandPoller.reportTableError(command);
        }
    }

    private void handleAnswer(int commandID, NetBeanKVMap kvMap)
    {
        switch (commandID)
        {
            case CommandCatalogue.NoticeFrame:
                handleBroadcast(kvMap.getInt(NetBeanKVMap.KEY1), kvMap);
                break;
            case JoinTable.ID:
                handleJoinResponse(kvMap);
                break;
            case Prophesy.ID:
                handleProphesyResponse(Prophesy.Answer.read(kvMap));
                break;
            case SellFighter.ID:
                handleDestroyMonsterForMe(kvMap);
                break;
            case SyncMonsters.ID:
                handleSyncResponse(SyncMonsters.Answer.read(kvMap));
                break;
            case FinishBuild.ID:
                handleBuildFiniResponse(FinishBuild.Notice.read(kvMap));
                break;
            case CreateTeam.ID:
                handleCreateTeamResponse(CreateTeam.Answer.read(kvMap));
                break;
            case JoinTeam.ID or SyncTeam.ID or MatchTeam.ID:
                handleJoinTeamResponse(kvMap, commandID);
                break;
            case GetGateways.ID:
                handleGatewayResponse(GetGateways.Answer.read(kvMap));
                break;
            case KickOut.ID:
                handleKickOut(KickOut.read(kvMap));
                break;
        }
    }

    private void handleHeld(int type, NetBeanKVMap kvMap)
    {
        try
        {
            handleBroadcast_i(type, kvMap);
        }
        catch (Exception e)
        {
            Logger.LogError($"notice {type} can't be handled: {e}");
        }
    }

    private void handleBroadcast_i(int type, NetBeanKVMap kvMap)
    {
        Logger.Log($"handleBroadcast, command:{type} peerNodeID:{kvMap.getPeerNode()}");
        switch (type)
        {
            case ExitTable.ID:
                handlePlayerLeave(ExitTable.Notice.read(kvMap));
                break;
            case ReadyForBattle.ID:
                handleStartResponse(ReadyForBattle.Notice.read(kvMap));
                break;
            case EndRound.ID:
                handleRoundEndResponse(EndRound.Notice.read(kvMap));
                break;
            case EndBattle.ID:
                handleShowDownResponse(EndBattle.Notice.read(kvMap));
                break;
            case FinishBuild.ID:
                handleBuildFiniResponse(FinishBuild.Notice.read(kvMap));
                break;
            case JoinTeam.ID or SyncTeam.ID or MatchTeam.ID:
                handleJoinTeamResponse(kvMap, type);
                break;
            case LeaveTeam.ID:
                handleLeaveTeamResponse(LeaveTeam.Notice.read(kvMap));
                break;
            case InviteToTeam.ID:
                handleInviteJoinTeamResponse(InviteToTeam.Notice.read(kvMap));
                break;
            case FinishMatch.ID:
                handleFinishResponse(FinishMatch.Notice.read(kvMap));
                break;
            default:
                if (!handleOrder(type, kvMap))
                {
                    kingNetComp_?.handleBroadcast(type, kvMap);
                }

                break;
        }
    }

    /// <summary>Only for who is still the client that the login was made from.</summary>
    private void handleKickOut(KickOut notice)
    {
        if (cl_.getResponseListener() is not { } listener || notice.clientID != connAdmin_.clientNodeID || notice.clientID != loginClientID_)
        {
            return;
        }

        Logger.Log($"kickOutPlayer: kickClientID{notice.clientID}");
        cancelAllCmdResend();
        listener.kickOutPlayer();
    }
}
