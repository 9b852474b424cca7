namespace Ostrel.Game;

/// <summary>The card of another player.</summary>
public partial class ItemLongPressShowUI : UI_Window
{
    public long friendId;
    public string playerName, imageName;
    public int level, vip;
    public Image ImageIcon, ImageIconVipFrame;
    public Label LabelName, LabelID, LabelXunZhang, LabelWinRate, LabelMvp, LabelTroop, LabelKill, LabelWood, LabelSpirit, LabelJoinTime;
    public SceneObject goAddFriend;
    public GridLayout GridGoodMst;
}
