namespace Ostrel.Game;

/// <summary>Fighters whom a new player may use for a while.</summary>
public class UI_GuideExperienceMonster : UI_Window
{
    public RecordList fighters;

    /// <summary>Next comes the day's gift.</summary>
    public void OnCloseEffectFinish()
    {
        UI_PrefabMgr.destroyWnd(WND.WND_GUIDEMONSEREXPERIENCE);
        var hub = UI_TolvManager._instance;
        hub.isGetSignCal = false;
        PlayerAction.Instance.getSignInCalendar();
        hub.BeginRotate();
    }

    protected override void OnStarted() => UI_GiftCard.Deal(fighters, (PlayerManager.Instance.getTreeTryMonsters() ?? [])
        .Select(static trial => new RewardInfo(ComputeContext.scriptDataManager.getMonsterBasic(trial.mid_).name, 0, isMonster: true)));
}
