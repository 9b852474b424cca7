/*
 * Draws one chest and turns a tap on it into a button event for the window above. ShowUI sets
 * score and reward and hands the status to ShowChangeUI, which can also run alone when only the
 * status changes. The status kept there decides whether a tap does anything.
 */
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>A chest that the guild opens together at a score, for each member once. Held, it shows what is inside.</summary>
public class ShowOstrelGxScoreInfo : Component, ITouchListener
{
    public Image picture, SpriteReward;
    public Label LabelEachScore, LabelRewardCount;
    public SceneObject ready, RewardGoodRoot;

    /// <summary>Its level; the first is 1.</summary>
    public int idxWho = 1;

    private byte cashstatus_;

    public RewardInfo? goodInfo { get; private set; }

    public void ShowUI(short score, GoodsPack reward, byte cashstatus)
    {
        LabelEachScore.Text = UIManager.amount(score);
        // Where RewardInfo.of gives null, the reward known before stays.
        goodInfo = RewardInfo.of(reward) ?? goodInfo;
        (SpriteReward.Picture, LabelRewardCount.Text) = (goodInfo?.spriteString ?? "", $"{goodInfo?.count}");
        ShowChangeUI(cashstatus);
    }

    public void ShowChangeUI(byte cashstatus)
    {
        cashstatus_ = cashstatus;
        ready.Active = cashstatus == ItemTaskInfo.Claimable;
        // A status without a picture of its own keeps the present one.
        picture.Picture = ShowItemTaskScoreInfo.PictureOf(cashstatus) ?? picture.Picture;
    }

    public void OnPress(bool pressed) => RewardGoodRoot.Active = pressed;

    public void OnTap()
    {
        if (cashstatus_ == ItemTaskInfo.Claimable)
        {
            // The chest itself is the sender, so the receiver can read idxWho from it.
            Object.SendUpwards(
                nameof(UI_Window.OnInternalBtnClicked), new UI_BtnEventInfo(this, EM_UI_BTN_ID.BTN_OSTRELMAIN_GX_BAOXIANG, false, "", 0, 0, 0));
        }
    }
}
