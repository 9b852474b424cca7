/*
 * Fills a table with buttons for the touched unit and carries out what the player picks. Open asks
 * the guide's hooks on the screen, shows the unit's condition, then places upgrades, move, details
 * and sale. It leaves the unit in whose and its id in unitID for the methods behind the buttons.
 * Close clears whose, so a method that needs the unit reads it before closing. After an upgrade
 * the menu may open again for the new unit, at once or from a routine that waits for it.
 */
namespace Ostrel.Game;

/// <summary>What can be done with a unit: upgrades, move, details, sale. What it is under stands above.</summary>
public class UI_BtlMenu : UI_BtlPart
{
    /// <summary>For an upgraded unit, in seconds.</summary>
    private const float LongestWait = 1;

    /// <summary>Its object is active while the menu is open.</summary>
    public TweenPosition sheet;
    public TableLayout table;

    /// <summary>In two rows of three the same button has the same place for all fighters. The sale is last, far from the upgrade.</summary>
    private const int MovePlace = 1, SalePlace = 5;

    /// <summary>Empty places.</summary>
    private readonly List<SceneObject> gaps = [];

    /// <summary>Made when a unit is first touched.</summary>
    public UI_BtlCondition? condition;
    /// <summary>
    /// Real buttons only. Each must carry a UI_ItemBtlMenu, which ShowWhetherPaid needs; the empty
    /// gaps have none and are kept apart.
    /// </summary>
    public readonly List<SceneObject> items = [];

    /// <summary>Whose menu is open.</summary>
    public Monster? whose;

    /// <summary>The first upgrade that the guide allows; none without one.</summary>
    public UI_ItemBtlMenu? firstUpgrade;

    /// <summary>
    /// Set by Open and copied into each button. Close leaves it, so ShowDetails still has the id
    /// after the menu is gone.
    /// </summary>
    private int unitID;

    /// <summary>Gold and army change while it is open.</summary>
    public void ShowWhetherPaid() =>
        items.ForEach(static item => item.Need<UI_ItemBtlMenu>().ShowWhetherPaid(screen.purse.shownGold, screen._myPlayer.troops, screen.cards.tooDear));

    /// <param name="salePrice">0 for a unit that can't be sold.</param>
    /// <param name="dicUpgradeList">Gold by kind; may be none.</param>
    public bool Open(int monsterId, int salePrice, Dictionary<string, int>? dicUpgradeList)
    {
        if (screen.roundCountDown == 0 || UIAction.Instance.getMonster(monsterId) is not { } unit)
        {
            return true;
        }

        whose = unit;
        if (!screen.tuhook.preMonsterSelectAction(unit))
        {
            return true;
        }

        clearMenu();
        var allowed = screen.tuhook.preMonsterOpMenuOpenAction(unit);
        if (allowed is { showDelete: false, showInfo: false, showMove: false, noUpgrade: true })
        {
            return true;
        }

        var view = View.PlayerManager.Instance.CurrentPlayer;
        view?.selectCallback(unit, false, out _, false, null, 0);
        ShowCondition(monsterId);
        unitID = monsterId;
        openMenuPanel();
        // The first upgrade takes place 0, move 1, details 2, further upgrades follow, and sale
        // goes to 5. With a single upgrade, gaps fill places 3 and 4; with none, a gap also holds
        // place 0 so that move stays at 1. No dictionary counts as no upgrades.
        var upgrades = dicUpgradeList?.ToArray() ?? [];
        addUpgrades(upgrades.Take(1));
        if (!screen.replay && screen.roundCountDown > 0 && view?.isMyMonster(unit) == true)
        {
            fillTo(MovePlace);
            addMenuItem(WND.ITEM_MENU_MOVE, "", allowed.showMove);
        }

        addMenuItem(WND.ITEM_MENU_DETIAL, "", allowed.showInfo);
        addUpgrades(upgrades.Skip(1));
        if (salePrice > 0)
        {
            fillTo(SalePlace);
            addMenuItem(WND.ITEM_MENU_SALE, "", allowed.showDelete).LabelA?.Text = UIManager.amount(salePrice);
        }

        table.LayOut();
        screen.tuhook.monsterOpMenuOpenedAction(unit);
        return true;

        void addUpgrades(IEnumerable<KeyValuePair<string, int>> some)
        {
            foreach (var (kind, price) in some)
            {
                addUpgrade(unit, kind, price, allowed.showUpgrade(kind));
            }
        }
    }

    public void ShowCondition(int monsterId)
    {
        // One copy serves all units while it lives. A new copy must also become the table's anchor
        // target, or the buttons would hang on an object that is gone.
        if (!condition.Alive())
        {
            condition = UI_PrefabMgr.getPrefab(WND.BTL_MONSTER_CONDITION).Copy(parent: screen.Object).Need<UI_BtlCondition>();
            table.Need<Anchor>().Target = condition.room.Object;
        }

        UI_BtlCreeps.KeepView();
        screen.CloseSheets();
        condition.Show(monsterId);
    }

    public void Close()
    {
        // The condition and the details go even if no menu is open or the guide refuses; only the
        // buttons wait for its consent.
        if (condition.Alive())
        {
            condition.OnForceClose();
        }

        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        if (whose == null || !sheet.Object.Active || !screen.tuhook.preMonsterOpMenuCloseAction(whose))
        {
            return;
        }

        clearMenu();
        Object.Active = sheet.Object.Active = false;
        screen.tuhook.monsterOpMenuClosedAction(whose);
        whose = null;
    }

    public void CloseWithDetails(bool hideDetialInfo)
    {
        if (hideDetialInfo)
        {
            UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        }

        if (!App.countPaused)
        {
            Close();
        }
    }

    public void Move()
    {
        // The unit is kept in a local, since Close empties whose before the last hook needs it.
        if (whose is not { } unit || !screen.tuhook.preMoveStateStartAction(unit))
        {
            return;
        }

        Close();
        if (screen.roundCountDown != 0)
        {
            View.PlayerManager.Instance.CurrentPlayer?.onUIMoveMonsterEvent();
            screen.tuhook.moveStateStartAction(unit);
        }
        else
        {
            refuseInFight("CombatModeNoMove");
        }
    }

    public void ShowDetails()
    {
        if (!App.countPaused)
        {
            // Close destroys the details window, so it has to run before the new details are
            // shown.
            Close();
            UIManager.ShowLiveMonsterInfo(unitID);
        }
    }

    public void Sell()
    {
        View.PlayerManager.Instance.CurrentPlayer?.onUIMonsterSaleEvent();
        if (UI_Controler_BattleField.isNormalMode && whose?.isUsed == true)
        {
            screen.showNote(Texts.Get("guide_txt_135"));
        }

        Close();
    }

    public void Upgrade(string mstName, bool moneyEnough, int needMoneyNum, int srcMonsterId)
    {
        // Time, gold and army are checked in this order, and the first failure ends the call. Lack
        // of time or gold also closes the menu.
        if (screen.roundCountDown < 1)
        {
            Close();
            refuseInFight("CombatModeErr");
            return;
        }

        if (!moneyEnough)
        {
            UIManager.ShowAlertMsgAtCenter(UIManager.shortageText("NeedMoreGold", needMoneyNum), true);
            Close();
            return;
        }

        // The button names the army, and the player compares it with his own: it stays.
        if (whose != null && armyFor(whose) is var army && screen._myPlayer.troops < army)
        {
            UIManager.AlertLabel(UIManager.EM_BATTLEFIELD_LABEL_ID.TROOPS, army);
            return;
        }

        var view = View.PlayerManager.Instance.CurrentPlayer;
        var upgraded = view?.onUIMonsterUpgradeEvent(mstName);
        var reopened = false;
        if (view != null && upgraded != null && canUpgradeFurther(upgraded))
        {
            view.selectCallback(upgraded, false, out reopened, true, screen.tuhook, srcMonsterId);
            // Without the guide, a unit whose menu did not reopen at once gets a second chance in
            // openFor, which then decides about closing. While the guide runs nothing waits: the
            // code below reports the upgrade and closes.
            if (!reopened && !TuMain.isRunning)
            {
                StartRoutine(openFor(upgraded, view));
                return;
            }
        }

        if (!reopened)
        {
            if (upgraded != null)
            {
                screen.tuhook.upgradeFinishedAction(srcMonsterId, upgraded, false);
            }

            Close();
        }
    }

    /// <summary>Most players want the next level, too, but the unit can't be touched before the logic has taken it in.</summary>
    private IEnumerator openFor(Monster upgraded, PlayerController view)
    {
        // If the player closes the menu or opens another during the wait, whose differs from
        // former and the routine leaves everything as it is.
        var former = whose;
        var end = Frame.Time + LongestWait;
        // The time limit keeps the old menu from standing there for good if the agent never
        // appears; it is then closed below.
        yield return Wait.Until(() => upgraded.agent.Alive() || Frame.Time > end);
        if (whose != former || former == null)
        {
            yield break;
        }

        var reopened = false;
        if (view.Alive() && upgraded.agent.Alive())
        {
            view.selectCallback(upgraded, false, out reopened, true, null, 0);
        }

        if (!reopened)
        {
            Close();
        }
    }

    /// <summary>Only a hero's next level takes one.</summary>
    private static int armyFor(Monster unit) =>
        unit.isHero && unit.monsterBasic.upgradeInfo?.troops is { } troops && unit.level < troops.Length ? troops[unit.level] : 0;

    private static void refuseInFight(string key)
    {
        if (UI_Controler_BattleField.isNormalMode)
        {
            UI_ErrorNotice.OnNotice(Texts.Get(key));
            UIManager.PlayAudioByName(key);
        }
    }

    private void openMenuPanel()
    {
        Object.Active = true;
        if (!sheet.Object.Active)
        {
            sheet.Object.Active = true;
            sheet.Restart();
        }
    }

    private void clearMenu()
    {
        foreach (var placed in items.Concat(gaps))
        {
            placed.ReleaseNow();
        }

        items.Clear();
        gaps.Clear();
        // Its button has just been released. A kept reference would also stop addUpgrade from
        // taking the first button of the next unit.
        firstUpgrade = null;
    }

    private void fillTo(int place)
    {
        // Buttons and gaps count together. If the place is already passed, nothing is added: with
        // move shown, four upgrades push the sale to place 6.
        while (items.Count + gaps.Count < place)
        {
            gaps.Add(new SceneObject("Gap", table.Object));
        }
    }

    private void addUpgrade(Monster unit, string kind, int price, bool isAllowed)
    {
        var item = addMenuItem(unit.isHero ? WND.ITEM_MENU_HERO : WND.ITEM_MENU_MONSTER, "_up", isAllowed);
        item.strName = item.Sprite.Picture = kind;
        item.LabelA?.Text = UIManager.amount(price);
        item.needMoneyNum = price;
        item.neededArmy = armyFor(unit);
        item.ShowWhetherPaid(screen._myPlayer.golds, screen._myPlayer.troops, screen.cards.tooDear);
        if (isAllowed)
        {
            firstUpgrade ??= item;
        }
    }

    /// <param name="nameEnd">Follows the item's number in its name.</param>
    private UI_ItemBtlMenu addMenuItem(WND template, string nameEnd, bool isAllowed)
    {
        var added = UI_PrefabMgr.getPrefab(template).Copy(parent: table.Object);
        // Gaps don't count here: without upgrades the move button stands at place 1 but is named
        // 0. A first upgrade is named 0_up.
        added.Name = items.Count + nameEnd;
        items.Add(added);
        var item = added.Need<UI_ItemBtlMenu>();
        (item.host, item.srcMonsterId) = (screen, unitID);
        // A forbidden button is locked, not left out, so the places of the others don't shift.
        if (!isAllowed)
        {
            item.Lock();
        }

        return item;
    }

    /// <summary>
    /// True if a single kind fits both the gold and the free food: with 45 of 50 food used, a kind
    /// that takes 5 passes and one that takes 6 doesn't. A hero at level 3 with three entries in
    /// hps has no next level. No list of kinds means false.
    /// </summary>
    private bool canUpgradeFurther(Monster unit) =>
        UIAction.Instance.getUpgradeMonsterInfo(unit) is { } kinds
        && !(unit.isHero && unit.monsterBasic.upgradeInfo?.hps is { } levels && unit.level >= levels.Length)
        && kinds.Exists(kind => kind.gold <= screen._myPlayer.golds && kind.destroyFood <= screen._myPlayer.maxFoods - screen._myPlayer.foods);
}
