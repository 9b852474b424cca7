/*
 * Sends the requests that form a team and find it a match, and passes the replies and notices
 * about them to the response listener. Creating or joining stores the rule in
 * gatewayReq_.lastRequestRuleID_, against which handleFinishResponse later checks a found match.
 * Joining, syncing and matching hand the sender a factory instead of a finished command. Their
 * replies share handleJoinTeamResponse, which may pass them on as a departure or a finished match.
 */
namespace Ostrel.Game;

/// <summary>The ready room. Of joining, syncing and matching at most one is being repeated.</summary>
public partial class NetComponent
{
    /// <summary>
    /// Read inside the factories below, so a command built anew carries the pause state of that
    /// moment, 1 or 0, and not that of the first call.
    /// </summary>
    private static byte paused => (byte)(PauseCheck.isPaused ? 1 : 0);

    public void createTeam(long playerID, int ruleID, byte modeID, long ostrelID, long opID, byte isTrain)
    {
        gatewayReq_.lastRequestRuleID_ = ruleID;
        CommandSender.toService(new CreateTeam(playerID, ruleID, modeID, ostrelID, m_clientVersion, App.platform, Device.OperatingSystem, opID, isTrain));
    }

    public void joinTeam(long playerID, int ruleID, byte modeID, TeamGroupPack? team, byte pos, long opID)
    {
        // Set before sending, so that a match arriving in reply is already compared with this
        // rule.
        gatewayReq_.lastRequestRuleID_ = ruleID;
        CommandSender.toServiceAnew(() => new JoinTeam(
            playerID, ruleID, modeID, m_clientVersion, team, pos, App.platform, Device.OperatingSystem, App.Instance.logicVersion, paused, opID));
    }

    public void inviteJoinTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, LinkedList<long> playerIDs, byte position) =>
        CommandSender.toService(new InviteToTeam(playerID, ruleID, modelID, m_clientVersion, team, playerIDs, position));

    public void syncTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID)
    {
        // Ends an earlier sync as well as joins and matches, and has to precede the sending, or it
        // would cancel the new request too.
        cancelTeamRequests();
        CommandSender.toServiceAnew(() => new SyncTeam(playerID, ruleID, modelID, m_clientVersion, team, paused, opID));
    }

    public void matchTeam(long playerID, int ruleID, byte modelID, TeamGroupPack team, long opID)
    {
        // A sync still being repeated would otherwise go on alongside the match request.
        cancelCmdResend(CommandSender.GameName, SyncTeam.ID);
        CommandSender.toServiceAnew(() => new MatchTeam(playerID, ruleID, modelID, m_clientVersion, team, paused, opID));
    }

    /// <summary>
    /// Each cancellation covers both the direct connections and the gateway. Used when a new sync
    /// takes over and when a match has been found.
    /// </summary>
    private void cancelTeamRequests()
    {
        cancelCmdResend(CommandSender.GameName, JoinTeam.ID);
        cancelCmdResend(CommandSender.GameName, SyncTeam.ID);
        cancelCmdResend(CommandSender.GameName, MatchTeam.ID);
    }

    private void handleCreateTeamResponse(CreateTeam.Answer answer)
    {
        cl.getResponseListener()?.createTeam(answer.team, answer.raceInfo);
        Logger.Log("handleCreateTeamResponse");
    }

    /// <summary>The answers and the notices of joining, syncing and matching look alike. One of them may bring other news instead.</summary>
    private void handleJoinTeamResponse(NetBeanKVMap kvMap, int requestComID)
    {
        // Read as a join answer whichever request it belongs to; the kind then tells whether the
        // same map has to be read again as another type.
        var answer = JoinTeam.Answer.read(kvMap);
        switch (answer.kind)
        {
            case LeaveTeam.ID:
                // The departure replaces the expected answer, so that request must not be
                // repeated. A finished match needs no such line, since handleFinishResponse
                // cancels all three requests itself.
                cancelCmdResend(CommandSender.GameName, requestComID);
                handleLeaveTeamResponse(LeaveTeam.Notice.read(kvMap));
                return;
            case FinishMatch.ID:
                handleFinishResponse(FinishMatch.Notice.read(kvMap));
                return;
        }

        var listener = cl.getResponseListener();
        // The ID given at registration picks the listener's method. Only a join passes on player,
        // rule and mode; the other two pass just the team and the race info.
        if (requestComID == JoinTeam.ID)
        {
            listener?.joinTeam(answer.playerID, answer.ruleID, answer.modeID, answer.team, answer.raceInfo);
        }
        else if (requestComID == SyncTeam.ID)
        {
            listener?.syncTeam(answer.team, answer.raceInfo);
        }
        else if (requestComID == MatchTeam.ID)
        {
            listener?.matchTeam(answer.team, answer.raceInfo);
        }

        Logger.Log($"handleJoinTeamResponse, playerID:{answer.playerID} ruleID:{answer.ruleID} modelID:{answer.modeID} requestComID:{requestComID}");
    }

    private void handleLeaveTeamResponse(LeaveTeam.Notice notice)
    {
        cl.getResponseListener()?.leaveTeam(notice.playerID, notice.team, notice.raceInfo);
        Logger.Log($"handleLeaveTeamResponse playerID:{notice.playerID}");
    }

    private void handleInviteJoinTeamResponse(InviteToTeam.Notice notice)
    {
        cl.getResponseListener()?.inviteTeamInfo(
            notice.playerID, notice.playerName, notice.ruleID, notice.modeID, notice.version, notice.team, notice.position);
        Logger.Log($"handleInviteJoinTeamResponse, playerID:{notice.playerID}");
    }

    /// <summary>A match for another rule than the last one asked for belongs to a request that was given up.</summary>
    private void handleFinishResponse(FinishMatch.Notice notice)
    {
        // Comes before the rule check, so even a match that is then ignored ends the repetition.
        // If rule 7 was asked for last and a match for rule 5 arrives, the requests stop and the
        // listener hears nothing.
        cancelTeamRequests();
        if (notice.ruleID != gatewayReq_.lastRequestRuleID_)
        {
            Logger.Log($"ruleID != gatewayReq_.lastRequestRuleID_, ruleID:{notice.ruleID} lastRequestRuleID_:{gatewayReq_.lastRequestRuleID_}");
            return;
        }

        cl.getResponseListener()?.finishTeam(notice.node, notice.team, notice.roomID, notice.raceInfo);
        Logger.Log("handleFinishResponse");
    }
}
