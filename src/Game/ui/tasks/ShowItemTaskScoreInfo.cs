/*
 * Shows the state of one score chest, previews its reward on a press and passes a tap on to the
 * window above it. ShowUI must come first: until then Info is null, so presses show no reward and
 * taps send nothing. The chest claims nothing itself; it sends itself along, and the receiver
 * reads Info from it.
 */
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>A chest that opens at a score. Held, it shows what is inside.</summary>
public class ShowItemTaskScoreInfo : Component, ITouchListener
{
    private const byte PreviewDiamonds = 1, PreviewSouls = 2;

    public Image splIco;

    /// <summary>Shows while the chest can be opened.</summary>
    public SceneObject ready;

    public ItemTaskInfo? Info { get; private set; }

    public void ShowUI(ItemTaskInfo info)
    {
        Info = info;
        ready.Active = info.cashstatus_ == ItemTaskInfo.Claimable;
        // A status without a picture of its own gives null, and the picture already there stays.
        splIco.Picture = PictureOf(info.cashstatus_) ?? splIco.Picture;
    }

    /// <summary>A chest that is closed, ready or empty.</summary>
    public static string? PictureOf(byte cashstatus) => cashstatus switch
    {
        ItemTaskInfo.Claimable => "TaskBaoXiang1",
        ItemTaskInfo.Unfinished => "TaskBaoXiang0",
        ItemTaskInfo.Claimed => "TaskBaoXiang2",
        _ => null,
    };

    public void OnPress(bool pressed)
    {
        Get<TweenScale>()?.Play(pressed);
        // A release only plays the tween, and a chest already claimed has no preview.
        if (pressed && Info is { cashstatus_: ItemTaskInfo.Claimable or ItemTaskInfo.Unfinished } info)
        {
            showReward(info);
        }
    }

    public void OnTap()
    {
        if (Info?.cashstatus_ == ItemTaskInfo.Claimable)
        {
            Object.SendUpwards(nameof(UI_Window.OnInternalBtnClicked), new UI_BtnEventInfo(this, EM_UI_BTN_ID.BTN_TASK_SCORE_XIANGZI, false, "", 0, 0, 0));
        }
    }

    private static void showReward(ItemTaskInfo info)
    {
        // Only one kind is previewed: 5 diamonds and 3 souls show just the 5, and with neither
        // nothing opens.
        if (info.rewardDiamond > 0)
        {
            UIManager.OnShowChestPreview(PreviewDiamonds, info.rewardDiamond);
        }
        else if (info.rewardJingPo > 0)
        {
            UIManager.OnShowChestPreview(PreviewSouls, info.rewardJingPo);
        }
    }
}
