/*
 * Draws one day of a sign-in calendar with its gift, and keeps the gift so that a press can show
 * its title and description. Before ShowUI has run, and on a day without a gift, a press does
 * nothing.
 */
namespace Ostrel.Game;

/// <summary>A day with its gift.</summary>
public class ItemSignManager : Component
{
    private const float PastAlpha = 0.55f;

    public Image RewardSprite;
    public Label LabelDay, LabelCount, LabelVipDouble;
    public SceneObject SignedTag, SignVipTagGo, ClickedBgShow, BG;

    private RewardInfo? reward;

    /// <param name="doubleFrom">The VIP level from which on the gift is doubled; 0 for none.</param>
    public void ShowUI(int day, int month, RewardInfo? reward, int doubleFrom, bool isSigned, bool isToday, bool isPast)
    {
        this.reward = reward;
        LabelDay.Text = string.Format(Texts.Get("MonthAndDay"), month, day);
        RewardSprite.Object.Active = reward != null;
        RewardSprite.Picture = reward?.spriteString ?? "";
        // A past day is dimmed whether signed or not, today only once it is signed. BG goes by
        // isPast alone.
        RewardSprite.Alpha = isPast || isSigned ? PastAlpha : 1;
        LabelCount.Text = reward == null ? "" : UIManager.amount(reward.count);
        SignedTag.Active = isSigned;
        SignVipTagGo.Active = doubleFrom > 0 && UI_Controler_DiamondMall.isOpen;
        LabelVipDouble.Text = Texts.Get("VipSignDouble").Replace("{0}", doubleFrom.ToString());
        ClickedBgShow.Active = isToday;
        BG.Active = isPast;
    }

    public void OnPress()
    {
        if (reward != null)
        {
            UIManager.OnShowItemHint(reward.title, reward.description);
        }
    }
}
