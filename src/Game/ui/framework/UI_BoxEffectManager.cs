using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>Hands out goods: in a box that the player opens, or as a list.</summary>
public class UI_BoxEffectManager : UI_Window
{
    /// <summary>The player has seen the opened box.</summary>
    [NoCaller("for windows that have more to show then; today's wait until this one is gone")]
    public static Action? showNextOpenGoods { get; set; }

    /// <summary>The player has taken the goods.</summary>
    [NoCaller("for windows that go on then; today's wait until this one is gone")]
    public static Action? spComfireGetGood { get; set; }

    /// <summary>In the box, and in the list behind it.</summary>
    public List<GoodsPack> goodBaoXiang = [];
    public List<GoodsPack> goods = [];

    public SceneObject GoBoxRotateEffect, GoBoxOpenEffect, GoNonBoxEffect;
    public GridLayout GridBox;
    public RecordList GridNonBox;
    public ItemMailRewardGoodCtl[] tenGoods = [];

    /// <summary>Shows what somebody got: as a list, or in a chest that he opens.</summary>
    public static void Show(List<GoodsPack> got, bool inChest)
    {
        if (got.Count == 0)
        {
            return;
        }

        UI_PrefabMgr.showWnd(WND.BOXEFFECT);
        var shown = UI_PrefabMgr.getWndComponent<UI_BoxEffectManager>(WND.BOXEFFECT);

        if (inChest)
        {
            // What the chest has no place for lies in the list behind it.
            var free = Math.Max(0, shown.tenGoods.Length - shown.goodBaoXiang.Count);
            shown.goodBaoXiang.AddRange(got.Take(free));
            shown.goods.AddRange(got.Skip(free));
            shown.ShowBoxRotate();
        }
        else
        {
            shown.goods.AddRange(got);
            shown.ShowNonBoxEffect();
        }
    }

    public void ShowBoxRotate() => show(GoBoxRotateEffect);

    public void ShowBoxOpenEffect()
    {
        show(GoBoxOpenEffect);
        foreach (var (pack, cell) in goodBaoXiang.Zip(tenGoods))
        {
            cell.ShowUI(RewardInfo.of(pack));
        }

        GridBox.LayOut();
    }

    public void ShowNonBoxEffect()
    {
        show(GoNonBoxEffect);
        GridNonBox.Fill(
            goods.Where(static pack => RewardInfo.of(pack) != null),
            static (ItemMailRewardGoodCtl cell, GoodsPack pack) => cell.ShowUI(RewardInfo.of(pack)));

        // A few lie in the middle; of more than there is room for, the first ones are seen first.
        GridNonBox.Need<ScrollView>().Start = goods.Count > tenGoods.Length ? Pivot.Top : Pivot.Centre;
        UI_Mail_Manager.PlayGetEffect(GoNonBoxEffect, true);
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        SoundHelper.PlaySoundClick();
        switch (evtInfo.btnTolvID)
        {
            case EM_UI_BTN_ID.BTN_BOX_CLICK_TOCASH:
                ShowBoxOpenEffect();
                break;
            case EM_UI_BTN_ID.BTN_BOX_CLICKANY_TOCONTINUE:
                if (goods.Count > 0)
                {
                    ShowNonBoxEffect();
                }
                else
                {
                    DestroyThisGo();
                }

                showNextOpenGoods?.Invoke();
                spComfireGetGood?.Invoke();
                break;
            case EM_UI_BTN_ID.BTN_BOX_CLOSE:
                UI_Mail_Manager.PlayGetEffect(GoNonBoxEffect, false);
                spComfireGetGood?.Invoke();
                break;
        }
    }

    public void DestroyThisGo() => Object.ReleaseNow();

    private void show(SceneObject view)
    {
        foreach (var other in (ReadOnlySpan<SceneObject>)[GoBoxRotateEffect, GoBoxOpenEffect, GoNonBoxEffect])
        {
            other.Active = other == view;
        }
    }
}
