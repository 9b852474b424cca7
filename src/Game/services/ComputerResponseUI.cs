using System.Diagnostics;

namespace Ostrel.Game;

/// <summary>The main thread's pump: brings the screens what the logic has for them, in the order in which it was posted.</summary>
public partial class ComputerResponseUI(BattleManager battleManager)
{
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
        .on<Player, int, PlayerLPack, long>(MsgID.LoginOK, (screens, player, errorCode, login, raceTeamID) => screens.showLoginOK(player, errorCode, login, raceTeamID))
        .on<long>(MsgID.ServiceUnavailable, (screens, endTime) => screens.serviceUnavailable(endTime));

    /// <summary>Once a frame.</summary>
    public void update() => battleManager.readMsgs(MsgDir.Logic2UI, messages, UIDelegate.Instance);

    /// <summary>The seconds that the news was on its way are gone; one is always left.</summary>
    private static void startRound(UIDelegate screens, LevelInfo round, byte step, Stopwatch posted)
    {
        Logger.Log($"rcv RoundBegin:{(int)round.level}");
        var shown = round.clone();
        shown.bulidSec = Math.Max(1, round.bulidSec - (int)posted.Elapsed.TotalSeconds);
        screens.startRound(shown, step);
    }
}
