/*
 * Shows the gifts and benefits of the VIP level whose tab is chosen, and the player's own
 * progress. At first only the gifts of his own level are shown, while the server is asked for the
 * rest. Its answer runs showOwn, which uncovers the facts, fills the progress, sets up the tabs
 * and shows his level. From then on Out_OnTabClick leads to showLevel. The numbers come from the
 * shared VipInfoHelper, whose level arrays are empty until that answer.
 */
namespace Ostrel.Game;

/// <summary>What each VIP level gives, a tab for each, and how far the next one is.</summary>
public class UI_Vip_Controller : Tool_MainTab_Btn
{
    public VipProgress progress;
    public SceneObject grants;

    /// <summary>What only the server knows of a level.</summary>
    public SceneObject[] facts = [];

    /// <summary>What the colour of the name is called.</summary>
    public Label colourName;
    public Label LabelVTitle, LabelChargeDiamondAmount, LabelPlayerNameColor, LabelMonsterCollectDisCount, LabelSpeedUp, LabelExpIncrease;
    public Image picture, SpriteImageFrame;
    public RecordList GridEachDayGiftpack, GridVGiftPack;
    public SceneObject GoEachDayNoGift, GoVNoGift;

    private static VipInfoHelper vipHelpInstance => VipInfoHelper.GetInstance();

    public void OnReturnClicked() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    public void GoCharge() => UI_ShoppingCenter_Manager.openDiamonds();

    public override void Out_OnTabClick(int idx)
    {
        SoundHelper.PlaySoundClick();
        grants.Need<TweenAlpha>().Restart();
        showLevel(idx);
    }

    protected override void OnCreated()
    {
        showFacts(false);
        // Works before the answer, because VipInfoHelper starts with a gift table from the local
        // profile.
        showGifts(PlayerManager.myPlayer.vipLv);
        // The helper takes the answer into its arrays before it calls showOwn, so showOwn may
        // index them.
        vipHelpInstance.Ask(this, showOwn);
    }

    private static void showGifts(RecordList list, SceneObject none, IEnumerable<GoodsPack> gifts)
    {
        // VGift can repeat one and the same GoodsPack, so the place tells equal gifts apart: two
        // monsters become places 0 and 1.
        var rewards = gifts.Select(static (gift, place) => (gift, place)).ToArray();
        none.Active = rewards.Length == 0;
        list.Fill(rewards, static (ItemMailRewardGoodCtl cell, (GoodsPack gift, int place) shown) => VipInfoHelper.InitRewardListAndShowItem(shown.gift, cell), static shown => shown.place);
    }

    private void showOwn()
    {
        showFacts(true);
        var own = PlayerManager.myPlayer.vipLv;
        progress.Show(own);
        InitTabs(own);
        showLevel(own);
    }

    /// <summary>
    /// The level indexes the helper's arrays directly, so it has to lie within them, and the answer
    /// must have come, or this throws.
    /// </summary>
    private void showLevel(int level)
    {
        LabelChargeDiamondAmount.Text = string.Format(Texts.Get("vipChargeAppendDia"), vipHelpInstance.Vipdiamond[level]);
        picture.Picture = vipHelpInstance.GetPlayerImageName(PlayerManager.player.avatarName);
        (LabelPlayerNameColor.Text, colourName.Text) = (Markup.Literal(PlayerManager.player.playerName), VipInfoHelper.NameOfColour(level));
        // Shows the player's name as the chosen level would colour it, not his own. Level 5 falls
        // in the tier from 4 and gets its green with an outline; level 2 falls in the lowest tier,
        // which has no outline.
        vipHelpInstance.SetVipNameFontColor(level, LabelPlayerNameColor, true, false, false);
        LabelMonsterCollectDisCount.Text = Texts.Get(vipHelpInstance.MonstercollectDisCount[level] == 1 ? "VipYes" : "VipNo");
        LabelSpeedUp.Text = string.Format(Texts.Get("VipSpeedUp"), vipHelpInstance.Vipspeedup[level]);
        LabelExpIncrease.Text = string.Format(Texts.Get("VipExp"), vipHelpInstance.Vipexp[level]);
        vipHelpInstance.SetVipClickImage(level, SpriteImageFrame);
        showGifts(level);
    }

    private void showFacts(bool areKnown)
    {
        foreach (var fact in facts)
        {
            fact.Active = areKnown;
        }
    }

    private void showGifts(int level)
    {
        LabelVTitle.Text = Texts.Get("VipLevelGiftPack").Replace("{0}", $"{level}");
        showGifts(GridEachDayGiftpack, GoEachDayNoGift, vipHelpInstance.EachDayGift(level));
        showGifts(GridVGiftPack, GoVNoGift, vipHelpInstance.VGift(level));
    }
}
