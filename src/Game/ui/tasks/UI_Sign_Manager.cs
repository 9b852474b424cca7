using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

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

    private Day[] shown = [];

    /// <summary>By the server's calendar; 0 until it has come.</summary>
    private int month, today;

    public void OnSignClicked()
    {
        if (today == 0)
        {
            return;
        }

        BtnSign.Usable = false;
        var hub = UI_TolvManager._instance;
        hub.Await(EM_Net_Cmd.SignSignCmeId);
        PlayerAction.Instance.signIn((byte)month, (byte)today);
    }

    public void OnCloseEffectFinish()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.WndReturn();
    }

    protected override void OnCreated()
    {
        BtnSign.Usable = false;
        Listen(() => ref PlayerDelegate.Instance.getSignInCalendarResponse, GetSignInCalendarResponse);
        Listen(() => ref PlayerDelegate.Instance.signInResponse, SignInResponse);
        // Another day has begun since the calendar came.
        WhenRefused(ask, SignIn.ID);
    }

    protected override void OnStarted() => ask();

    private static void ask()
    {
        UI_TolvManager._instance.Await(EM_Net_Cmd.SignGetCalCmdId);
        PlayerAction.Instance.getSignInCalendar();
    }

    /// <param name="doubleDays">For each VIP level the day whose gift it doubles, counted from 0; nothing for the lowest one.</param>
    private void GetSignInCalendarResponse(int signedFlag, short curYear, byte curMonth, byte curDay, LinkedList<GoodsPack>? goodsPacks,
        short vipLevel, byte[]? doubleDays)
    {
        UI_TolvManager._instance.Answered(EM_Net_Cmd.SignGetCalCmdId);
        (month, today) = (curMonth, curDay);
        var gifts = goodsPacks?.ToArray() ?? [];
        shown = new Day[DateTime.DaysInMonth(curYear, curMonth)];
        for (var i = 0; i < shown.Length; i++)
        {
            shown[i] = new Day(i + 1, curMonth, i < gifts.Length ? RewardInfo.of(gifts[i]) : null, doubleDays == null ? 0 : Math.Max(0, Array.LastIndexOf(doubleDays, (byte)i)),
                UI_TolvManager.SignTodayIsSigned(signedFlag, (byte)(i + 1)), i + 1 == curDay, i + 1 < curDay);
        }

        fill();
    }

    private void SignInResponse(int signedFlag)
    {
        UI_TolvManager._instance.Answered(EM_Net_Cmd.SignSignCmeId);
        var hub = UI_TolvManager._instance;
        hub.IsRedDotSign = false;
        if (today > 0 && !shown[today - 1].isSigned)
        {
            shown[today - 1] = shown[today - 1] with { isSigned = true };
            fill();
            if (days.RowOf(today)?.Get<ItemSignManager>() is { } cell)
            {
                UI_TolvManager.EffectCopyAndTween(cell.RewardSprite);
            }
        }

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
