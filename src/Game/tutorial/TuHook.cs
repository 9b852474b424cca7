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
    public Action update, woodWndOpened, kingHealed, playerInfoOpened, playerInfoClosed, monsterInfoOpened, monsterInfoClosed,
        prophesied, monsterSlotOpened, buildStart, buildFini;
    public Action<Monster> buildFinished, monsterOpMenuOpened, monsterOpMenuClosed, moveStateStart, moveStateEnd;
    public Action<int, Monster, bool> upgradeFinished;
    public Action<string> woodMonsterSelected, woodMonsterSent, monsterSelectedInSlot, monsterSlotClosed;
    public Action<ViewType> viewSwitched;
    public Action<UpKingType> kingUpgraded;
    public Action<TechType> techUpgraded;

    public Func<bool> preWoodWndOpen, preWoodWndClose, preViewpointChange, preViewZoom, preKingHeal, prePlayerInfoOpen, prePlayerInfoClose,
        preProphesy, preMonsterSlotOpen;
    public Func<string, bool> preDragToBuild, preUIActionBuild, preMonsterSlotClose;
    public Func<Monster, bool> preMonsterSelect, preMonsterOpMenuClose, preMoveStateStart;
    public Func<Monster, ItemsOnOpMenu> preMonsterOpMenuOpen;
    public Func<ViewType, bool> preViewSwitch;
    public Func<KingButtons> preShowKingOpMenu;
    public Func<UpKingType, bool> preUpgradeKing;
    public Func<TechType, bool> preUpgradeTech;

    /// <summary>Gives the build seconds of a round; 0 leaves the round's own.</summary>
    public Func<int, int> preRoundBuildSecond;
}
