/*
 * Carries out what the computer players order, by passing each order to the battle logic that also
 * holds the rules for it. An order first finds its player, mostly through seated, and gives up
 * with a failure value when there is none. Fighters are built, upgraded and sold through
 * BattleOrders, while lumberjacks and wood monsters come from the spawners of the player's seat.
 * The failure value is 0 for building and upgrading fighters and -1 for the other orders that
 * return a number.
 */
namespace Ostrel;

/// <summary>Orders take the same roads as a human player's.</summary>
public partial class OstrelTable
{
    /// <summary>
    /// The number returned is that of the new fighter, by way of idOf, or 0 when the table or
    /// player is missing.
    /// </summary>
    public int buildMonster(long playerID, string monsterName, int posX, int posZ)
    {
        var player = known(table)?.getPlayer(playerID);
        if (player == null)
        {
            return 0;
        }

        // At a server each has the first hero, and no other for sure.
        if (!BattleMode.pvc && getMonsterBasic(0, monsterName)?.type == MonsterBasic.HeroType)
        {
            monsterName = FirstHero;
        }

        return idOf(BattleOrders.build(player, monsterName, new AstarDef.V2(posX, posZ)), monsterName);
    }

    public int upgradeMonster(long playerID, string toMonsterName, int fromMonsterID, string fromMonsterName)
    {
        var player = seated(playerID);
        return player == null ? 0 : idOf(BattleOrders.upgrade(player, UIAction.Instance.getMonster(fromMonsterID), toMonsterName), fromMonsterID + "_" + fromMonsterName);
    }

    public int createWoodMonster(long playerID, string monsterName)
    {
        if (isTutorial() || seated(playerID) == null)
        {
            return -1;
        }

        // The plans are ahead of what people may send, and a server refuses that.
        if (!BattleMode.pvc && !gameData.scriptData.isOffered(monsterName, ComputeContext.battleManager.runningTable.roundInfo.curround_))
        {
            return -1;
        }

        // The spawner hangs on the seat's controller and not on the player, so a seated player may
        // still have none.
        var spawner = seatOf(playerID)?.summonerSpawnerLogic;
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

        // Outside pvc the whole redraw is left to prophesy. In pvc the index is raised here before
        // new names are drawn, and the message goes out only for the local player, whose screen
        // shows them.
        if (!BattleMode.pvc)
        {
            UIAction.Instance.prophesy(player.curProphesyIndex, 0);
            return;
        }

        player.curProphesyIndex++;
        player.buildMonsterNames = ServerHelper.Instance.getBuildMonsterNames(player, 0, 5);
        if (playerID == PlayerManager.myPlayer.playerID)
        {
            battle.postMsg(MsgDir.Logic2UI, MsgID.ProphesyResult, MsgLevel.CannotDiscard, true, player.buildMonsterNames, 0);
        }
    }

    public int upgradeTech(long playerID)
    {
        var player = seated(playerID);
        // The level is read after the upgrade, so a caller gets the new one, or -1 when nothing
        // was raised.
        return player != null && UIAction.Instance.upgradeTech(player) ? player.techs : -1;
    }

    /// <summary>
    /// The answer is the player's number of lumberjacks after the spawn, not the new one's ID. A
    /// missing seat, a missing spawner and a refused spawn all give -1.
    /// </summary>
    public int buildFeller(long playerID) => seatOf(playerID)?.fellerSpawnerLogic?.spawn(playerID, null) != null ? getCurrentFeller(playerID) : -1;

    public int upgradeFood(long playerID)
    {
        var player = seated(playerID);
        return player != null && UIAction.Instance.upgradeFood(player) ? player.maxFoods - player.foods : -1;
    }

    /// <summary>Heals a king near its end, when the guided first battle asks for it.</summary>
    public void healKingIfNeed()
    {
        // Only a view that forbids healing stops this. Without any view the pattern doesn't match,
        // and the kings are still looked at.
        if (IBattleView.Current is { mayHealKings: false })
        {
            return;
        }

        foreach (var side in (ReadOnlySpan<KingBattle.KingPos>)[KingBattle.KingPos.East, KingBattle.KingPos.West])
        {
            var king = KingBattle.Instance.getKingMonster(side);
            // Both limits must hold: a king of 20000 health is treated below 1000, not below 2000,
            // and one of 5000 below 500. A king who isn't fighting or is dead is left alone.
            if (king?.imFighting is { isDead: false } && king.residualHP < king.hp / 10 && king.residualHP < 1000)
            {
                KingBattle.Instance.doPvcTreatment(king, 1);
            }
        }
    }

    public bool sell(long playerID, int monsterID) =>
        seated(playerID) is { } player && BattleOrders.sell(player, UIAction.Instance.getMonster(monsterID)).isDone;

    /// <summary>
    /// Shared end of building and upgrading. A refusal is reported through the assert together with
    /// the order's text, and an answer without a unit becomes 0.
    /// </summary>
    private static int idOf(OrderAnswer answer, string order)
    {
        // A computer player asks first what it can pay, and when.
        Logger.Assert(answer.isDone, "Create monster failed:" + order + " " + answer.Refusal);
        return answer.Unit?.monsterID ?? 0;
    }
}
