namespace Ostrel.Game;

/// <summary>What an activity is about at a glance: its things in a row, each with its name.</summary>
public class ItemActRequireCtl : Component
{
    /// <summary>Grows as the row comes, and asks to be pressed.</summary>
    public TweenScale iconBck;
    public TweenAlpha pressGo;
    public RecordList grid;

    public void ShowUI(LinkedList<GoodsPack>? goodsList)
    {
        iconBck.Restart();
        pressGo.Restart();
        grid.Fill((goodsList ?? []).Select(RewardInfo.of).Where(static reward => reward != null), static (ItemMailRewardGoodCtl cell, RewardInfo reward) => cell.ShowUI(reward));
    }
}
