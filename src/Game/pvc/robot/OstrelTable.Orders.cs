/*
 * Carries the computer player's orders out through UIAction, ServerHelper and the summoner's
 * spawner. An order first looks its player up, then acts, and then reports by its return value:
 * building and upgrading a fighter give the new monster's ID or 0, while creeps, technology,
 * fellers and food give -1 on failure. New fighters from the first two are also announced by a
 * message that carries the monster and its place.
 */
namespace Ostrel.Game;

/// <summary>Orders take the same roads as a human player's.</summary>
public partial class OstrelTable
{
    /// <summary>
    /// Without a table or a seat for the player this gives 0 quietly; a refused creation gives 0
    /// too, but is logged as a failed assertion.
    /// </summary>
    public int buildMonster(long playerID, string monsterName, int posX, int posZ)
    {
        var player = known(table)?.getPlayer(playerID);
        if (player == null)
        {
            return 0;
        }

        var monster = UIAction.Instance.createMonster(playerID, monsterName, posX, posZ);
        if (monster == null)
        {
            Logger.Assert(false, "Create monster failed:" + monsterName);
            return 0;
        }

        askForView(player, monster, new AstarDef.V2(posX, posZ));
        return monster.monsterID;
    }

    public int upgradeMonster(long playerID, string toMonsterName, int fromMonsterID, string fromMonsterName)
    {
        var player = seated(playerID);
        // One null stands for both a missing player and a missing monster, so past the next test
        // the player is there as well.
        var old = player == null ? null : UIAction.Instance.getMonster(fromMonsterID);
        if (old == null)
        {
            Logger.Assert(false, "monster == null from:" + fromMonsterID + "_" + fromMonsterName);
            return 0;
        }

        // The logic's place, not the view's: a battle comes out the same with a window and without.
        var place = old.logicPosV2;
        // A hero is raised by a call of his own that takes no target name: toMonsterName counts
        // for ordinary fighters alone.
        var monster = old is Hero ? UIAction.Instance.upgradeHero(old) : UIAction.Instance.upgradeMonster(playerID, fromMonsterID, toMonsterName);
        if (monster == null)
        {
            Logger.Assert(false, "Create monster failed:" + old);
            return 0;
        }

        askForView(player, monster, place);

        // The computer thinks on the logic's thread too, and the scene belongs to the main one.
        player.postMsg(MsgDir.Logic2UI, MsgID.UIDestroyMonster, MsgLevel.CannotDiscard, false, old, table.roundInfo.step_);
        return monster.monsterID;
    }

    /// <summary>
    /// Gives -1 in the tutorial, without a seat, without a spawner and when nothing was summoned;
    /// the missing spawner alone is logged.
    /// </summary>
    public int createWoodMonster(long playerID, string monsterName)
    {
        if (isTutorial() || seated(playerID) == null)
        {
            return -1;
        }

        var spawner = viewOf(playerID)?.Logic?.summonerSpawnerLogic;
        if (spawner == null)
        {
            Logger.Assert(false, "pc == null");
            return -1;
        }

        return spawner.summoning(playerID, monsterName, null, 0)?.monsterID ?? -1;
    }

    public void upgradeKing(long playerID, int upgradeType)
    {
        if (!isTutorial() && seated(playerID) is { } player)
        {
            ServerHelper.requestUpgrade(player, (KingMananger.UPKingType)upgradeType);
        }
    }

    public void changeCanBuildMonsters(long playerID)
    {
        var player = seated(playerID);
        if (player == null)
        {
            return;
        }

        if (!App._pvc)
        {
            UIAction.Instance.prophesy(player.curProphesyIndex, 0);
            return;
        }

        // The index goes up before the names are drawn, as the player is handed to that call with
        // the new index. The screen is told just for this device's own player.
        player.curProphesyIndex++;
        player.buildMonsterNames = ServerHelper.Instance.getBuildMonsterNames(player, 0, 5);
        if (playerID == PlayerManager.myPlayer.playerID)
        {
            battle.postMsg(MsgDir.Logic2UI, MsgID.ProphesyResult, MsgLevel.CannotDiscard, true, player.buildMonsterNames, 0);
        }
    }

    /// <summary>
    /// The level is read after the upgrade: from 2, a success gives 3, and a refusal -1.
    /// </summary>
    public int upgradeTech(long playerID)
    {
        var player = seated(playerID);
        return player != null && UIAction.Instance.upgradeTech(player) ? player.techs : -1;
    }

    public int buildFeller(long playerID) => viewOf(playerID)?.buildLumberjack() == true ? getCurrentFeller(playerID) : -1;

    /// <summary>
    /// A success gives the room left under the new limit: with a limit of 40 and 34 foods in use,
    /// that is 6.
    /// </summary>
    public int upgradeFood(long playerID)
    {
        var player = seated(playerID);
        return player != null && UIAction.Instance.upgradeFood(player) ? player.maxFoods - player.foods : -1;
    }

    /// <summary>Heals a king near its end, when the guided first battle asks for it.</summary>
    public void healKingIfNeed()
    {
        if (!TuMain.needHealKing)
        {
            return;
        }

        foreach (var side in new[] { KingBattle.KingPos.East, KingBattle.KingPos.West })
        {
            var king = KingBattle.Instance.getKingMonster(side);
            // Both limits must hold: a king of 8000 is healed below 800, one of 20000 below 1000
            // rather than 2000. The pattern fails on null, so a side without a king or a fighting
            // figure is passed over.
            if (king?.imFighting is { isDead: false } && king.residualHP < king.hp / 10 && king.residualHP < 1000)
            {
                KingBattle.Instance.doPvcTreatment(king, 1);
            }
        }
    }

    public bool sell(long playerID, int monsterID) => UIAction.Instance.destoryMonster(playerID, monsterID);

    private static void askForView(Player player, Monster monster, AstarDef.V2 place) =>
        player.postMsg(MsgDir.UI2Logic, MsgID.GeneratePlayerMonster, MsgLevel.CannotDiscard, false, monster, place);
}
