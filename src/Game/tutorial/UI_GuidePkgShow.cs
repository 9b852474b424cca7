namespace Ostrel.Game;

/// <summary>What the king sends a player after his first battle.</summary>
public class UI_GuidePkgShow : UI_Window
{
    private const int kTryMonsterID = 106;

    /// <summary>None while there is nothing to hand out.</summary>
    public static List<Goods>? goodsList { get => Session.Current.Part<Newcomer>().gift; set => Session.Current.Part<Newcomer>().gift = value; }

    public EffectLotteryTenCtl effact;

    /// <summary>Next come the fighters whom he may try.</summary>
    public void OnCloseEffectFinish()
    {
        UI_PrefabMgr.destroyWnd(WND.GUIDE_PACKAGE_SHOW);
        if (UI_TolvManager._instance.allTryMonsterList is { Count: > 0 })
        {
            TutorialIDHelper.playAudio2d(kTryMonsterID);
            UI_PrefabMgr.showWnd(WND.WND_GUIDEMONSEREXPERIENCE);
        }
    }

    protected override void OnStarted()
    {
        (UIManager.novicePacksStateInLogin, UIManager.noviceGainedTag) = (true, true);
        (effact.goodsList, effact.userGuideMode) = (goodsList ?? [], true);
        effact.ShowUI(Texts.Get("CongratulationFont"));
    }

    protected override void OnDestroyed() => goodsList = null;
}
