namespace Ostrel.Game;

/// <summary>The chat window.</summary>
public partial class UI_Chat_Manager : Tool_MainTab_Btn
{
    public static UI_Chat_Manager instance;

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
