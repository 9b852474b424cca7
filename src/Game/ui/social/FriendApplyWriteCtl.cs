namespace Ostrel.Game;

/// <summary>Asks a player to be a friend, with a few words.</summary>
public class FriendApplyWriteCtl : UI_Window
{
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

        hub.Await(UI_TolvManager.EM_Net_Cmd.unknown);
        FriendAction.Instance.applyFriend(player, message);

        // The window can be pressed until it has closed.
        player = 0;
        Close();
    }
}
