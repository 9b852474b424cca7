/*
 * Leads from a lobby icon to its activity's window, and lights a dot while a free draw is left. A
 * press hands the activity and its index to UI_PrefabMgr before the state changes. The dot is
 * worked out anew whenever the icon is enabled.
 */
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>An activity's picture in the lobby, which leads to its window.</summary>
public class LobbyIconActivity : UI_Window
{
    public Activity? activityIns;

    /// <summary>The free draw waits.</summary>
    public SceneObject dot;

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        if (evtInfo.btnTolvID != EM_UI_BTN_ID.BTN_ACTIVITY_ICON || activityIns == null)
        {
            return;
        }

        SoundHelper.PlaySoundClick();
        UI_PrefabMgr.setCurrActiviy(activityIns);
        UI_PrefabMgr.setActivityPrefabIdx(Get<UI_Activity_idx>()?.idx ?? 0);
        UI_PrefabMgr.setState(UISTATE.ACITIVITYFORMNET, false);
    }

    /// <summary>
    /// A null list, or one without an unused GainLottery, turns the dot off.
    /// </summary>
    protected override void OnEnabled() => this.getActivitySpListHelper(
        activities => dot.Active = activities?.Any(static activity => activity is { type_: (byte)SpecialActivity.GainLottery, purchased_: 0 }) == true, quietly: true);
}
