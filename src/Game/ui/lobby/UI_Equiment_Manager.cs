namespace Ostrel.Game;

/// <summary>Where things are grown and forged: the farm, and the three works of the smithy.</summary>
public class UI_Equiment_Manager : Tool_MainTab_Btn
{
    public const int FarmTab = 0, MakeTab = 1, ChangeTab = 2, RaiseTab = 3;

    public static UI_Equiment_Manager? instance;

    /// <summary>Holds the farm or the smithy.</summary>
    public SceneObject CenterMain;

    private bool? isFarm;

    /// <summary>From wherever something is to be done there.</summary>
    public static void Open(int tab)
    {
        UI_PrefabMgr.setState(UISTATE.EQUIPMENT, false);
        if (tab != FarmTab)
        {
            var works = UI_PrefabMgr.getWndComponent<UI_Equiment_Manager>(WND.EQUIPMENT);
            works.Internal_OnTabClickStart(tab);
            works.Internal_OnTabClickEnd(tab);
        }
    }

    public void OnReturnLobbyClicked()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.WndReturn();
    }

    /// <summary>Asks what waits on which page.</summary>
    public void freshTab() => PlayerAction.Instance.QueryLobbyShowTag(this, ShowEquipmentTagResponse);

    public void NotifyCanOperate(int whitchOne, bool judge) => tabItems[whitchOne].ShowRedDot(judge);

    public void sendMessageGetInfo() => this.Ask(new GetBackpack(Lobby.Me));

    public override void Out_OnTabClick(int idx)
    {
        if (isFarm != (idx == FarmTab))
        {
            isFarm = idx == FarmTab;
            foreach (var page in CenterMain.Children.ToArray())
            {
                page.ReleaseNow();
            }

            UI_PrefabMgr.getPrefab(idx == FarmTab ? WND.PLANTING : WND.SMELTROOM).Copy(parent: CenterMain);
            Need<EffectSmeltIn>().ShowEffectIn();
        }

        if (idx != FarmTab)
        {
            CenterMain.GetInTree<UI_GH_SmeltRoom_Manager>()!.Out_OnTabClick(idx - MakeTab);
        }
    }

    protected override void OnCreated()
    {
        instance = this;
        Listen(() => ref GoodsDelegate.Instance.doEquipment, (_, _) => showWork());
        // The hub may go before this window.
        var shared = UI_TolvManager._instance;
        Listen(() => ref shared.allGood, _ => showWork());
        freshTab();
        InitTabs(FarmTab);
        Out_OnTabClick(FarmTab);
    }

    protected override void OnDestroyed() => instance = null;

    private void ShowEquipmentTagResponse(LobbyPack tags)
    {
        NotifyCanOperate(FarmTab, tags.farmremainsec_ == 0);
        showWork();
    }

    /// <summary>Whether the backpack holds enough for the smithy, as it is now.</summary>
    private void showWork()
    {
        var goods = GoodsAction.Instance;
        NotifyCanOperate(MakeTab, goods.getGoods(GoodsAction.ActionType.Smelt).Exists(static fruit => ComputeContext.scriptDataManager.isEnoughToSmelt(fruit.id, fruit.quantity)));
        NotifyCanOperate(RaiseTab, goods.getUpgradeQuantity() > 0);
    }
}
