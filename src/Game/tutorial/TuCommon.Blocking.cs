namespace Ostrel.Game;

// Time stands still until the player has done the one thing that a step waits for.
public sealed partial class TuCommon
{
    private BlockForWhat reason_;

    /// <summary>What is to be built, upgraded or moved.</summary>
    private string? monsterName_;
    private Monster? monster_;

    /// <summary>Whom the camera went with when time stopped, and goes on with afterwards.</summary>
    private Monster? followed_;

    /// <param name="caller">Tells in the log who asked.</param>
    public void blockUI(BlockForWhat reason, string? monsterName, Monster? monster, int caller)
    {
        followed_ = View.PlayerManager.Instance.CurrentPlayer?.followed;
        TuMain.effect.closeSelectAndMoveState();
        if (reason != BlockForWhat.MoveMonster)
        {
            TuMain.jex.giveUpMove();
        }

        if (reason is not (BlockForWhat.UpgradeKing or BlockForWhat.HealKing))
        {
            // What is to be pressed lies in the other view, and soon the player can't go there himself.
            TuMain.effect.switchView(false);
        }

        TuMain.effect.enableBuildBar(OpenOrClose.Close, reason == BlockForWhat.BuildMonster ? monsterName : null);
        (reason_, monsterName_, monster_) = (reason, monsterName, monster);
        if (isBuildStep)
        {
            App.countPaused = true;
        }
        else
        {
            App._pvcPaused = true;
        }

        hook_.preMonsterSelect += preMonsterSelect;
        hook_.preDragToBuild += preDragToBuild;
        hook_.preUIActionBuild += preUIActionBuild;
        hook_.preHeroWndOpen += preHeroWndOpen;
        hook_.preWoodWndOpen += preWoodWndOpen;
        hook_.preViewSwitch += preViewSwitch;
        hook_.preUpgradeKing += preUpgradeKing;
        hook_.preUpgradeTech += preUpgradeTech;
        hook_.prePlayerInfoOpen += prePlayerInfoOpen;
        hook_.preMoveStateStart += preMoveStateStart;
        hook_.preMonsterSlotOpen += preMonsterSlotOpen;
        hook_.preMonsterInfoOpen += preMonsterInfoOpen;
        Logger.Log($"blockUI caller:{caller}");
    }

    public void unblockUI(int caller)
    {
        App._pvcPaused = App.countPaused = false;
        followInfo_.unblock();
        hook_.clearHook(false);
        if (isBuildStep && isLastAssault)
        {
            // Whatever he was asked for: what gold is left is his own.
            TuMain.effect.enableBuildBar(OpenOrClose.Open, null);
        }

        if (isBattleStep)
        {
            View.PlayerManager.Instance.CurrentPlayer?.saveCameraFollowMonster(followed_);
        }

        followed_ = null;
        Logger.Log($"unblockUI caller:{caller}");
    }

    public bool preDragToBuild(string mstName) => reason_ == BlockForWhat.BuildMonster && mstName == monsterName_;

    public bool preUIActionBuild(string mstName) => preDragToBuild(mstName);

    /// <summary>
    /// Another one of his kind will do. Who is further in the same line would lead nowhere, and once selected he would take every tap;
    /// he is let through only when it is the one that was meant who has gone so far.
    /// </summary>
    public bool preMonsterSelect(Monster? mst) => reason_ is BlockForWhat.UpgradeMonster or BlockForWhat.MoveMonster
        && mst != null && (mst.basicName == monster_?.basicName || (monster_ is not { isDead: false, destroyed: false } && continuousUpgrade(mst, monster_)));

    /// <summary>Who stands beside the fighter that is to be tapped doesn't take the tap from him.</summary>
    public bool asksForAnother(Monster fighter) =>
        (App.countPaused || App._pvcPaused) && reason_ is BlockForWhat.UpgradeMonster or BlockForWhat.MoveMonster && !preMonsterSelect(fighter);

    public bool preMoveStateStart(Monster mst) => reason_ == BlockForWhat.MoveMonster;

    public bool preUpgradeTech(TechType type) => type switch
    {
        TechType.Lumberman => reason_ == BlockForWhat.BuildLumberman,
        TechType.Lumbering => reason_ == BlockForWhat.UpgradeLumbering,
        TechType.Food => reason_ == BlockForWhat.UpgradeFood,
        _ => false,
    };

    public bool preUpgradeKing(UpKingType type) => reason_ == BlockForWhat.UpgradeKing;

    /// <summary>To what is asked for, and not away from it: there would be no way back.</summary>
    public bool preViewSwitch(ViewType viewType) => viewType == ViewType.King && reason_ is BlockForWhat.UpgradeKing or BlockForWhat.HealKing;

    public bool prePlayerInfoOpen() => reason_ == BlockForWhat.PlayerInfo;

    public bool preMonsterSlotOpen() => reason_ == BlockForWhat.OpenMonsterSlot;

    public bool preWoodWndOpen() => reason_ == BlockForWhat.SummonWood;

    public bool preHeroWndOpen() => false;

    public bool preMonsterInfoOpen(Monster monster) => false;

    /// <summary>Both are of one line of upgrades, so one may have become the other.</summary>
    public bool continuousUpgrade(Monster? m1, Monster? m2)
    {
        return m1 != null && m2 != null && ((m1.isHero && m2.isHero) || both("kulou") || both("dilei") || both("jiaoying"));

        bool both(string line) => m1.basicName.Contains(line) && m2.basicName.Contains(line);
    }
}
