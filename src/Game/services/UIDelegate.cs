/*
 * Carries news of the battle and the account from whoever learns it to the screens that have added
 * their methods to the public fields. Most show methods call their field at once with the same
 * arguments, and do nothing when nobody listens. Two do more: showMsg unpacks loose values into
 * the shared msg list, and showBattleReport holds the report back for a while and drops it if the
 * battle has changed. Senders and screens meet through the one Instance, made on first use.
 */
namespace Ostrel.Game;

/// <summary>Events of the battle and the account. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class UIDelegate
{
    public delegate void ErrorResponse(int cmdID, int errorCode, string msg);
    public delegate void MsgInfo(MsgType type, UIList msg);
    public delegate void Start(LevelInfo startInfo, byte step);
    public delegate void ProphesyResult(LinkedList<string> monsterNames, int prophesyCards);
    public delegate void PlayerLeave(Player player, bool destroyFlag);
    public delegate void BattleReport(LinkedList<ShowDownPack> report, byte allEscaped, long op, ShowDownTeamPack? raceTeamReport);
    public delegate void KickOutPlayer();
    public delegate void EscapePunishment(int punishSec);
    public delegate void ServiceUnavailable(long endTime);
    public delegate void GameUpdate(bool isForce, string? url);
    public delegate void PvcShowDownResponse(int addExp, long op);
    public delegate void LoginOK(Player? player, int errorCode, PlayerLPack? plpack, long myRaceTeamID);
    public delegate void ChartResponse(long playerID, byte contextType, byte[] context, byte toWhomType);

    /// <summary>A king falls, and the other one rejoices.</summary>
    private const float ReportDelaySeconds = 5.4f;

    private static UIDelegate? ins_;

    /// <summary>Carries the values of one <see cref="msgInfo_"/> event; the next one uses it again.</summary>
    public UIList msg = new();

    public ErrorResponse? errorResponse;
    public MsgInfo? msgInfo_;
    public Start? start_;
    public ProphesyResult? prophesyResult_;
    public PlayerLeave? playerLeave_;
    public BattleReport? battleReport_;
    public KickOutPlayer? kickOutPlayer_;
    public EscapePunishment? escapePunishment_;
    public ServiceUnavailable? serviceUnavailable_;
    public GameUpdate? gameUpdate;
    public PvcShowDownResponse? pvcShowDownResponse;
    public LoginOK? loginOK_;
    public ChartResponse? charResponse;

    public static UIDelegate Instance => ins_ ??= new UIDelegate();

    public void showErrorResponse(int cmdID, int errorCode, string msg) => errorResponse?.Invoke(cmdID, errorCode, msg);

    public void startRound(LevelInfo startInfo, byte step) => start_?.Invoke(startInfo, step);

    public void showProphesyResult(LinkedList<string> monsterNames, int prophesyCards) => prophesyResult_?.Invoke(monsterNames, prophesyCards);

    public void showPlayerLeave(Player player, bool destroyFlag) => playerLeave_?.Invoke(player, destroyFlag);

    public void showKickOutPlayer() => kickOutPlayer_?.Invoke();

    public void escapePunishment(int punishSec) => escapePunishment_?.Invoke(punishSec);

    public void serviceUnavailable(long endTime) => serviceUnavailable_?.Invoke(endTime);

    public void showUpdateWindow(bool isForce, string? url) => gameUpdate?.Invoke(isForce, url);

    public void pvcShowDownRes(int addExp, long op) => pvcShowDownResponse?.Invoke(addExp, op);

    public void showLoginOK(Player? player, int errorCode, PlayerLPack? plpack, long myRaceTeamID) => loginOK_?.Invoke(player, errorCode, plpack, myRaceTeamID);

    public void showChart(long playerID, byte contextType, byte[] context, byte toWhomType) => charResponse?.Invoke(playerID, contextType, context, toWhomType);

    /// <summary>
    /// The first element is the message type as a number, and what must follow depends on it. A
    /// PKResult with 3 and 7 behind the type reaches the screens as a list of 3, then 7. A type
    /// without a case is still announced, with an empty list.
    /// </summary>
    public void showMsg(object?[] args)
    {
        // The list is shared by all messages, so without this the values of the last one would
        // stand before the new ones. For the same reason a screen must read msg during the event
        // and not keep it for later.
        msg.clear();
        var type = (MsgType)Convert.ToInt32(args[0]);
        switch (type)
        {
            case MsgType.RoundStatistic:
                // Five numbers are read after the type, so the array needs at least six elements;
                // a shorter one throws before any screen is told.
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
                // A null passes through as null, but a value that isn't a string throws.
                msg.setProperty((string)args[1]!);
                break;
        }

        msgInfo_?.Invoke(type, msg);
    }

    /// <summary>The report waits until the fallen king has been seen falling.</summary>
    public void showBattleReport(LinkedList<ShowDownPack> report, byte allEscaped, long op, ShowDownTeamPack showdownTeamPack)
    {
        // Kings and battle are looked up now and kept for the coroutine. After the wait the same
        // calls could give those of the next battle, and the comparison below would have nothing
        // to compare with.
        var east = KingBattle.getKingTransform(KingBattle.KingPos.East);
        var west = KingBattle.getKingTransform(KingBattle.KingPos.West);
        var battle = Battle.Current;
        // The caller goes on at once; the report follows only when the scheduler resumes the
        // coroutine.
        TaskManager.scheduler().StartCoroutine(reportLater());

        IEnumerator reportLater()
        {
            yield return ReportDelaySeconds;

            // Who left meanwhile may be in the next battle.
            if (battle != Battle.Current)
            {
                // The whole rest is skipped: no report is shown, and no king's zoom is stopped.
                yield break;
            }

            battleReport_?.Invoke(report, allEscaped, op, showdownTeamPack);
            foreach (var king in new[] { east, west })
            {
                // A king may have been destroyed during the wait, or by a screen that has just
                // handled the report, so each is tested right before it is used.
                if (king.Alive())
                {
                    king.Get<KingAttacker>()?.stopZoom();
                }
            }
        }
    }
}
