/*
 * Fills the labels and the bar that show how far a player is within his VIP level. VipInfoHelper
 * reckons the numbers from its level arrays, so those have to be filled before Show runs.
 */
namespace Ostrel.Game;

/// <summary>How far it is to the next VIP level.</summary>
public class VipProgress : Component
{
    public Label LabelCurVip, LabelNextVip, LabelGoNextVipToast, LabelExpAndExpThr;
    public ProgressBar SliderGoNextVip;

    private static VipInfoHelper vipHelpInstance => VipInfoHelper.GetInstance();

    public static string NameOf(int level) => Texts.Get("LobbyVip").Replace("{0}", $"{level}");

    public void Show(int level)
    {
        var (have, need) = (vipHelpInstance.GetSelfVipHaveDiamondCurLevel(level), vipHelpInstance.GetSelfVipNeedDiamond(level));
        (LabelCurVip.Text, LabelNextVip.Text) = (NameOf(level), NameOf(vipHelpInstance.GetVipNext(level)));
        LabelCurVip.Object.Active = LabelNextVip.Object.Active = true;
        LabelGoNextVipToast.Text = Texts.Get(level < VipInfoHelper.VipMaxLv ? "VipToast" : "VipHighest").Replace("{0}", UIManager.amount(vipHelpInstance.GoNextVipNeedCharge(level)));
        LabelExpAndExpThr.Text = $"{UIManager.amount(have)} / {UIManager.amount(need)}";
        // If level 2 begins at 100 diamonds and level 3 at 300, 150 bought give 50 / 200 and a
        // quarter of the bar. A need of 0 leaves it empty instead of dividing by zero.
        SliderGoNextVip.Value = need > 0 ? (float)have / need : 0;
    }
}
