namespace Ostrel.Game;

/// <summary>The chat window.</summary>
public partial class UI_Chat_Manager : Tool_MainTab_Btn
{
    public static UI_Chat_Manager instance;

    /// <summary>Whoever plays voices hears here which one is wanted again.</summary>
    public UIDelegate.ChartResponse ui_ChatResponse;

    /// <summary>A voice is heard, and its row shows it.</summary>
    public bool isVoicePlayTween;

    public static bool isMyFriend(long friendId) => false;

    public static void ShowAddFriendUi(ShowDownPack info, string icoName, int vip)
    {
    }

    /// <summary>The button is for people whom the player doesn't know yet.</summary>
    public static void ShowGoAddFriend(SceneObject button, long playerId)
    {
    }

    /// <summary>Folds the window to its bar.</summary>
    public void isShowWhoFold(bool isBattle, bool isResetPos)
    {
    }
}
