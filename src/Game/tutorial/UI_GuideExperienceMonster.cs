namespace Ostrel.Game;

/// <summary>Fighters whom a new player may use for a while.</summary>
public class UI_GuideExperienceMonster : UI_Window
{
    public EffectLotteryTenCtl effact;

    /// <summary>Next comes the day's gift.</summary>
    public void OnCloseEffectFinish()
    {
        UI_PrefabMgr.destroyWnd(WND.WND_GUIDEMONSEREXPERIENCE);
        UI_TolvManager._instance.EnterLobby();
    }

    protected override void OnStarted()
    {
        effact.userGuideMonsterExperience = true;
        effact.ShowUI(Texts.Get("CongratulationMonsterFont"));
    }
}
