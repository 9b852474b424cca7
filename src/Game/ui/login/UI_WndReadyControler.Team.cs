using ModelType = Ostrel.ModelType;
using TeamActionType = Ostrel.Game.TeamAction.TeamActionType;

namespace Ostrel.Game;

// Who is in the room, as the server tells it.
public partial class UI_WndReadyControler
{
    private const byte Gathering = 1, Matching = 2;

    /// <summary>Older than any news.</summary>
    private int netEventSeq = int.MinValue;
    private byte cachedTeamState = byte.MaxValue;

    /// <summary>The host has asked for the battle.</summary>
    public bool matchStartSend { get; private set; }

    /// <summary>Everybody is there: the battle loads.</summary>
    private bool finishedMatch;

    /// <summary>These have arrived in the battle.</summary>
    private void OnJoinedStatus(LinkedList<long> players)
    {
        foreach (var seat in players.Select(player => Array.IndexOf(playerIdList, player)).Where(static seat => seat >= 0))
        {
            itemList[seat].goOnline.Active = true;
        }
    }

    private void OnReadyTeamInfo(TeamActionType type, TeamGroupPack? team, RaceReadyInfoPack? raceInfo)
    {
        if (type == TeamActionType.LeaveTeam && isOfAnotherRoom(team))
        {
            return;
        }

        if (team?.teamgroupid_ != cachedTeam?.teamgroupid_)
        {
            // Each room counts for itself, and the one before may still have been heard of.
            netEventSeq = int.MinValue;
        }

        takeRaceTimes(team, raceInfo);
        cachedTeam = team;
        if (finishedMatch)
        {
            return;
        }

        if (type == TeamActionType.FinishMatch)
        {
            finish(team);
            return;
        }

        foreach (var seat in itemList)
        {
            seat.goOnline.Active = false;
        }

        waitsForRoom = false;
        if (team?.playerinfolist_ is not { Count: > 0 } members)
        {
            leaveEmptyRoom();
            return;
        }

        if (mode == ModelType.Personal && team.teamgroupid_ == 0)
        {
            // No room looks for others: his own battle goes on, and he is on his way back there.
            UI_WndFinalControler.iAmIsInvitedIn = true;
        }

        watchState(type, team);
        Logger.Log($"InfoType:{type} opseq:{team.opseq_} playerCount:{members.Count} nameList:{string.Join("   ", members.Select(static member => member.name_))}");
        if (team.opseq_ <= netEventSeq)
        {
            return;
        }

        netEventSeq = team.opseq_;
        teamCreatorId = team.creator_;

        // Guests don't know before what they were invited to.
        showTitle(team.istrain_ != 0);
        if (mode == ModelType.Race && teamCreatorId == UIManager.getLobbyData().myPlayerID && isInvitePinAlwaysDisabed)
        {
            isInvitePinAlwaysDisabed = false;
            allowHosting(true);
        }

        var changed = seat(members);
        showStart();
        showWhoCanStillCome();
        if (type == TeamActionType.LeaveTeam || (changed && mode != ModelType.Custom))
        {
            gatherAgain();
        }
        else if (matchStartSend && type != TeamActionType.MatchStart && (teamCreatorId == 0 || teamCreatorId == UIManager.getLobbyData().myPlayerID))
        {
            // Until it is heard. Once more could meet a room that has gone into its battle, and throw the host out.
            UIAction.Instance.clearAllCmdResend();
            SendMatchStart();
        }
    }

    /// <summary>The player has just left it, and somebody else there, too. Nobody leaves this one before it has answered.</summary>
    private bool isOfAnotherRoom(TeamGroupPack? team) =>
        waitsForRoom || (team != null && (cachedTeam ?? _inviteInfoData) is { } own && team.teamgroupid_ != own.teamgroupid_);

    private void finish(TeamGroupPack? team)
    {
        finishedMatch = true;
        joinTableFaileDataNeedSendToServer = null;
        waitsForRoom = false;
        endWait();
        UI_PrefabMgr.destroyWnd(WND.PLAYER_INFO_HINT, WND.WND_READY_INVITE);
        if (team?.playerinfolist_ is { Count: > 0 } members)
        {
            UI_Controler3DLoading.team = members;
        }

        UI_Controler3DLoading.Show(true, false);
        SetFeadout();
    }

    /// <summary>The host has gone, and with him the room.</summary>
    private void leaveEmptyRoom()
    {
        if (enteringBattle)
        {
            return;
        }

        endWait();
        UIAction.Instance.clearAllCmdResend();
        var me = UIManager.getLobbyData().myPlayerID;
        Logger.Log($"UI GET EMPTY TeamGroupPack teamCreatorId:{teamCreatorId} myPlayerId:{me}");
        var (wasHost, rule, ofRace) = (teamCreatorId == me, ruleId, mode == ModelType.Race);
        UI_PrefabMgr.setState(UISTATE.ENTER, false);
        if (wasHost)
        {
            return;
        }

        if (ofRace)
        {
            UIManager.CreatMessageBox(false, Texts.Get("RoomCreatorEscaped_NoAgain"), null, 1);
            return;
        }

        joinTableFaileDataNeedSendToServer = null;
        UIManager.RoomCreatorEscapeMsgBox_ruleID = rule;
        UIManager.CreatMessageBox(true, Texts.Get("RoomCreatorEscaped"), UIManager.OnRoomCreatorEscapeMsgBoxResult, 0);
    }

    private void watchState(TeamActionType type, TeamGroupPack team)
    {
        var state = type == TeamActionType.LeaveTeam ? Gathering : team.status_;
        if (state == cachedTeamState)
        {
            return;
        }

        cachedTeamState = state;
        if (state == Matching)
        {
            beginWait();
            allowHosting(false);
        }
        else if (mode != ModelType.Personal)
        {
            // Whoever comes in ends the search as well as who goes, until the host begins anew. Nobody is asked any more whether he waits on.
            endWait();
        }
    }

    /// <summary>Answers whether somebody sits elsewhere than before.</summary>
    private bool seat(LinkedList<PlayerInfoPack> members)
    {
        var before = playerIdList.ToArray();
        Array.Fill(playerIdList, Nobody);
        foreach (var member in members)
        {
            if (seatOf(member.position_) is var at and >= 0 and < SeatCount)
            {
                playerIdList[at] = member.playerid_;
                itemList[at].info = member;
                itemList[at].SetContent(member.image_, member.name_, member.playerid_, member.level_, member.viplv_);
            }
        }

        for (var i = 0; i < SeatCount; i++)
        {
            if (playerIdList[i] == Nobody)
            {
                itemList[i].ClearItemContent();
            }
        }

        nameSides();
        return !before.SequenceEqual(playerIdList);
    }

    /// <summary>Whoever was invited to the host's rivals calls their side his own.</summary>
    private void nameSides()
    {
        var own = Array.IndexOf(playerIdList, UIManager.getLobbyData().myPlayerID) / SideSeats;
        for (var side = 0; side < sideNames.Length; side++)
        {
            sideNames[side].Key = side == own ? "ready.mine" : "ready.theirs";
            sideBands[side].Colour = Styles.Colour(side == own ? "blue" : "red");
        }
    }

    /// <summary>The server counts places from 1; small custom battles show them in the middle.</summary>
    private int seatOf(byte position) => (mode, ruleId) switch
    {
        (ModelType.Custom, UI_Controler_Enter.RL_1V1) when position <= SideSeats => 1,
        (ModelType.Custom, UI_Controler_Enter.RL_2V2) when position is 1 or 5 => position,
        _ => position - 1,
    };

    private void showStart() => startGreyed.Grey = !isComplete;

    /// <summary>Below the lists of whom to invite waits the way on.</summary>
    private void showWhoCanStillCome()
    {
        var friends = UI_PrefabMgr.getShownComponent<UI_ReadyMemberListCtl>(WND.WND_READY_INVITE);
        var mates = UI_PrefabMgr.getShownComponent<UI_RaceInvite>(WND.WND_RACE_INVITE);
        if (Enumerable.Range(0, SeatCount).All(seat => playerIdList[seat] != Nobody || !itemList[seat].Object.Active))
        {
            friends?.Close();
            mates?.Close();
        }
        else
        {
            friends?.LeaveOutWhoCame();
            mates?.OnItemDataOk();
        }
    }

    /// <summary>Who came or went ends a search that had begun.</summary>
    private void gatherAgain()
    {
        if (!isInvitePinAlwaysDisabed)
        {
            UIAction.Instance.clearAllCmdResend();
            TeamAction.Instance.syncTeam(cachedTeam);
            matchStartSend = false;
        }

        allowHosting(!isInvitePinAlwaysDisabed);
    }
}
