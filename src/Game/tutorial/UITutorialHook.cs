/*
 * Passes each operation of the battle screen to the handler that a guide has attached for it, if
 * there is one. The methods that begin with "pre" ask before something happens and hand back the
 * answer; the others tell and return nothing. Without a handler every yes-or-no question is
 * answered with true, so a battle without a guide is not held up. Nothing is stopped here: the
 * caller must ask first, and heed the answer itself. The calls run at once, so a handler has
 * finished before the caller goes on, and what it throws reaches the caller.
 */
namespace Ostrel.Game;

/// <summary>The battle screen's side of the hook: one operation asks or tells each.</summary>
public sealed class UITutorialHook : TuHook
{
    /// <summary>
    /// With no handler the call yields null, which becomes true; a handler's false stays false. If
    /// several are attached, all run and the last one's answer is returned, as with any delegate
    /// that has a result. The same holds for the other yes-or-no questions below.
    /// </summary>
    public bool preDragToBuildAction(string mstName) => preDragToBuild?.Invoke(mstName) ?? true;

    public bool preUIActionBuildAction(string mstName) => preUIActionBuild?.Invoke(mstName) ?? true;

    /// <summary>
    /// The fighter may be null here, so a handler must check before it reads him.
    /// </summary>
    public bool preMonsterSelectAction(Monster? mst) => preMonsterSelect_?.Invoke(mst) ?? true;

    public bool preMonsterOpMenuCloseAction(Monster mst) => preMonsterOpMenuClose?.Invoke(mst) ?? true;

    [NoCaller("a guide may forbid it, but no screen asks")]
    public bool preMonsterInfoOpenAction(Monster monster) => preMonsterInfoOpen?.Invoke(monster) ?? true;

    [NoCaller("a guide may forbid it, but no screen asks")]
    public bool preHeroWndOpenAction() => preHeroWndOpen?.Invoke() ?? true;

    public bool preMoveStateStartAction(Monster mst) => preMoveStateStart?.Invoke(mst) ?? true;

    public bool preMonsterSlotOpenAction() => preMonsterSlotOpen?.Invoke() ?? true;

    public bool preMonsterSlotCloseAction(string? mstName) => preMonsterSlotClose?.Invoke(mstName) ?? true;

    public bool preWoodWndOpenAction() => preWoodWndOpen?.Invoke() ?? true;

    public bool preWoodWndCloseAction() => preWoodWndClose?.Invoke() ?? true;

    public bool preViewSwitchAction(ViewType viewType) => preViewSwitch?.Invoke(viewType) ?? true;

    public bool preViewZoomAction() => preViewZoom?.Invoke() ?? true;

    public bool preViewpointChangeAction() => preViewpointChange?.Invoke() ?? true;

    public bool preKingHealAction() => preKingHeal?.Invoke() ?? true;

    public bool preUpgradeKingAction(UpKingType type) => preUpgradeKing?.Invoke(type) ?? true;

    public bool preUpgradeTechAction(TechType type) => preUpgradeTech?.Invoke(type) ?? true;

    public bool preProphesyAction() => preProphesy?.Invoke() ?? true;

    public bool prePlayerInfoOpenAction() => prePlayerInfoOpen?.Invoke() ?? true;

    public bool prePlayerInfoCloseAction() => prePlayerInfoClose?.Invoke() ?? true;

    /// <summary>
    /// Answers with what the menu may offer rather than with yes or no. Without a handler that is
    /// AllUpgrade with all three switches on.
    /// </summary>
    public ItemsOnOpMenu preMonsterOpMenuOpenAction(Monster mst) =>
        preMonsterOpMenuOpen_?.Invoke(mst) ?? new ItemsOnOpMenu(ItemsOnOpMenu.AllUpgrade, true, true, true);

    /// <returns>None where nothing is restricted.</returns>
    public KingButtons? preShowKingOpMenuAction() => preShowKingOpMenu_?.Invoke();

    /// <summary>
    /// 0 stands for no handler, but a handler may return 0 as well, so the caller can't tell the
    /// two apart.
    /// </summary>
    [NoCaller("tells tests how long the guide lets one build")]
    public int preRoundBuildSecondAction(int round) => preRoundBuildSecond?.Invoke(round) ?? 0;

    public void updateAction() => update?.Invoke();

    public void buildStartAction() => buildStart?.Invoke();

    public void buildFinishedAction(Monster? mst) => buildFinished?.Invoke(mst);

    public void buildFiniAction() => buildFini?.Invoke();

    public void monsterOpMenuOpenedAction(Monster mst) => monsterOpMenuOpened?.Invoke(mst);

    public void monsterOpMenuClosedAction(Monster mst) => monsterOpMenuClosed?.Invoke(mst);

    public void moveStateStartAction(Monster mst) => moveStateStart?.Invoke(mst);

    public void moveStateEndAction(Monster? mst) => moveStateEnd?.Invoke(mst);

    /// <summary>
    /// The fighter from before the upgrade comes only as a number, the new one as an object.
    /// </summary>
    public void upgradeFinishedAction(int srcMstId, Monster newMst, bool showUpgrade) => upgradeFinished?.Invoke(srcMstId, newMst, showUpgrade);

    public void viewSwitchedAction(ViewType viewType) => viewSwitched?.Invoke(viewType);

    public void kingHealedAction() => kingHealed?.Invoke();

    public void kingUpgradedAction(UpKingType type) => kingUpgraded?.Invoke(type);

    public void techUpgradedAction(TechType type) => techUpgraded?.Invoke(type);

    public void prophesiedAction() => prophesied?.Invoke();

    public void monsterInfoOpenedAction() => monsterInfoOpened?.Invoke();

    public void monsterInfoClosedAction() => monsterInfoClosed?.Invoke();

    public void playerInfoOpenedAction() => playerInfoOpened?.Invoke();

    public void playerInfoClosedAction() => playerInfoClosed?.Invoke();

    public void monsterSlotOpenedAction() => monsterSlotOpened?.Invoke();

    public void monsterSelectedInSlotAction(string mstName) => monsterSelectedInSlot?.Invoke(mstName);

    /// <summary>
    /// The name may be null, as in the question before closing, so a handler can't count on a
    /// chosen fighter.
    /// </summary>
    public void monsterSlotClosedAction(string? mstName) => monsterSlotClosed?.Invoke(mstName);

    public void woodWndOpenedAction() => woodWndOpened?.Invoke();

    public void woodMonsterSelectedAction(string mstName) => woodMonsterSelected?.Invoke(mstName);

    public void woodMonsterSentAction(string mstName) => woodMonsterSent?.Invoke(mstName);
}
