namespace Ostrel.Game;

/// <summary>Asks a player to be a friend, with a few words.</summary>
public class FriendApplyWriteCtl : UI_Window
{
    private const byte Sent = 1;

    public InputField inputWrite;

    private long player;

    public void ShowUI(long playerId)
    {
        player = playerId;
        inputWrite.Text = Texts.Get("UIFriend_ApplyEditDefalut").Replace("{0}", UI_TolvManager.GetPlayerName());
    }

    public void SendApply()
    {
        var message = inputWrite.Text;
        var hub = UI_TolvManager._instance;
        if (player == 0 || hub.IsRefused(ref message, inputWrite))
        {
            return;
        }

        hub.Ask(new ApplyForFriend(Lobby.Me, player, message), answer =>
            hub.ToastInfo(Texts.Get(answer.result == Sent ? "UIFriend_ToastApplySend" : "UIFriend_ToastApplyHasApply")));

        // The window can be pressed until it has closed.
        player = 0;
        Close();
    }
}
