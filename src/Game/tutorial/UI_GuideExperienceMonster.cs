namespace Ostrel.Game;

/// <summary>Fighters whom a new player may use for a while.</summary>
public class UI_GuideExperienceMonster : UI_Window
{
    public EffectLotteryTenCtl effact;
    public Label howLong;

    /// <summary>Next comes the day's gift.</summary>
    public void OnCloseEffectFinish()
    {
        UI_PrefabMgr.destroyWnd(WND.WND_GUIDEMONSEREXPERIENCE);
        UI_TolvManager._instance.EnterLobby();
    }

    protected override void OnStarted()
    {
        var seconds = PlayerManager.Instance.treeTryMonstersList.Select(static trial => trial.secondleft_).DefaultIfEmpty().Max();
        howLong.Text = string.Format(Texts.Get("novice.trytext"), Math.Ceiling(seconds / 3600f));
        effact.userGuideMonsterExperience = true;
        effact.ShowUI(Texts.Get("CongratulationMonsterFont"));
    }
}
