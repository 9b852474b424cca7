/*
 * Fills one row of the guild list and keeps the OstrelGroupInfo it was given, which
 * UI_OstrelCreate_Manager reads back through scriptInfo when a button inside the row is clicked.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>A guild to apply to.</summary>
public class ShowItemInfo : Component
{
    public Image image;
    public Label ostrelName, LabelRank, power, person, LabelLevel;
    public SceneObject GoBtnApply, GoApplied;

    public OstrelGroupInfo scriptInfo { get; private set; }

    /// <summary>
    /// The row doesn't watch isApplied: after the flag changes, this has to run again to swap the
    /// two buttons.
    /// </summary>
    public void showUIInfo(OstrelGroupInfo info)
    {
        scriptInfo = info;
        Need<ItemOstrelClick>().Follow(info.ostrelID);
        LabelRank.Text = info.ostrelIdx.ToString(CultureInfo.InvariantCulture);
        image.Picture = info.badgepath;
        NameLengthHelper.Show(ostrelName, info.ostrelName);
        person.Text = $"{info.currentCount}/{info.limitCount}";
        LabelLevel.Text = Texts.Get("gameLevelLv").Replace("{0}", $"{info.ostrelLevel}");
        power.Text = UIManager.amount(info.powcat);
        (GoBtnApply.Active, GoApplied.Active) = (!info.isApplied, info.isApplied);
        UI_OstrelCreate_Manager.ShowWhetherOpen(GoBtnApply, info.currentCount, info.limitCount, info.joinlevel_);
    }
}
