/*
 * Turns a log entry into a line with its local time and a sentence chosen by the entry's type. The
 * sentence is a template from Texts, filled with the two names.
 */
namespace Ostrel.Game;

/// <summary>Something that happened in a guild.</summary>
public class ItemOstrelLogEachDayController : Component
{
    /// <summary>By the numbers of the server, from 1 on. {0} did it, to {1}.</summary>
    private static readonly string[] texts =
    [
        "OstrelMainLogAppreJoined", "OstrelMainLogInviteJoined", "OstrelMainLogExit", "OstrelMainLogKickOut", "OstrelMainLogTransferOstrel", "OstrelMainLogGeneral",
        "OstrelMainLogSoldier", "OstrelMainLogSetSlogan", "OstrelMainLogSetBadgePath", "OstrelMainLogSetJoinLevel", "OstrelMainLogSetOstrelName",
    ];

    public Label LabelDateHourMinus, LabelContent;

    public void ShowUI(OstrelLogPack entry)
    {
        LabelDateHourMinus.Text = $"{UI_TolvManager.UTCToLocalTimeAndShow(entry.optime_):HH:mm}";
        // Types start at 1 and the array at 0: type 1 takes the first text, type 11 the last.
        // Types outside that range, such as 0 or 12, leave the content empty but keep the time.
        LabelContent.Text = entry.optype_ >= 1 && entry.optype_ <= texts.Length
            ? string.Format(Texts.Get(texts[entry.optype_ - 1]), Markup.Literal(entry.operator_), Markup.Literal(entry.operated_))
            : "";
    }
}
