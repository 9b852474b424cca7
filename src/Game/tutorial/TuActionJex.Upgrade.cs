/*
 * Leads the player through the upgrade of a fighter, from the mark on him to the button on his
 * menu and on to the finished upgrade. upgradeMonster picks the fighter and registers the menu
 * handlers; monsterOpMenuOpened then waits for upgradeFinished, which either follows the new
 * fighter to his next upgrade or ends the lesson. monsterToUpgrade_ and upgradeToName_ carry the
 * target between these calls and are set and cleared together.
 */
namespace Ostrel.Game;

// Fighters become stronger, if there is gold at once by two steps.
public sealed partial class TuActionJex
{
    /// <summary>Of a line of upgrades, the kinds that the guide leads to.</summary>
    private static readonly (string line, string best)[] bestOfLine =
        [("kulou", "1_kuloushengong"), ("dilei", "1_zhongjidilei"), ("jiaoying", "1_jingyingjiaoyingqishi")];

    /// <summary>None while no upgrade is shown.</summary>
    private Monster? monsterToUpgrade_;
    /// <summary>
    /// The upgrade that the fighter's menu is to offer; empty while no upgrade is shown.
    /// </summary>
    private string upgradeToName_ = "";

    public void upgradeMonster()
    {
        var para = paraOf(upgradeMonster);
        // A lesson that doesn't block the screen leaves a running one alone; one that blocks takes
        // its place.
        if (monsterToUpgrade_ != null && !para.blockUI)
        {
            return;
        }

        // Must come before the search, because it clears both fields that are filled next.
        closeMonsterUpgradeEffect();
        monsterToUpgrade_ = UIAction.Instance.getPlayerMonsters(true, false).Find(fighter => fighter.basicName == para.monsterName);
        upgradeToName_ = para.newMonsterName;
        if (monsterToUpgrade_ == null)
        {
            return;
        }

        Logger.Log($"Tutorial upgradeMonster:{monsterToUpgrade_.name} frame:{Frame.Number}");
        hook.preMonsterOpMenuOpen += preMonsterOpMenuOpen;
        hook.monsterOpMenuOpened += monsterOpMenuOpened;
        comm.regStepFiniCallback(closeMonsterUpgradeEffect);
        lookAtMonster(monsterToUpgrade_, monsterToUpgrade_.basicName, para.blockUI, true, 0);
        if (para.blockUI)
        {
            // The 2 is given again to unblockUI in upgradeFinished, and the two have to agree.
            comm.blockUI(BlockForWhat.UpgradeMonster, para.monsterName, monsterToUpgrade_, 2);
        }

        effect.upgradeEffect(monsterToUpgrade_, !para.blockUI);
        // No sound for an empty list or a first entry of 0.
        if (para.audioID is [not 0, ..])
        {
            effect.playSound(para.audioID[0]);
        }
    }

    public ItemsOnOpMenu preMonsterOpMenuOpen(Monster mst) =>
        isTaught(mst) ? new ItemsOnOpMenu(upgradeToName_, false, false, false) : TuHook.opMenuOpenWithoutDelete(mst);

    public void monsterOpMenuOpened(Monster mst)
    {
        if (!isTaught(mst))
        {
            Logger.Log("Tutorial upgradeFinished !valid");
            return;
        }

        Logger.Log("Tutorial monsterOpMenuOpened");
        var para = paraOf(upgradeMonster);
        effect.closeUpgradeEffect(monsterToUpgrade_);
        // The player may have opened another fighter of the same kind. upgradeFinished compares
        // IDs, so the target has to be the one he really chose.
        monsterToUpgrade_ = mst;
        effect.clickEffect(para.txtID[1], false, ButtonType.UpgradeOnMenu, para.newMonsterName);
        if (para.audioID.Length > 1)
        {
            effect.playSound(para.audioID[1]);
        }

        // The menu can be opened several times before the upgrade. Removing first keeps the
        // handler registered once.
        hook.upgradeFinished -= upgradeFinished;
        hook.upgradeFinished += upgradeFinished;
    }

    /// <param name="monsterID">What he was before.</param>
    /// <param name="showUpgrade">His menu is open again, because he can be upgraded further.</param>
    public void upgradeFinished(int monsterID, Monster newMonster, bool showUpgrade)
    {
        // Accepts the target's old ID, or a new fighter whom continuousUpgrade accepts as
        // following from the target; other upgrades leave the lesson waiting.
        if (monsterToUpgrade_ == null || (monsterToUpgrade_.monsterID != monsterID && !comm.continuousUpgrade(newMonster, monsterToUpgrade_)))
        {
            return;
        }

        Logger.Log($"Tutorial upgradeFinished newMonster:{newMonster.name} frame:{Frame.Number} showUpgrade:{showUpgrade}");
        var para = paraOf(upgradeMonster);
        if (showUpgrade)
        {
            monsterToUpgrade_ = newMonster;
            // The first line whose name is contained decides: a name with "kulou" leads to
            // "1_kuloushengong". Without a match Find gives a default pair, whose best is null,
            // and the fighter's own name is taken.
            upgradeToName_ = Array.Find(bestOfLine, line => newMonster.basicName.Contains(line.line)).best ?? newMonster.basicName;
            lookAtMonster(newMonster, upgradeToName_, para.blockUI, true, 0);
            return;
        }

        if (para.blockUI)
        {
            comm.unblockUI(2);
        }

        comm.closeViewFollow();
        comm.tell(para, 2);
        (monsterToUpgrade_, upgradeToName_) = (null, "");
        // Removed only here, at the end of the chain; while a further upgrade is offered the
        // handlers are still needed.
        hook.upgradeFinished -= upgradeFinished;
        hook.monsterOpMenuOpened -= monsterOpMenuOpened;
        hook.preMonsterOpMenuOpen -= preMonsterOpMenuOpen;
    }

    /// <summary>
    /// Does nothing without a target, so it may run as the step's end after upgradeFinished has
    /// already cleared everything.
    /// </summary>
    public void closeMonsterUpgradeEffect()
    {
        if (monsterToUpgrade_ == null)
        {
            return;
        }

        effect.closeUpgradeEffect(monsterToUpgrade_);
        // A handler here means that a menu was opened, and with it the mark on the upgrade button
        // was set.
        if (hook.upgradeFinished != null)
        {
            effect.closeEffect(ButtonType.UpgradeOnMenu, monsterToUpgrade_.basicName);
        }

        (monsterToUpgrade_, upgradeToName_) = (null, "");
    }

    /// <summary>Another one of his kind will do. Who is further in the same line has no such upgrade, and would lead nowhere.</summary>
    private bool isTaught(Monster mst) => mst.basicName == monsterToUpgrade_?.basicName;
}
