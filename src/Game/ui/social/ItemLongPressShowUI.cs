/*
 * Holds the parts of a player's card without filling them; friendId has to be set before
 * OnAddFriend, which passes it on.
 */
namespace Ostrel.Game;

/// <summary>The card of another player.</summary>
public class ItemLongPressShowUI : UI_Window
{
    public long friendId;
    public Image ImageIcon, ImageIconVipFrame;
    public Label LabelName, LabelID, LabelXunZhang, LabelWinRate, LabelMvp, LabelTroop, LabelKill, LabelWood, LabelSpirit, LabelJoinTime;
    public SceneObject goAddFriend;
    public GridLayout GridGoodMst;

    public void OnAddFriend() => UI_Chat_Manager.ShowAddFriendUi(friendId);
}
