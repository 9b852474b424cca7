namespace Ostrel.Game;

public enum ViewType
{
    King = 0,
    Build = 1,
}

public enum UpKingType
{
    Health = 0,
    Attack = 1,
    Regeneration = 2,
}

public enum TechType
{
    Lumberman = 0,
    Lumbering = 1,
    Food = 2,
}

/// <summary>
/// Where the guided battle meets the battle screen. The screen asks before it does what the player wants, names that begin with
/// "pre", and tells what was done. Of several that are asked the last one's answer counts; without a guide all is allowed.
/// </summary>
public class TuHook
{
    private const int KingUpgradeLumber = 100;
    private const int SelectInBattleNote = 84;

    public Action? update, woodWndOpened, kingHealed, playerInfoOpened, playerInfoClosed, monsterInfoOpened, monsterInfoClosed,
        prophesied, monsterSlotOpened, buildStart, buildFini;
    public Action<Monster>? monsterOpMenuOpened, monsterOpMenuClosed, moveStateStart;

    /// <summary>Hear none when nothing was built, or when a move is given up.</summary>
    public Action<Monster?>? buildFinished, moveStateEnd;
    public Action<int, Monster, bool>? upgradeFinished;
    public Action<string>? woodMonsterSelected, woodMonsterSent, monsterSelectedInSlot;

    /// <summary>With the chosen fighter, if there is one.</summary>
    public Action<string?>? monsterSlotClosed;
    public Action<ViewType>? viewSwitched;
    public Action<UpKingType>? kingUpgraded;
    public Action<TechType>? techUpgraded;

    public Func<bool>? preHeroWndOpen, preWoodWndOpen, preWoodWndClose, preViewpointChange, preViewZoom, preKingHeal, prePlayerInfoOpen,
        prePlayerInfoClose, preProphesy, preMonsterSlotOpen, preHeroSelectOrKingButtonShow;
    public Func<string, bool>? preDragToBuild, preUIActionBuild;
    public Func<string?, bool>? preMonsterSlotClose;
    public Func<Monster, bool>? preMonsterOpMenuClose, preMonsterInfoOpen, preMoveStateStart;
    public Func<ViewType, bool>? preViewSwitch;
    public Func<UpKingType, bool>? preUpgradeKing;
    public Func<TechType, bool>? preUpgradeTech;

    /// <summary>Gives the build seconds of a round; 0 leaves the round's own.</summary>
    public Func<int, int>? preRoundBuildSecond;

    protected Func<Monster?, bool>? preMonsterSelect_;
    protected Func<Monster, ItemsOnOpMenu>? preMonsterOpMenuOpen_;
    protected Func<KingButtons>? preShowKingOpMenu_;

    // Only one can answer these three. Whoever leaves makes room for the rule that holds between two steps of the guide.
    public event Func<Monster?, bool> preMonsterSelect
    {
        add => preMonsterSelect_ = value;
        remove => removePreMonsterSelect();
    }

    public event Func<Monster, ItemsOnOpMenu> preMonsterOpMenuOpen
    {
        add => preMonsterOpMenuOpen_ = value;
        remove => preMonsterOpMenuOpen_ = opMenuOpenWithoutDelete;
    }

    public event Func<KingButtons> preShowKingOpMenu
    {
        add => preShowKingOpMenu_ = value;
        remove => preShowKingOpMenu_ = opKingMenuOpen;
    }

    public void removePreMonsterSelect() => preMonsterSelect_ = monsterSelectNoteInBattle;

    /// <summary>Ends whatever a step of the guide has asked for. Between steps its general rules hold; after the guide none does.</summary>
    public void clearHook(bool endTutorial)
    {
        if (endTutorial)
        {
            update = buildStart = buildFini = null;
            preRoundBuildSecond = null;
            preHeroSelectOrKingButtonShow = null;
            (preMonsterSelect_, preMonsterOpMenuOpen_, preShowKingOpMenu_) = (null, null, null);
        }
        else
        {
            preHeroSelectOrKingButtonShow = hideHeroSelectOrKingButton;
            (preMonsterSelect_, preMonsterOpMenuOpen_, preShowKingOpMenu_) = (monsterSelectNoteInBattle, opMenuOpenWithoutDelete, opKingMenuOpen);
        }

        preHeroWndOpen = preWoodWndOpen = preWoodWndClose = preViewpointChange = preViewZoom = preKingHeal = prePlayerInfoOpen = prePlayerInfoClose = preMonsterSlotOpen = null;
        preDragToBuild = preUIActionBuild = null;
        preMonsterSlotClose = null;
        preMonsterOpMenuClose = preMonsterInfoOpen = preMoveStateStart = null;
        (preViewSwitch, preUpgradeKing, preUpgradeTech) = (null, null, null);
        woodWndOpened = kingHealed = playerInfoOpened = playerInfoClosed = monsterInfoOpened = monsterInfoClosed = monsterSlotOpened = null;
        monsterOpMenuOpened = monsterOpMenuClosed = moveStateStart = null;
        buildFinished = moveStateEnd = null;
        woodMonsterSelected = woodMonsterSent = monsterSelectedInSlot = null;
        monsterSlotClosed = null;
        (upgradeFinished, viewSwitched, kingUpgraded, techUpgraded) = (null, null, null, null);
    }

    /// <summary>In a fight a fighter can only be looked at, and the guide says so.</summary>
    public static bool monsterSelectNoteInBattle(Monster? m)
    {
        if (!TuMain.isRunning || !TuMain.comm.isBattleStep)
        {
            return TuMain.isRunning && TuMain.comm.isBuildStep;
        }

        if (m is { isPlayerMonster: true })
        {
            var effect = TuMain.effect;
            if (!effect.isSoundPlaying())
            {
                effect.playSound(SelectInBattleNote);
            }

            effect.showNote(SelectInBattleNote, true, true);
        }

        return true;
    }

    public static ItemsOnOpMenu opMenuOpenWithoutDelete(Monster m) => new(ItemsOnOpMenu.NoUpgrade, false, true, true);

    public KingButtons opKingMenuOpen()
    {
        var canPay = PlayerManager.myPlayer?.lumbers >= KingUpgradeLumber;
        return new KingButtons(canPay, canPay, canPay, KingBattle.Instance.canTreat(KingBattle.KingPos.West));
    }

    public bool hideHeroSelectOrKingButton() => false;
}
