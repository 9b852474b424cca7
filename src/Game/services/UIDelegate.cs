namespace Ostrel.Game;

/// <summary>Events of the battle and the account. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class UIDelegate
{
    public enum MsgType { RoundInfo, UpgradeKing, TreatKing, RoundStatistic, KingSkill, PKResult }

    private const float ReportDelaySeconds = 3;

    private static UIDelegate ins_;

    public static UIDelegate Instance => ins_ ??= new UIDelegate();

    /// <summary>Carries the values of one <see cref="msgInfo_"/> event; values that nobody took come before the next ones.</summary>
    public UIList msg = new();

    public Action<int, int, string> errorResponse;
    public Action<MsgType, UIList> msgInfo_;
    public Action<LevelInfo, byte> start_;
    public Action<LinkedList<string>, int> prophesyResult_;
    public Action<Player, bool> playerLeave_;
    public Action<LinkedList<ShowDownPack>, byte, long, ShowDownTeamPack> battleReport_;
    public Action kickOutPlayer_;
    public Action<int> escapePunishment_;
    public Action<long> serviceUnavailable_;
    public Action<bool, string> gameUpdate;
    public Action<int, long> pvcShowDownResponse;
    public Action<Player, int, PlayerLPack, long> loginOK_;
    public Action<int, string> accountKeyResult_;
    public Action<byte> verifyAccountKeyResult_;
    public Action<long, byte, byte[], byte> charResponse;
    public Action<long, string, long, long, byte, byte, byte, short, byte, byte> appShareRes_;

    public void showErrorResponse(int cmdID, int errorCode, string text) => errorResponse?.Invoke(cmdID, errorCode, text);

    public void startRound(LevelInfo startInfo, byte step) => start_?.Invoke(startInfo, step);

    public void showProphesyResult(LinkedList<string> monsterNames, int prophesyCards) => prophesyResult_?.Invoke(monsterNames, prophesyCards);

    public void showPlayerLeave(Player player, bool destroyFlag) => playerLeave_?.Invoke(player, destroyFlag);

    public void showKickOutPlayer() => kickOutPlayer_?.Invoke();

    public void escapePunishment(int punishSec) => escapePunishment_?.Invoke(punishSec);

    public void serviceUnavailable(long endTime) => serviceUnavailable_?.Invoke(endTime);

    public void showUpdateWindow(bool isForce, string url) => gameUpdate?.Invoke(isForce, url);

    public void pvcShowDownRes(int addExp, long op) => pvcShowDownResponse?.Invoke(addExp, op);

    public void showLoginOK(Player player, int errorCode, PlayerLPack plpack, long myRaceTeamID) => loginOK_?.Invoke(player, errorCode, plpack, myRaceTeamID);

    public void showAccountKeyResult(int keyTryTimeLeft, string pwdDefault) => accountKeyResult_?.Invoke(keyTryTimeLeft, pwdDefault);

    public void showVerifyAccountKeyResult(byte ret) => verifyAccountKeyResult_?.Invoke(ret);

    public void showChart(long playerID, byte contextType, byte[] context, byte toWhomType) => charResponse?.Invoke(playerID, contextType, context, toWhomType);

    public void OnAppShareRes(long myDiamond, string url, long todayDiamond, long totalDiamond, byte loginSendDiamond, byte loginDayMax,
        byte loginWeekMax, short playPower, byte playLevel, byte playSendDiamond) =>
        appShareRes_?.Invoke(myDiamond, url, todayDiamond, totalDiamond, loginSendDiamond, loginDayMax, loginWeekMax, playPower, playLevel, playSendDiamond);

    public void showMsg(object[] args)
    {
        var type = (MsgType)Convert.ToInt32(args[0]);
        switch (type)
        {
            case MsgType.RoundStatistic:
                for (var i = 1; i <= 5; i++)
                {
                    msg.setProperty(Convert.ToInt32(args[i]));
                }

                break;
            case MsgType.PKResult:
                msg.setProperty(Convert.ToInt32(args[1]));
                msg.setProperty(Convert.ToInt32(args[2]));
                break;
            case MsgType.KingSkill:
                msg.setProperty((string)args[1]);
                break;
        }

        if (msgInfo_ != null)
        {
            msgInfo_(type, msg);
            msg.clear();
        }
    }

    /// <summary>The report waits until the fallen king has been seen falling.</summary>
    public void showBattleReport(LinkedList<ShowDownPack> report, byte allEscaped, long op, ShowDownTeamPack showdownTeamPack)
    {
        var east = KingBattle.Instance.getKingTransform(KingBattle.KingPos.East);
        var west = KingBattle.Instance.getKingTransform(KingBattle.KingPos.West);
        TaskManager.scheduler().StartCoroutine(reportLater());

        IEnumerator reportLater()
        {
            yield return ReportDelaySeconds;
            battleReport_?.Invoke(report, allEscaped, op, showdownTeamPack);
            foreach (var king in new[] { east, west })
            {
                if (king.Alive())
                {
                    king.Get<KingAttacker>()?.stopZoom();
                }
            }
        }
    }
}
