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
    private readonly MessageHandlers answers_ = new(), notices_ = new();

    [NoCaller("tells tests which commands are read")]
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
                answers_.Handle(command.cmdID, command.kvMap);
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

    private void listAnswers()
    {
        answers_.On(CommandCatalogue.NoticeFrame, kvMap => handleBroadcast(kvMap.getInt(NetBeanKVMap.KEY1), kvMap));
        answers_.On(JoinTable.ID, handleJoinResponse);
        answers_.On(SellFighter.ID, handleDestroyMonsterForMe);
        answers_.On<Prophesy.Answer>(handleProphesyResponse);
        answers_.On<SyncMonsters.Answer>(handleSyncResponse);
        answers_.On<FinishBuild.Notice>(handleBuildFiniResponse);
        answers_.On<CreateTeam.Answer>(handleCreateTeamResponse);
        answers_.On<GetGateways.Answer>(handleGatewayResponse);
        answers_.On<KickOut>(handleKickOut);
        foreach (var id in (int[])[JoinTeam.ID, SyncTeam.ID, MatchTeam.ID])
        {
            answers_.On(id, kvMap => handleJoinTeamResponse(kvMap, id));
        }
    }

    private void listNotices()
    {
        notices_.On<ExitTable.Notice>(handlePlayerLeave);
        notices_.On<ReadyForBattle.Notice>(handleStartResponse);
        notices_.On<EndRound.Notice>(handleRoundEndResponse);
        notices_.On<EndBattle.Notice>(handleShowDownResponse);
        notices_.On<FinishBuild.Notice>(handleBuildFiniResponse);
        notices_.On<LeaveTeam.Notice>(handleLeaveTeamResponse);
        notices_.On<InviteToTeam.Notice>(handleInviteJoinTeamResponse);
        notices_.On<FinishMatch.Notice>(handleFinishResponse);
        foreach (var id in (int[])[JoinTeam.ID, SyncTeam.ID, MatchTeam.ID])
        {
            notices_.On(id, kvMap => handleJoinTeamResponse(kvMap, id));
        }

        // What a player built, sold or bought, told to everybody at the table.
        notices_.On<BuildFighter.Notice>(built => cl_.getResponseListener()?.monsterCreated(built.playerID, built.monster, built.round, built.gold, built.food, built.troops));
        notices_.On<UpgradeFighter.Notice>(upgraded => cl_.getResponseListener()?.monsterUpgraded(
            upgraded.playerID, upgraded.fromMonsterID, upgraded.monster, upgraded.round, upgraded.gold, upgraded.food, upgraded.troops));
        notices_.On<SellFighter.Notice>(sold => cl_.getResponseListener()?.monsterDestroyed(sold.playerID, sold.monsterID, sold.round, sold.gold, sold.food, sold.troops));
        notices_.On<MoveFighter.Notice>(moved => cl_.getResponseListener()?.movePlayerMonster(
            moved.playerID, moved.monsterID, moved.monster, moved.round, moved.gold, moved.food, moved.troops));
        notices_.On<SendWoodMonster.Notice>(sent => cl_.getResponseListener()?.woodMonsterCreated(sent.playerID, sent.monsters, sent.round, sent.lumber, sent.income));
        notices_.On<RecruitWoodCutter.Notice>(recruited => cl_.getResponseListener()?.spriteCreated(recruited.playerID, recruited.count, recruited.gold, recruited.food));
        notices_.On<AddFood.Notice>(food => cl_.getResponseListener()?.foodAdded(food.playerID, food.limit, food.gold, food.lumber));
        notices_.On<UpgradeTech.Notice>(tech => cl_.getResponseListener()?.techUpgraded(tech.playerID, tech.level, tech.gold, tech.lumber));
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
        if (!notices_.Handle(type, kvMap))
        {
            kingNetComp_?.handleBroadcast(type, kvMap);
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
