namespace Ostrel.Game;

/// <summary>Where fighters are drawn, and where one looks at all that there are.</summary>
public class UI_MonsterCenter_Manager : Tool_MainTab_Btn
{
    public const int DrawTab = 0, GalleryTab = 1;

    public static UI_MonsterCenter_Manager? _instance;

    /// <summary>Holds the page of the tab.</summary>
    public SceneObject CenterMain;

    public void OnReturnLobbyClicked()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.WndReturn();
    }

    /// <summary>A free draw is due.</summary>
    public void BuildUpSetRedDot() => tabItems[DrawTab].ShowRedDot(
        PlayerAction.Instance.getNextJinPoCollectSec() < 1 || PlayerAction.Instance.getNextDiamondsCollectSec() < 1);

    /// <summary>The player hasn't seen all fighters that he has won.</summary>
    public void MonsterShowRedDot() => tabItems[GalleryTab].ShowRedDot(UI_TolvManager._instance.RewardMonsterList.Count > 0);

    public override void Out_OnTabClick(int idx)
    {
        foreach (var page in CenterMain.Children.ToArray())
        {
            page.ReleaseNow();
        }

        UI_PrefabMgr.getPrefab(idx == DrawTab ? WND.BUILDUP : WND.MONSTERSHOW).Copy(parent: CenterMain);
    }

    protected override void OnCreated()
    {
        _instance = this;
        InitTabs(DrawTab);
        Out_OnTabClick(DrawTab);
        BuildUpSetRedDot();
        MonsterShowRedDot();
    }

    protected override void OnDestroyed() => _instance = null;
}
