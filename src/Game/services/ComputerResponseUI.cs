using System.Diagnostics;

namespace Ostrel.Game;

/// <summary>The main thread's pump: brings the screens what the logic has for them, in the order in which it was posted.</summary>
public partial class ComputerResponseUI(BattleManager battleManager)
{
    private static readonly List<MsgID> _idToRcv =
    [
        MsgID.ShowError, MsgID.KickOutPlayer, MsgID.ShowPlayerLeave, MsgID.BattleReport, MsgID.ProphesyResult, MsgID.ShowMsg, MsgID.RoundBegin,
        MsgID.UpgradeVersion, MsgID.EscapePunishment, MsgID.LoginOK, MsgID.ServiceUnavailable,
    ];

    /// <summary>Once a frame.</summary>
    public void update()
    {
        for (var msg = battleManager.rcvMsg(MsgDir.Logic2UI, _idToRcv); msg != null; msg = msg.next)
        {
            handle(msg.id, msg.args);
        }
    }

    private static void handle(MsgID id, object[] args)
    {
        var screens = UIDelegate.Instance;
        switch (id)
        {
            case MsgID.ShowError:
                screens.showErrorResponse((int)args[0], (int)args[1], (string)args[2]);
                break;
            case MsgID.ShowMsg:
                screens.showMsg(args);
                break;
            case MsgID.ProphesyResult:
                screens.showProphesyResult((LinkedList<string>)args[0], (int)args[1]);
                break;
            case MsgID.KickOutPlayer:
                screens.showKickOutPlayer();
                break;
            case MsgID.ShowPlayerLeave:
                screens.showPlayerLeave((Player)args[0], (bool)args[1]);
                break;
            case MsgID.BattleReport:
                screens.showBattleReport((LinkedList<ShowDownPack>)args[0], (byte)args[1], (long)args[2], (ShowDownTeamPack)args[3]);
                break;
            case MsgID.RoundBegin:
                startRound((LevelInfo)args[0], (byte)args[1], (Stopwatch)args[2]);
                break;
            case MsgID.UpgradeVersion:
                screens.showUpdateWindow(true, (string)args[0]);
                break;
            case MsgID.EscapePunishment:
                screens.escapePunishment((int)args[0]);
                break;
            case MsgID.LoginOK:
                screens.showLoginOK((Player)args[0], (int)args[1], (PlayerLPack)args[2], (long)args[3]);
                break;
            case MsgID.ServiceUnavailable:
                screens.serviceUnavailable((long)args[0]);
                break;
        }
    }

    /// <summary>The seconds that the news was on its way are gone; one is always left.</summary>
    private static void startRound(LevelInfo round, byte step, Stopwatch posted)
    {
        Logger.Log($"rcv RoundBegin:{(int)round.level}");
        var shown = round.clone();
        shown.bulidSec = Math.Max(1, round.bulidSec - (int)posted.Elapsed.TotalSeconds);
        UIDelegate.Instance.startRound(shown, step);
    }
}
