/*
 * Lists the fighters a player can put on his own card, keeps their order in a preference, and
 * hands the chosen one to the battle. Outside a replay OnCreated builds the list; in a replay
 * OnLogicInitList has to be called for it, and a timer in OnUpdate makes the choice instead of a
 * tap. Closing takes two steps: close() starts the slide out, and OnCloseEffectFinish switches the
 * window off and settles the choice. Items and selection outlive a closing, so OnEnabled resets
 * what belongs to one opening.
 */
namespace Ostrel.Game;

/// <summary>Chooses one of the collected fighters for a battle. What it shows first is what the player built last.</summary>
public partial class UI_ControlerBtlCollectedMonster : UI_Window
{
    private const float GuideSeconds = 6;
    private const float ReplayChoiceSeconds = 1.2f;
    /// <summary>
    /// Both replay times count battle seconds. A choice set as the sheet opens shows at 1.2 and the
    /// closing starts at 2, so it can be seen for 0.8.
    /// </summary>
    private const float ReplaySeconds = 2;

    public GridLayout gd;
    public EffectBkgInAndOut effect;
    public SceneObject guideAni;

    private readonly List<UI_ItemBtlSelMonster> listItems = [];
    private UI_ItemBtlSelMonster? selectedItem;

    /// <summary>The guide points at it, also while the sheet slides in.</summary>
    private UI_ItemBtlSelMonster guided;

    /// <summary>Open, and no longer opening.</summary>
    private bool canClose;
    private bool itemClickedTag;

    /// <summary>The player has dragged one out, or has turned to something else, so nobody shows him how.</summary>
    private bool needsNoHint;
    /// <summary>
    /// Differs from any gold of 0 or more, so the first update with a battle colours the prices.
    /// </summary>
    private int shownGold = -1;
    private string strReplaySelectedMonsterName = "";
    private float timeToSelReplayMonster, timeToClose;

    /// <summary>
    /// Has to be set before the order is read or written. OnCreated makes it from the player's ID,
    /// so 42 gives 42collected and each account has its own order.
    /// </summary>
    public static string playerPrefsCollectedMonster { get => own.orderKey; set => own.orderKey = value; }

    /// <summary>
    /// Has to be filled before readFromLocalPlayerprefs is called, which drops every name that
    /// isn't in here.
    /// </summary>
    internal static List<string> collectedMonsters_ { get => own.names; set => own.names = value; }

    private static OwnFighters own => Session.Current.Part<OwnFighters>();

    private static bool isReplay => ComputeContext.battleManager._replay;

    private static UI_Controler_BattleField? screen => UI_PrefabMgr.isBattle();

    /// <summary>The player's order, without what he no longer has. A name that stands there twice counts where it comes last.</summary>
    public static List<string> readFromLocalPlayerprefs()
    {
        var stored = Preferences.GetText(playerPrefsCollectedMonster) ?? "";
        List<string> order = [];
        foreach (var name in stored.Split(','))
        {
            if (collectedMonsters_.Contains(name))
            {
                // Removing before adding moves a repeated name to its later place: a,b,a ends as
                // b,a when both are owned.
                order.Remove(name);
                order.Add(name);
            }
        }

        var cleaned = string.Join(',', order);
        if (cleaned != stored)
        {
            Preferences.SetText(playerPrefsCollectedMonster, cleaned);
        }

        return order;
    }

    /// <summary>What is new comes first, the newest in front.</summary>
    public static void writeToLocalPlayerprefs(List<string> collectedMonsters)
    {
        // With b,a stored and a,b,c,d collected, Except leaves c,d, Reverse makes d,c, and the
        // result is d,c,b,a. This needs a collection that lists its newest last; names already
        // known keep their order among themselves.
        var known = readFromLocalPlayerprefs();
        var order = collectedMonsters.Except(known).Reverse().Concat(known);
        Preferences.SetText(playerPrefsCollectedMonster, string.Join(',', order));
    }

    public static List<string> convertType(List<FreeTryMonsterPack>? treeTryMonstersList) =>
        [.. (treeTryMonstersList ?? []).Select(static lent => ComputeContext.scriptDataManager.getMonsterBasic(lent.mid_)?.name).OfType<string>()];

    /// <returns>What is lent and not owned as well; none when nothing is lent.</returns>
    public static List<string>? FilterTryMonsters(List<string> tryMonsters, List<string> collectMonsters) =>
        tryMonsters.Count == 0 ? null : [.. tryMonsters.Where(name => !collectMonsters.Contains(name))];

    /// <summary>Closes the sheet if it is open, or as soon as it is: something else takes its place.</summary>
    public static void Dismiss()
    {
        if (UI_PrefabMgr.getShownComponent<UI_ControlerBtlCollectedMonster>(WND.WND_BTL_SEL_MONSTER) is { } sheet)
        {
            (sheet.needsNoHint, sheet.canClose) = (true, true);
            // canClose is set beforehand because a sheet that is still sliding in would refuse. A
            // replay still refuses, and so can the hook asked there.
            sheet.OnCloseBtnClicked();
        }
    }

    public void OnLogicInitList(List<string>? tryMonsters, List<string> collectedMonsters)
    {
        foreach (var name in tryMonsters ?? [])
        {
            add(name)?.setTryIcon(true);
        }

        // A replay shows the names in the order it was given and leaves the stored order alone.
        // Otherwise the write comes before the read, so that new names are already in front.
        if (!isReplay)
        {
            writeToLocalPlayerprefs(collectedMonsters);
            collectedMonsters = readFromLocalPlayerprefs();
        }

        collectedMonsters.ForEach(name => add(name));
        gd.LayOut();
    }

    public void OnItmSelected(UI_ItemBtlSelMonster it)
    {
        if (isReplay || screen is not { building.isOwnBuilt: false } battle)
        {
            return;
        }

        itemClickedTag = true;
        // Items are compared by kind, so a second tap on the selected one keeps its press count,
        // which OnItemDoubleClicked needs above 1.
        if (selectedItem != null && selectedItem.mID != it.mID)
        {
            selectedItem.goHover.Active = false;
            selectedItem.gotPressEvent = 0;
        }

        selectedItem = it;
        it.goHover.Active = true;
        applyChoice(battle, it);
        battle.cards.own.HideGuide();
        battle.tuhook.monsterSelectedInSlotAction(it.spl.Picture);
    }

    public void OnItemDoubleClicked(UI_ItemBtlSelMonster it)
    {
        if (!isReplay && it.gotPressEvent > 1)
        {
            it.gotPressEvent = 0;
            OnItmSelected(it);
            OnCloseBtnClicked();
        }
    }

    public void OnItemDragged(UI_ItemBtlSelMonster it)
    {
        OnItmSelected(it);
        // OnItmSelected doesn't report a refusal, but it leaves selectedItem as it was. If that is
        // another item, no building starts.
        if (selectedItem == it && !isReplay && screen is { } battle)
        {
            needsNoHint = true;
            battle.cards.own.BuildFromElsewhere();
            OnCloseBtnClicked();
        }
    }

    public void OnCloseBtnClicked()
    {
        // The hook stands last, so it is asked just when the sheet could close. Only an answer of
        // false stops it: without a battle the expression is null, which differs from false, and
        // the sheet closes.
        if (canClose && !isReplay && screen?.tuhook.preMonsterSlotCloseAction(selectedItem?.spl.Picture) != false)
        {
            close();
        }
    }

    public void OnOpenEffectFinish() => canClose = true;

    public void OnCloseEffectFinish()
    {
        Object.Active = false;
        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        // Once the chosen fighter is built the choice is settled, so neither the card nor the hook
        // hears of it again.
        if (isReplay || screen is not { } battle || (selectedItem != null && battle.building.isOwnBuilt))
        {
            return;
        }

        // The gold may have changed while the window was open.
        if (selectedItem != null && itemClickedTag)
        {
            applyChoice(battle, selectedItem);
        }

        battle.tuhook.monsterSlotClosedAction(selectedItem?.spl.Picture);
        var card = battle.btnCreatMonster[^1];
        if (selectedItem != null && !needsNoHint && UIManager.novicePacksStateInLogin && !card.disableDrag && battle.roundCountDown > 0)
        {
            card.SetDragAni(Texts.Get("guide_txt_3"), true);
        }
    }

    /// <summary>
    /// OnUpdate counts this down before it chooses. The list has to be filled by then, or the name
    /// isn't found and nothing is selected.
    /// </summary>
    public void OnLogicReplaySetSelItem(string selectedMonster) =>
        (strReplaySelectedMonsterName, timeToSelReplayMonster) = (selectedMonster, ReplayChoiceSeconds);

    /// <param name="mstName">Empty for the first one.</param>
    public void SetGuideAni(string? mstName, string guideTxt, bool autoClose)
    {
        if (listItems.Find(item => string.IsNullOrEmpty(mstName) || item.spl.Picture == mstName) is not { } target)
        {
            return;
        }

        // Set before the sign becomes active, because OnUpdate reads the position of guided
        // whenever it is.
        guided = target;
        guideAni.Active = true;
        UI_BattlefieldBtn.write(guideAni, guideTxt);
        if (autoClose)
        {
            StartRoutine(closeGuideLater());
        }
    }

    [NoCaller("for a guide that lets the player read first; today's points at once")]
    public void SetGuideAniWait(string mstName, string guideTxt, float waitTime, bool autoClose)
    {
        SetGuideAni(mstName, guideTxt, autoClose);
        if (waitTime > 0 && guideAni.Active)
        {
            guideAni.Need<UI_GuideSign>().PointAfter(waitTime);
        }
    }

    public void CloseGuideAni() => guideAni.Active = false;

    protected override void OnCreated()
    {
        if (isReplay)
        {
            return;
        }

        var account = PlayerManager.Instance;
        collectedMonsters_ = account.collectedMonsters ?? [];
        playerPrefsCollectedMonster = PlayerManager.player.playerID + "collected";
        OnLogicInitList(FilterTryMonsters(convertType(account.treeTryMonstersList), collectedMonsters_), collectedMonsters_);
        if (screen is { building: { isOwnBuilt: true, ownKind: var built } })
        {
            selectedItem = listItems.Find(item => item.mID == built);
        }
    }

    protected override void OnEnabled()
    {
        (itemClickedTag, needsNoHint, canClose, timeToClose) = (false, false, false, ReplaySeconds);
        if (screen?.building.isOwnBuilt == true)
        {
            listItems.ForEach(item => item.goLock.Active = item != selectedItem);
            if (selectedItem != null)
            {
                selectedItem.goHover.Active = false;
                selectedItem.gotPressEvent = 0;
            }
        }
    }

    protected override void OnUpdate()
    {
        if (guideAni.Active)
        {
            guideAni.Position = guided.spl.Object.Position;
        }

        if (screen is { } battle && shownGold != battle.purse.shownGold)
        {
            shownGold = battle.purse.shownGold;
            listItems.ForEach(item => item.txt.Colour = battle.cards.ColourOf(item.num));
        }

        var seconds = screen?.battleSeconds ?? 0;
        // Once the rest is 0 or less the first test fails, so close() runs once per opening.
        // Without a battle the step is 0 and both clocks stand still.
        if (isReplay && timeToClose > 0 && (timeToClose -= seconds) <= 0)
        {
            close();
        }

        if (timeToSelReplayMonster > 0 && (timeToSelReplayMonster -= seconds) <= 0 && strReplaySelectedMonsterName.Length > 0)
        {
            My_LogicReplaySelItem(strReplaySelectedMonsterName);
        }
    }

    private void My_LogicReplaySelItem(string monsterName)
    {
        // OnItmSelected refuses in a replay, so the choice is made here. FindLast prefers the
        // owned item when a name is also lent, because OnLogicInitList adds the lent ones first.
        if (listItems.FindLast(item => item.spl.Picture == monsterName) is not { } chosen || screen is not { } battle)
        {
            return;
        }

        if (selectedItem != null)
        {
            selectedItem.goHover.Active = false;
        }

        selectedItem = chosen;
        chosen.goHover.Active = true;
        applyChoice(battle, chosen);
    }

    private void close()
    {
        canClose = false;
        effect.ShowEffectOut();
    }

    private UI_ItemBtlSelMonster? add(string name)
    {
        if (UIAction.Instance.getMonsterBasic(name) is not { } kind)
        {
            return null;
        }

        var item = UI_PrefabMgr.getPrefab(WND.ITEM_BTL_SEL_MONSTER).Copy(parent: gd.Object).Need<UI_ItemBtlSelMonster>();
        item.host = this;
        (item.num, item.mID) = (kind.gold, kind.mID);
        item.txt.Text = $"{item.num}";
        // The picture's name doubles as the fighter's name: the guide and the replay find the item
        // by it, and the card is given it.
        item.spl.Picture = kind.name;
        listItems.Add(item);
        return item;
    }

    /// <summary>The player's own card builds it from now on.</summary>
    private static void applyChoice(UI_Controler_BattleField battle, UI_ItemBtlSelMonster chosen)
    {
        battle.cards.SetOwn(chosen.spl.Picture, chosen.num);
        // OnCreated finds the item again by this kind when the sheet is made after the card was
        // built.
        battle.building.ownKind = chosen.mID;
    }

    private IEnumerator closeGuideLater()
    {
        yield return Wait.Seconds(GuideSeconds);
        CloseGuideAni();
    }
}
