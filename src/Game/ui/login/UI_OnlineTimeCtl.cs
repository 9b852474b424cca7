namespace Ostrel.Game;

/// <summary>Reminds of a long time online: in Chinese, and only those who haven't proved their name.</summary>
public static class UI_OnlineTimeCtl
{
    private const int Hour = 3600;

    public static void OnLoginOk(int seconds)
    {
        if (seconds >= Hour && Texts.Language == UIManager.CnLang && string.IsNullOrEmpty(PlayerManager.player?.myInfo?.realName))
        {
            UI_TolvManager.systemToast(reminder(seconds / Hour));
        }
    }

    /// <summary>Each more urgent than the one before.</summary>
    private static string reminder(int hours) => hours switch
    {
        < 3 => string.Format(Texts.Get("OnlineTimeCheck_0H"), hours),
        3 => Texts.Get("OnlineTimeCheck_1H"),
        4 => Texts.Get("OnlineTimeCheck_2H"),
        _ => Texts.Get("OnlineTimeCheck_3H"),
    };
}
