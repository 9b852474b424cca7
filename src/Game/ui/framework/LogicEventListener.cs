/*
 * Stands between the delegates of UIDelegate and the battle's screen, with a relay for each of the
 * five kinds of news. initListener has to come first, since addObserver and removeObserver do
 * nothing without the shared instance. From then on an event goes through a private handler into
 * its relay, which calls the observers at once or holds the call until one is added. finiListener
 * ends the subscriptions and drops the instance, along with whatever still waits in it.
 */
using BattleReport = System.Action<System.Collections.Generic.LinkedList<Ostrel.ShowDownPack>, byte, long, Ostrel.ShowDownTeamPack?>;
using ChartResponse = System.Action<long, byte, byte[], byte>;
using MsgInfo = System.Action<Ostrel.MsgType, Ostrel.UIList>;
using ProphesyResult = System.Action<System.Collections.Generic.LinkedList<string>, int>;
using PvcShowDownResponse = System.Action<int, long>;

namespace Ostrel.Game;

/// <summary>
/// Hears the battle's news for its screen. The logic starts before the screen is there: what comes earlier is kept and handed over
/// when the screen listens.
/// </summary>
public sealed class LogicEventListener
{
    private const byte ToEverybody = 2;

    private static LogicEventListener? kListenerImplement_;

    /// <summary>
    /// Here only the newest event waits: after two unheard ones the first observer gets the second
    /// alone. Messages and chat keep theirs, in the order they came.
    /// </summary>
    private readonly EventRelay<ProphesyResult> prophesy_ = new(keepsAll: false);
    private readonly EventRelay<MsgInfo> message_ = new(keepsAll: true);
    private readonly EventRelay<BattleReport> battle_report_ = new(keepsAll: false);
    private readonly EventRelay<ChartResponse> chart_ = new(keepsAll: true);
    private readonly EventRelay<PvcShowDownResponse> pvcShowDown_ = new(keepsAll: false);
    private readonly Subscriptions news = new();

    private LogicEventListener()
    {
        // This local hides the field of the same name, so the subscriptions are reached through
        // this.news.
        var news = UIDelegate.Instance;
        this.news.Listen(() => ref news.prophesyResult_, SetupProphesyResult);
        this.news.Listen(() => ref news.msgInfo_, OnShowAlertMsg);
        this.news.Listen(() => ref news.battleReport_, OnBattleReport);
        this.news.Listen(() => ref news.charResponse, OnChatResponse);
        this.news.Listen(() => ref news.pvcShowDownResponse, SetupPvcShowdownResult);
    }

    [NoCaller("tells tests that a battle is listened to")]
    public static bool isAlive => kListenerImplement_ != null;

    /// <summary>Begins to listen, for one battle.</summary>
    public static void initListener() => kListenerImplement_ ??= new LogicEventListener();

    public static void finiListener()
    {
        // Must come before the reference is cleared, as the subscriptions are reached through it.
        kListenerImplement_?.news.End();
        kListenerImplement_ = null;
    }

    public static void addObserver(ProphesyResult? prophesy, BattleReport? report, ChartResponse? response, MsgInfo? msgInfo,
        PvcShowDownResponse? pvcShowDowninfo)
    {
        if (kListenerImplement_ is { } relay)
        {
            // A null observer leaves its relay unchanged. Otherwise waiting calls run inside add,
            // so old news arrive kind by kind, not by time, and before this method returns.
            relay.prophesy_.add(prophesy);
            relay.message_.add(msgInfo);
            relay.battle_report_.add(report);
            relay.chart_.add(response);
            relay.pvcShowDown_.add(pvcShowDowninfo);
        }
    }

    public static void removeObserver(ProphesyResult? prophesy, BattleReport? report, ChartResponse? response, MsgInfo? msgInfo,
        PvcShowDownResponse? pvcShowDowninfo)
    {
        if (kListenerImplement_ is { } relay)
        {
            // Takes away only a delegate equal to the one added, with the same target and method.
            // Once a relay has no observer left, its events wait again.
            relay.prophesy_.remove(prophesy);
            relay.message_.remove(msgInfo);
            relay.battle_report_.remove(report);
            relay.chart_.remove(response);
            relay.pvcShowDown_.remove(pvcShowDowninfo);
        }
    }

    private void SetupProphesyResult(LinkedList<string> names, int cards) => prophesy_.tell(heard => heard(names, cards));

    /// <summary>The next event uses the list again, so a message that waits has its own.</summary>
    private void OnShowAlertMsg(MsgType type, UIList values)
    {
        var kept = new UIList { list = [.. values.list] };
        message_.tell(heard => heard(type, kept));
    }

    private void OnBattleReport(LinkedList<ShowDownPack> report, byte allEscaped, long op, ShowDownTeamPack? team) =>
        battle_report_.tell(heard => heard(report, allEscaped, op, team));

    /// <summary>
    /// The audience is settled on arrival: a toWhom of 1 reaches present observers as 1, but a line
    /// that has to wait is handed over later with 2.
    /// </summary>
    private void OnChatResponse(long player, byte contextType, byte[] context, byte toWhom)
    {
        // Whom a line was for is not kept when it waits.
        var audience = chart_.isHeard ? toWhom : ToEverybody;
        chart_.tell(heard => heard(player, contextType, context, audience));
    }

    private void SetupPvcShowdownResult(int experience, long op) => pvcShowDown_.tell(heard => heard(experience, op));
}
