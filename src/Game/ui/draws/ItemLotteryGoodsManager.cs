/*
 * Fills a cell with the picture, name and count of one kind of goods from backpackInfo, which must
 * be set before ShowUI.
 */
namespace Ostrel.Game;

/// <summary>Goods that one could draw. Their name shows while they are touched.</summary>
public class ItemLotteryGoodsManager : Component
{
    public Image icon;
    public TweenAlpha iconAlpha;
    public SceneObject iconFrame;
    public Label LabelGoodsName, LabelCount;

    public BackpackInfo backpackInfo { get; set; }

    public void ShowUI()
    {
        icon.Picture = backpackInfo.spritName;
        LabelGoodsName.Text = Texts.Get(backpackInfo.selfName);
        // DrawGate passes 0, which leaves the count blank; 3 would show as "3".
        LabelCount.Text = backpackInfo.goodCount > 0 ? $"{backpackInfo.goodCount}" : "";
        iconAlpha.Restart();
    }

    public void EnableIconFrame() => iconFrame.Active = true;

    public void DisableIconFrame() => iconFrame.Active = false;
}
