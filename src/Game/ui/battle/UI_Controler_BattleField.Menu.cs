namespace Ostrel.Game;

// What can be done with a unit: upgrades, move, details, sale. What it is under stands above.
public partial class UI_Controler_BattleField
{
    public SceneObject menu_gotbl;
    public TableLayout menu_tbl;

    /// <summary>Its title is the name in the panel above it.</summary>
    public Label menu_mstName => condition.lblName;

    /// <summary>Its object is active while the menu is open.</summary>
    public TweenPosition menu_tweenPos;
    public SceneObject goBoxColliderOnMenu;

    public List<SceneObject> menu_itemList = [];
    public int menu_currentMonsterId;

    /// <summary>Whose menu is open.</summary>
    public Monster menuMonster;

    /// <summary>The first upgrade that the guide allows; none without one.</summary>
    public UI_ItemBtlMenu menuUpItem;

    /// <param name="salePrice">0 for a unit that can't be sold.</param>
    /// <param name="dicUpgradeList">Gold by kind; may be none.</param>
    public bool ShowMenu(int monsterId, int salePrice, Dictionary<string, int> dicUpgradeList)
    {
        if (!showInfoInMenu || UIAction.Instance.getMonster(monsterId) is not { } unit)
        {
            return true;
        }

        menuMonster = unit;
        if (!tuhook.preMonsterSelectAction(unit))
        {
            return true;
        }

        clearMenu();
        var allowed = tuhook.preMonsterOpMenuOpenAction(unit);
        if (allowed is { showDelete: false, showInfo: false, showMove: false, noUpgrade: true })
        {
            return true;
        }

        var view = View.PlayerManager.Instance.CurrentPlayer;
        view?.selectCallback(unit, false, out _, false, null, 0);
        ShowMonsterCondition(monsterId);
        menu_currentMonsterId = monsterId;
        openMenuPanel();
        foreach (var (kind, price) in dicUpgradeList ?? [])
        {
            addUpgrade(unit, kind, price, allowed.showUpgrade(kind));
        }

        if (!replay && roundCountDown > 0 && view?.isMyMonster(unit) == true)
        {
            addMenuItem(WND.ITEM_MENU_MOVE, "", allowed.showMove);
        }

        addMenuItem(WND.ITEM_MENU_DETIAL, "", allowed.showInfo);
        if (salePrice > 0 && addMenuItem(WND.ITEM_MENU_SALE, "", allowed.showDelete) is { } sale)
        {
            sale.LabelA.Text = $"{salePrice}";
        }

        menu_tbl.LayOut();
        tuhook.monsterOpMenuOpenedAction(unit);
        return true;
    }

    public void ShowMonsterCondition(int monsterId)
    {
        if (!condition.Alive())
        {
            condition = UI_PrefabMgr.getPrefab(WND.BTL_MONSTER_CONDITION)?.Copy(parent: Object).Get<UI_BtlCondition>();
            menu_gotbl.Get<Anchor>().Target = condition?.ground.Object;
        }

        condition?.Show(monsterId);
    }

    public void OnMenuClose()
    {
        if (condition.Alive())
        {
            condition.OnForceClose();
        }

        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        if (!menu_tweenPos.Object.Active || !tuhook.preMonsterOpMenuCloseAction(menuMonster))
        {
            return;
        }

        clearMenu();
        goBoxColliderOnMenu.Active = menu_tweenPos.Object.Active = false;
        tuhook.monsterOpMenuClosedAction(menuMonster);
        menuMonster = null;
    }

    public void OnMenuCloseClicked(bool hideDetialInfo)
    {
        if (hideDetialInfo)
        {
            UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        }

        if (!App.countPaused)
        {
            OnMenuClose();
        }
    }

    public void OnBtlSceneClicked()
    {
        onHideInfoPan();
        OnMenuCloseClicked(true);
        InputManager.Instance.notifyClickEvent();
    }

    public void OnMenuItemMoveClicked()
    {
        var unit = menuMonster;
        if (!tuhook.preMoveStateStartAction(unit))
        {
            return;
        }

        OnMenuClose();
        if (roundCountDown != 0)
        {
            View.PlayerManager.Instance.CurrentPlayer?.onUIMoveMonsterEvent();
            tuhook.moveStateStartAction(unit);
        }
        else
        {
            refuseInFight("CombatModeNoMove");
        }
    }

    public void OnMenuItemInfoClicked()
    {
        if (!App.countPaused)
        {
            OnMenuClose();
            UIManager.ShowLiveMonsterInfo(menu_currentMonsterId);
        }
    }

    public void OnMenuItemSaleClicked()
    {
        View.PlayerManager.Instance.CurrentPlayer?.onUIMonsterSaleEvent();
        if (isNormalMode && menuMonster?.isUsed == true)
        {
            showNote(Texts.Get("guide_txt_135"));
        }

        OnMenuClose();
    }

    public void OnMenuItemUpgradeClicked(string mstName, bool moneyEnough, int needMoneyNum, int srcMonsterId)
    {
        if (roundCountDown < 1)
        {
            OnMenuClose();
            refuseInFight("CombatModeErr");
            return;
        }

        if (!moneyEnough)
        {
            UIManager.ShowAlertMsgAtCenter(UIManager.shortageText("NeedMoreGold", needMoneyNum), true);
            OnMenuClose();
            return;
        }

        var view = View.PlayerManager.Instance.CurrentPlayer;
        var upgraded = view?.onUIMonsterUpgradeEvent(mstName);
        var reopened = false;
        if (upgraded != null && canUpgradeFurther(upgraded))
        {
            view.selectCallback(upgraded, false, out reopened, true, tuhook, srcMonsterId);
        }

        if (!reopened)
        {
            if (upgraded != null)
            {
                tuhook.upgradeFinishedAction(srcMonsterId, upgraded, false);
            }

            OnMenuClose();
        }
    }

    /// <summary>A text in the middle of the screen, for some seconds.</summary>
    public void showNote(string text)
    {
        UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        UI_PrefabMgr.showWnd(WND.ALERT_MSG);
        if (UI_PrefabMgr.getWndComponent<UI_Timer>(WND.ALERT_MSG) is { } note)
        {
            note.Setup(0);
            note.lbl.Text = text;
        }
    }

    private static void refuseInFight(string key)
    {
        if (isNormalMode)
        {
            UI_ErrorNotice.OnNotice(Texts.Get(key));
            UIManager.PlayAudioByName(key);
        }
    }

    private void openMenuPanel()
    {
        goBoxColliderOnMenu.Active = true;
        if (!menu_tweenPos.Object.Active)
        {
            menu_tweenPos.Object.Active = true;
            menu_tweenPos.Restart();
        }
    }

    private void clearMenu()
    {
        menu_itemList.ForEach(static item => item.ReleaseNow());
        menu_itemList.Clear();
        menuUpItem = null;
    }

    private void addUpgrade(Monster unit, string kind, int price, bool isAllowed)
    {
        if (addMenuItem(unit.isHero ? WND.ITEM_MENU_HERO : WND.ITEM_MENU_MONSTER, "_up", isAllowed) is not { } item)
        {
            return;
        }

        item.strName = item.Sprite.Picture = kind;
        item.LabelA.Text = $"{price}";
        item.needMoneyNum = price;
        item.ShowWhetherPaid(_myPlayer.golds, creatMonsterLblColorNG);
        if (isAllowed)
        {
            menuUpItem ??= item;
        }
    }

    /// <param name="nameEnd">Follows the item's number in its name.</param>
    private UI_ItemBtlMenu addMenuItem(WND template, string nameEnd, bool isAllowed)
    {
        if (UI_PrefabMgr.getPrefab(template)?.Copy(parent: menu_gotbl) is not { } added)
        {
            return null;
        }

        added.Name = menu_itemList.Count + nameEnd;
        menu_itemList.Add(added);
        var item = added.Get<UI_ItemBtlMenu>();
        (item.host, item.srcMonsterId) = (this, menu_currentMonsterId);
        item.goLock.Active = !isAllowed;
        return item;
    }

    private bool canUpgradeFurther(Monster unit) =>
        UIAction.Instance.getUpgradeMonsterInfo(unit) is { } kinds
        && !(unit.isHero && unit.monsterBasic.upgradeInfo?.hps is { } levels && unit.level >= levels.Length)
        && kinds.Exists(kind => kind.gold <= _myPlayer.golds && kind.destroyFood <= _myPlayer.maxFoods - _myPlayer.foods);

    private void OnFighterMoveFinish(Monster mst) => tuhook.moveStateEndAction(mst);
}
