namespace Ostrel.Game;

/// <summary>The chat window.</summary>
public partial class UI_Chat_Manager : Tool_MainTab_Btn
{
    public static UI_Chat_Manager instance;

    /// <summary>The button is for people whom the player doesn't know yet.</summary>
    public static void ShowGoAddFriend(SceneObject button, long playerId)
    {
    }

    /// <summary>Folds the window to its bar.</summary>
    public void isShowWhoFold(bool isBattle, bool isResetPos)
    {
    }
}
