/*
 * Routes incoming commands through two tables that the constructor fills: answers, for commands
 * the poller claims, and notices, for broadcasts. Each frame rcvCmd first works off what was held
 * back and then polls; receive checks the error code and looks up the answer's handler. A notice
 * frame leads on to handleBroadcast, which drops, holds or handles the notice depending on whether
 * a table is set and the battle has started. Notices without a handler here go to the kings'
 * channel.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>Claims the battle's and the ready room's commands, once a logic frame, and hands each to its handler.</summary>
public partial class NetComponent
{
    /// <summary>More than any battle sends while its scene loads.</summary>
    private const int MostHeldNotices = 1000;

    /// <summary>Notices of a battle whose scene isn't up yet. Whoever leaves a table does so on the main thread, and replaces the list.</summary>
    private volatile List<(int type, NetBeanKVMap kvMap)> broadcastResCache_ = [];

    /// <summary>
    /// Built in the constructor from the IDs in answers plus those whose reply needs no handler,
    /// with receive as its callback.
    /// </summary>
    private readonly CommandPoller poller;
    private readonly MessageHandlers answers = new(), notices = new();

    [NoCaller("tells tests which commands are read")]
    internal IReadOnlySet<int> claims => poller.IDs;

    public void rcvCmd()
    {
        // Held notices are older than anything the poll brings, so they go first to keep the order
        // of arrival.
        handleHeld();
        poller.poll();
    }

    public void handleBroadcast(int type, NetBeanKVMap kvMap)
    {
        // The IDs from JoinTeam.ID to FinishMatch.ID, both included, are not bound to a table.
        // They are handled even without a node or a started battle; any other ID goes through the
        // two checks below.
        var isOfTable = type is < JoinTeam.ID or > FinishMatch.ID;
        if (isOfTable && string.IsNullOrEmpty(netPerf_.computeNodeID_))
        {
            // The end of a battle, told once more while it was taken down, would end the next one against the computer as soon as that begins.
            Logger.Log($"of a table that was left, command:{type}");
            return;
        }

        // ReadyForBattle is let through because it brings the table from which the listener builds
        // the battle.
        if (isOfTable && !App.battleStarted_ && type != ReadyForBattle.ID)
        {
            Logger.Log($"hook handleBroadcast, command:{type}");
            // The field is read once, so the count and the addition concern the same list even if
            // another one takes its place meanwhile.
            var held = broadcastResCache_;
            if (held.Count < MostHeldNotices)
            {
                // With 1000 notices held, the next one is dropped and leaves only the log line
                // above.
                held.Add((type, kvMap));
            }

            return;
        }

        // The scene may have come up since this frame began.
        handleHeld();
        // Comes after the held ones, so that this notice can't overtake an earlier one.
        handleBroadcast_i(type, kvMap);
    }

    /// <summary>
    /// True means that the command was accepted with error code 0. The result of the handler lookup
    /// is ignored, because the poller also claims IDs that have no handler. A refusal for an
    /// outdated version or an escape is posted as a message and gives false; any other error is
    /// left to reportTableError, whose verdict is returned.
    /// </summary>
    internal bool receive(RcvCmdAndData command)
    {
        var comment = command.kvMap.getErrorComment();
        switch (command.kvMap.getErrorCode())
        {
            case 0:
                answers.Handle(command.cmdID, command.kvMap);
                return true;
            case ErrorCodes.Ec_Update:
                CommandPoller.post(MsgID.UpgradeVersion, true, comment);
                return false;
            // Only a comment that is a whole number counts: "30" posts 30, while "30s" or no
            // comment falls through to the default case.
            case ErrorCodes.Ec_Escape when int.TryParse(comment, CultureInfo.InvariantCulture, out var seconds):
                CommandPoller.post(MsgID.EscapePunishment, true, seconds);
                return false;
            default:
                return CommandPoller.reportTableError(command);
        }
    }

    /// <summary>
    /// Has to run before the poller is built, since that takes its IDs from answers; an ID
    /// registered later would not be claimed.
    /// </summary>
    private void listAnswers()
    {
        answers.On(CommandCatalogue.NoticeFrame, kvMap => handleBroadcast(kvMap.getInt(NetBeanKVMap.KEY1), kvMap));
        answers.On(JoinTable.ID, handleJoinResponse);
        answers.On(SellFighter.ID, handleDestroyMonsterForMe);
        answers.On<Prophesy.Answer>(handleProphesyResponse);
        answers.On<SyncMonsters.Answer>(handleSyncResponse);
        answers.On<FinishBuild.Notice>(handleBuildFiniResponse);
        answers.On<CreateTeam.Answer>(handleCreateTeamResponse);
        answers.On<GetGateways.Answer>(handleGatewayResponse);
        answers.On<KickOut>(handleKickOut);
        // All three share one handler, which can't tell from the content which request was meant,
        // so each lambda captures its own ID.
        foreach (var id in (int[])[JoinTeam.ID, SyncTeam.ID, MatchTeam.ID])
        {
            answers.On(id, kvMap => handleJoinTeamResponse(kvMap, id));
        }
    }

    /// <summary>
    /// These types arrive inside a notice frame, so being listed here doesn't make the poller claim
    /// them. FinishBuild has the same handler in both tables, as it can come either way.
    /// </summary>
    private void listNotices()
    {
        notices.On<ExitTable.Notice>(handlePlayerLeave);
        notices.On<ReadyForBattle.Notice>(handleStartResponse);
        notices.On<EndRound.Notice>(handleRoundEndResponse);
        notices.On<EndBattle.Notice>(handleShowDownResponse);
        notices.On<FinishBuild.Notice>(handleBuildFiniResponse);
        notices.On<LeaveTeam.Notice>(handleLeaveTeamResponse);
        notices.On<InviteToTeam.Notice>(handleInviteJoinTeamResponse);
        notices.On<FinishMatch.Notice>(handleFinishResponse);
        foreach (var id in (int[])[JoinTeam.ID, SyncTeam.ID, MatchTeam.ID])
        {
            notices.On(id, kvMap => handleJoinTeamResponse(kvMap, id));
        }

        // What a player built, sold or bought, told to everybody at the table.
        notices.On<BuildFighter.Notice>(built => cl.getResponseListener()?.monsterCreated(built.playerID, built.monster, built.round, built.gold, built.food, built.troops));
        notices.On<UpgradeFighter.Notice>(upgraded => cl.getResponseListener()?.monsterUpgraded(
            upgraded.playerID, upgraded.fromMonsterID, upgraded.monster, upgraded.round, upgraded.gold, upgraded.food, upgraded.troops));
        notices.On<SellFighter.Notice>(sold => cl.getResponseListener()?.monsterDestroyed(sold.playerID, sold.monsterID, sold.round, sold.gold, sold.food, sold.troops));
        notices.On<MoveFighter.Notice>(moved => cl.getResponseListener()?.movePlayerMonster(
            moved.playerID, moved.monsterID, moved.monster, moved.round, moved.gold, moved.food, moved.troops));
        notices.On<SendWoodMonster.Notice>(sent => cl.getResponseListener()?.woodMonsterCreated(sent.playerID, sent.monsters, sent.round, sent.lumber, sent.income));
        notices.On<RecruitWoodCutter.Notice>(recruited => cl.getResponseListener()?.spriteCreated(recruited.playerID, recruited.count, recruited.gold, recruited.food));
        notices.On<AddFood.Notice>(food => cl.getResponseListener()?.foodAdded(food.playerID, food.limit, food.gold, food.lumber));
        notices.On<UpgradeTech.Notice>(tech => cl.getResponseListener()?.techUpgraded(tech.playerID, tech.level, tech.gold, tech.lumber));
    }

    private void handleHeld()
    {
        var held = broadcastResCache_;
        if (!App.battleStarted_ || held.Count == 0)
        {
            return;
        }

        // Swapped before the loop, because a handler may replace the list or cause an addition to
        // it; changing a list while it is enumerated would throw.
        broadcastResCache_ = [];
        foreach (var (type, kvMap) in held)
        {
            // Caught for each notice, so one that fails doesn't take the rest with it; they are no
            // longer in the field and would be lost.
            try
            {
                handleBroadcast_i(type, kvMap);
            }
            catch (Exception e)
            {
                Logger.LogError($"notice {type} can't be handled: {e}");
            }
        }
    }

    private void handleBroadcast_i(int type, NetBeanKVMap kvMap)
    {
        Logger.Log($"handleBroadcast, command:{type} peerNodeID:{kvMap.getPeerNode()}");
        if (!notices.Handle(type, kvMap))
        {
            // Without a kings' channel the notice ends here.
            kingNetComp_?.handleBroadcast(type, kvMap);
        }
    }

    /// <summary>Only for who is still the client that the login was made from. The server says it again to whoever asks on.</summary>
    private void handleKickOut(KickOut notice)
    {
        if (cl.getResponseListener() is not { } listener || notice.clientID != connAdmin_.clientNodeID || notice.clientID != loginClientID_)
        {
            return;
        }

        Logger.Log("kickOutPlayer");
        // Cleared so that a repeat naming the same client no longer matches. The session's
        // requests are cancelled before the listener is told, so whatever it sends in response
        // isn't cancelled with them.
        loginClientID_ = "";
        forgetSession();
        listener.kickOutPlayer();
    }
}
