namespace Ostrel.Game;

/// <summary>How much somebody got out of a red packet.</summary>
public class ItemRewardController : Component
{
    public Label labelShow;

    public void ShowUI(GoodsPack goods, string playerName)
    {
        if (RewardInfo.of(goods) is { } share)
        {
            labelShow.Text = string.Format(Texts.Get("ItemRedPacketReward"), Markup.Literal(playerName), share.count, share.title);
        }
    }
}
