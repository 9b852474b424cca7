namespace Ostrel.Game;

/// <summary>Reminds of a long time online: in Chinese, and only those who haven't proved their name.</summary>
public static class UI_OnlineTimeCtl
{
    private const int Hour = 3600;

    /// <summary>Each more urgent than the one before.</summary>
    private static readonly string[] reminders = ["OnlineTimeCheck_0H", "OnlineTimeCheck_1H", "OnlineTimeCheck_2H", "OnlineTimeCheck_3H"];

    public static void OnLoginOk(int curTime)
    {
        var hours = curTime / Hour;
        if (hours > 0)
        {
            OnShow(Math.Clamp(hours - 2, 0, reminders.Length - 1), hours < 3 ? hours : 1);
        }
    }

    /// <param name="lv">How urgent it is, from 0 on.</param>
    /// <param name="defalut">The hours that the first reminder names.</param>
    public static void OnShow(int lv, int defalut)
    {
        if (Texts.Language == UIManager.CnLang && string.IsNullOrEmpty(PlayerManager.myPlayer?.myInfo?.realName))
        {
            UI_TolvManager.systemToast(string.Format(Texts.Get(reminders[lv]), defalut));
        }
    }
}
