/*
 * Brings news to the screens once a frame. update first lets uiNet_ take in the lobby's commands,
 * then shows the fallen, then fetches the messages that the logic posted and hands each to its
 * entry in the messages table. News of the team goes through changeTeam, which shows it first and
 * then changes TeamAction if the screen agrees. The other handlers call UIDelegate or UIManager,
 * some after preparing settings or times.
 */
using System.Diagnostics;

namespace Ostrel.Game;

/// <summary>
/// The main thread's pump: first what the lobby's servers sent, then what the logic has for the screens, in the order in
/// which it was posted.
/// </summary>
public partial class ComputerResponseUI(BattleManager battleManager)
{
    /// <summary>
    /// Ties each MsgID to its handler. The type arguments describe what was posted, in number and
    /// order, so they have to match the tell call for that id: LeaveTeam, for instance, is posted
    /// as team, long, race info. An id registered here is also among messages.ids, which update
    /// uses to fetch.
    /// </summary>
    private static readonly MsgTable<UIDelegate, MsgID> messages = new MsgTable<UIDelegate, MsgID>()
        .on<int, int, string>(MsgID.ShowError, (screens, command, errorCode, text) => screens.showErrorResponse(command, errorCode, text))
        .onMsg(MsgID.ShowMsg, (screens, msg) => screens.showMsg(msg.args))
        .on<LinkedList<string>, int>(MsgID.ProphesyResult, (screens, monsterNames, cards) => screens.showProphesyResult(monsterNames, cards))
        .on(MsgID.KickOutPlayer, screens => screens.showKickOutPlayer())
        .on<Player, bool>(MsgID.ShowPlayerLeave, (screens, player, isDestroyed) => screens.showPlayerLeave(player, isDestroyed))
        .on<LinkedList<ShowDownPack>, byte, long, ShowDownTeamPack>(MsgID.BattleReport,
            (screens, report, allEscaped, op, team) => screens.showBattleReport(report, allEscaped, op, team))
        .on<LevelInfo, byte, Stopwatch>(MsgID.RoundBegin, startRound)
        .on<string>(MsgID.UpgradeVersion, (screens, url) => screens.showUpdateWindow(true, url))
        .on<int>(MsgID.EscapePunishment, (screens, seconds) => screens.escapePunishment(seconds))
        .on<Player, int, PlayerLPack, long>(MsgID.LoginOK, loggedIn)
        .on<long>(MsgID.ServiceUnavailable, (screens, endTime) => screens.serviceUnavailable(endTime))
        .on<bool>(MsgID.NetworkConnStatus, noticeConnection)
        .on<string, bool>(MsgID.ShowAlertMsg, showAlert)

        .on<TeamGroupPack, RaceReadyInfoPack>(MsgID.CreateTeam, (_, team, race) => changeTeam(TeamAction.TeamActionType.CreateTeam, team, race, room.joined))
        .on<TeamGroupPack, RaceReadyInfoPack>(MsgID.JoinTeam, (_, team, race) => changeTeam(TeamAction.TeamActionType.JoinTeam, team, race, room.joined))
        .on<TeamGroupPack, RaceReadyInfoPack>(MsgID.SyncTeam, (_, team, race) => changeTeam(TeamAction.TeamActionType.SyncTeam, team, race, room.modifyTeam))
        .on<TeamGroupPack, RaceReadyInfoPack>(MsgID.MatchTeam, (_, team, race) => changeTeam(TeamAction.TeamActionType.MatchStart, team, race, room.setTeam))
        .on<TeamGroupPack, long, RaceReadyInfoPack>(MsgID.LeaveTeam,
            (_, team, playerID, race) => changeTeam(TeamAction.TeamActionType.LeaveTeam, team, race, left => room.left(left, playerID)))
        .on<TeamGroupPack, NodeInfoPack, int, RaceReadyInfoPack>(MsgID.FinishMatch,
            (_, team, node, roomID, race) => changeTeam(TeamAction.TeamActionType.FinishMatch, team, race, matched => beginBattle(matched, node, roomID)))
        .on<TeamGroupPack>(MsgID.JoinTableFail, (_, team) => TeamDelegate.Instance.showJoinTableFail(team))
        .on<TeamGroupPack, long, int, byte, string, byte, string>(MsgID.InvitePlayer, (_, team, _, ruleID, modelID, playerName, position, version) =>
            TeamDelegate.Instance.showInviteJoinInfo(playerName, ruleID, modelID, version, team, position));

    private readonly UINetCom uiNet_ = new();

    /// <summary>
    /// The team as the client holds it; the handlers above change it through this property.
    /// </summary>
    private static TeamAction room => TeamAction.Instance;

    /// <summary>Once a frame. A screen that fails costs no other its news.</summary>
    public void update()
    {
        uiNet_.rcvCmd();
        Agent.showFallen(battleManager);
        // What comes back is a chain linked by next. The try stands inside the loop, so after a
        // failure the walk goes on with the following message.
        for (var msg = battleManager.rcvMsg(MsgDir.Logic2UI, messages.ids); msg != null; msg = msg.next)
        {
            try
            {
                messages.handle(UIDelegate.Instance, msg.id, msg);
            }
            catch (Exception e)
            {
                Logger.LogError($"{msg.id} can't be shown: {e}");
            }
        }
    }

    /// <summary>The seconds that the news was on its way are gone; one is always left.</summary>
    private static void startRound(UIDelegate screens, LevelInfo round, byte step, Stopwatch posted)
    {
        Logger.Log($"rcv RoundBegin:{(int)round.level}");
        // The round object was posted by the logic, so the shortened time goes into a copy and the
        // posted one keeps its full length.
        var shown = round.clone();
        // The cast drops fractions: of 30 seconds, 2.7 on the way leave 28. After 45 seconds the
        // sum would be negative, and the floor of 1 applies.
        shown.bulidSec = Math.Max(1, round.bulidSec - (int)posted.Elapsed.TotalSeconds);
        screens.startRound(shown, step);
    }

    /// <summary>What the server switches on and off for the account's windows comes before the first of them.</summary>
    private static void loggedIn(UIDelegate screens, Player? player, int errorCode, PlayerLPack? login, long raceTeamID)
    {
        // After a failed login either may be null. The settings then keep their values, but the
        // screen is still told, with the error code.
        if (player != null && login != null)
        {
            // The flags are read differently: sharing needs exactly 1, the site and real-name
            // switches take anything but 0, and the nickname window opens when the name has not
            // been changed, which is 0.
            UIManager.appShareEnabled = login.shareappenabled_ == 1;
            UI_LoginController.showSetNick = login.nicknamechanged_ == 0;
            UI_Controler_DiamondMall.OEM_Platform_UserID = login.accountid_;
            SettingsManager.officialSiteEnable = login.officialwebenabled_ != 0;
            SettingsManager.realNameEnable = login.realnameenabled_ != 0;
            ActivityManager.newInstallAppGift = login.cdkey_;
        }

        screens.showLoginOK(player, errorCode, login, raceTeamID);
    }

    private static void noticeConnection(UIDelegate screens, bool connected)
    {
        // The message says connected and the field says disconnected, hence the negation. The
        // field is set before the notice, so whatever reacts to the notice finds it up to date.
        ComputeContext.battleManager.networkDisconnected_ = !connected;
        UIManager.NoticeConnectionState(connected);
    }

    private static void showAlert(UIDelegate screens, string text, bool centred)
    {
        if (centred)
        {
            UIManager.ShowAlertMsgAtCenter(text, true);
        }
        else
        {
            UIManager.ShowAlertMsg(text);
        }
    }

    /// <summary>Without an open room the news concerns nobody.</summary>
    private static void changeTeam(TeamAction.TeamActionType type, TeamGroupPack team, RaceReadyInfoPack? raceInfo, Action<TeamGroupPack> change)
    {
        // showTeamInfo decides: if it returns false, change doesn't run and TeamAction keeps its
        // team. For FinishMatch that also means that no table is joined, since beginBattle is the
        // change passed in.
        if (TeamDelegate.Instance.showTeamInfo(type, team, raceInfo))
        {
            change(team);
        }
    }

    private static void beginBattle(TeamGroupPack team, NodeInfoPack node, int roomID)
    {
        // The matched team is stored before the table is joined, because nameTeam in
        // ComputeResponseListener takes the table's team ids from this same TeamAction. Without a
        // request listener the team is still set, but nobody joins.
        room.setTeam(team);
        CommandLayer.Instance.getRequestListener()?.joinTable(node, team, roomID);
    }
}
