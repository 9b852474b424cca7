/*
 * Shows the month's sign-in calendar and lets the player take today's gift. The window asks for
 * the calendar when it starts, and the answer builds one Day for each day of the month and fills
 * the cells. Signing sends the server's month and day back; its answer marks today as signed
 * without asking for the calendar again. The button stays off until a calendar has come.
 */
namespace Ostrel.Game;

/// <summary>The gifts of the month, one for each day on which the player comes.</summary>
public class UI_Sign_Manager : UI_Window
{
    /// <summary>When the screen came by itself, it goes so long after the gift was taken.</summary>
    private const float StaySeconds = 1;

    public Button BtnSign;

    /// <summary>One cell a day, in their order.</summary>
    public RecordList days;

    private readonly record struct Day(int number, int month, RewardInfo? reward, int doubleFrom, bool isSigned, bool isToday, bool isPast);

    /// <summary>
    /// Day n stands at index n - 1; the rows are keyed by n itself.
    /// </summary>
    private Day[] shown = [];

    /// <summary>By the server's calendar; 0 until it has come.</summary>
    private int month, today;

    public void OnSignClicked()
    {
        if (today > 0)
        {
            this.Ask(new SignIn(Lobby.Me, (byte)month, (byte)today), _ => SignInResponse());
        }
    }

    public void OnCloseEffectFinish()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.WndReturn();
    }

    protected override void OnCreated()
    {
        BtnSign.Usable = false;

        // Another day has begun since the calendar came.
        WhenRefused(ask, SignIn.ID);
    }

    protected override void OnStarted() => ask();

    private void ask() => this.Ask(new GetSignInCalendar(Lobby.Me), GetSignInCalendarResponse);

    private void GetSignInCalendarResponse(GetSignInCalendar.Answer calendar)
    {
        (month, today) = (calendar.month, calendar.day);
        var gifts = calendar.rewards?.ToArray() ?? [];
        // The month decides the number of cells, not the gifts: with 28 gifts in a month of 30
        // days, the last two cells have no reward.
        shown = new Day[DateTime.DaysInMonth(calendar.year, month)];
        for (var i = 0; i < shown.Length; i++)
        {
            shown[i] = new Day(i + 1, month, i < gifts.Length ? RewardInfo.of(gifts[i]) : null, calendar.doubleDays == null ? 0 : Math.Max(0, Array.LastIndexOf(calendar.doubleDays, (byte)i)),
                UI_TolvManager.SignTodayIsSigned(calendar.signedDays, (byte)(i + 1)), i + 1 == today, i + 1 < today);
        }

        fill();
    }

    private void SignInResponse()
    {
        var hub = UI_TolvManager._instance;
        hub.IsRedDotSign = false;
        // Keeps the index from becoming -1 before a calendar has come, and a day already signed
        // from playing its effect twice.
        if (today > 0 && !shown[today - 1].isSigned)
        {
            shown[today - 1] = shown[today - 1] with { isSigned = true };
            fill();
            if (days.RowOf(today)?.Get<ItemSignManager>() is { } cell)
            {
                UI_TolvManager.EffectCopyAndTween(cell.RewardSprite);
            }
        }

        // Only a screen that came by itself closes here; one the player opened stays.
        if (hub.IsToastSign)
        {
            StartRoutine(leave());
        }
    }

    private void fill()
    {
        days.Fill(shown, static (ItemSignManager cell, Day day) => cell.ShowUI(day.number, day.month, day.reward, day.doubleFrom, day.isSigned, day.isToday, day.isPast),
            static day => day.number);
        BtnSign.Usable = today > 0 && !shown[today - 1].isSigned;
    }

    private IEnumerator leave()
    {
        yield return Wait.Seconds(StaySeconds);
        Close();
    }
}
