namespace Ostrel.Game;

/// <summary>Notices that the battle screen shows while it is open.</summary>
public partial class UIManager
{
    public static event Action<bool> connectionNotice;
    public static event Action<string> alertNotice;

    /// <summary>The text, and whether it is red and yellow.</summary>
    public static event Action<string, bool> centredAlertNotice;

    public static void NoticeConnectionState(bool connected) => connectionNotice?.Invoke(connected);

    public static void ShowAlertMsg(string text) => alertNotice?.Invoke(text);

    public static void ShowAlertMsgAtCenter(string text, bool colorYellow) => centredAlertNotice?.Invoke(text, colorYellow);
}
