/*
 * Carries out a player's orders on his units: placing, selling, upgrading and moving them, and
 * sending wood monsters. A method checks the table and the purse, lets the table make the change,
 * charges the player and then tells the listener. That order matters, because the table can still
 * refuse with null, and because the report carries the balances left after payment. A sale differs
 * in that it takes and gives nothing here. BattleOrders makes its own checks before it calls in,
 * and hands a new unit on to the logic afterwards.
 */
namespace Ostrel;

public partial class UIAction
{
    /// <summary>
    /// Null means that nothing was placed, charged or reported. BattleOrders.build reads a null as
    /// a refusal by the guide while it is still build time, and as too late otherwise.
    /// </summary>
    public Monster? createMonster(long playerID, string monsterName, int posV2_x, int posV2_z)
    {
        var table = UIAction.table;
        if (table?.roundInfo == null)
        {
            Logger.Assert(false, "table is null");
            return null;
        }

        if (!table.isBuilding())
        {
            Logger.Assert(false, "step is error:table.roundInfo.step_=" + table.roundInfo.step_);
            return null;
        }

        // The step can still read as building after the end of the build has been reported, so
        // isBuilding alone would let a late order through.
        if (table.waitingForBuildEndResponse)
        {
            Logger.Log($"table waitingForBuildEndResponse. monster:monsterName={monsterName}");
            return null;
        }

        var player = table.getPlayer(playerID);
        var basic = gameData.getMonsterBasic(monsterName);
        if (player == null || basic == null || !canPay(player, basic))
        {
            return null;
        }

        // Asked only for the local player, so computer players are not held up by the view. The
        // comparison with false lets the order pass when there is no view at all.
        if (player == PlayerManager.player && IBattleView.Current?.mayBuild(monsterName) == false)
        {
            return null;
        }

        if (!hasFood(player, basic))
        {
            return null;
        }

        // The last argument is the level: a new unit starts at 1, whereas upgradeHero passes the
        // old level plus one.
        var monster = table.addMonsterFromUI(player, basic, new AstarDef.V2(posV2_x, posV2_z), 1);
        if (monster == null)
        {
            return null;
        }

        // Comes after the unit is on the table, so a refused place costs nothing, and before the
        // report, which sends what the player has left.
        charge(player, basic.gold, basic.food);
        listener?.monsterCreated(playerID, toPack(monster, posV2_x, posV2_z), table.createRoundInfo(), player.golds, player.foods, player.troops);
        return monster;
    }

    /// <summary>The seat that the wood monster goes against comes back with the answer.</summary>
    public Monster? createWoodMonster(long playerID, string monsterName, int posV2_x, int posV2_z)
    {
        var table = UIAction.table;
        if (table == null)
        {
            Logger.Assert(false, "createWoodMonster failed for table is null");
            return null;
        }

        var player = table.getPlayer(playerID);
        if (player == null)
        {
            Logger.Log("createWoodMonster failed for player is null");
            return null;
        }

        var basic = gameData.getMonsterBasic(monsterName);
        if (basic == null)
        {
            return null;
        }

        // A wood monster is paid for in lumber alone; gold and food are not checked.
        if (player.lumbers < basic.lumber)
        {
            Logger.Log($"basic.lumber={(int)basic.lumber} player.lumber={player.lumbers}");
            return null;
        }

        // The table decides through notifyServerNow whether this method reports the monster at
        // once.
        var monster = table.createWoodMonsterFromUI(player, basic, new AstarDef.V2(posV2_x, posV2_z), out var notifyServerNow);
        if (monster == null)
        {
            return null;
        }

        // Here the kind's gold is no price but a gain in income: with lumber 20 and gold 3,
        // lumbers fall by 20 and incomes rise by 3.
        player.changeLumber(-basic.lumber, false, true);
        player.changeIncomes(basic.gold, false);
        Logger.Log($"CreateWoodMonster:{monsterName} Lumber:playerID={playerID},lumbers={player.lumbers},usedLumbers={(int)basic.lumber},incomes={player.incomes},addIncome={(int)basic.gold},totalUsedLumbers={player.usedLumbers}");
        // When the table says no, the lumber is spent and the income raised all the same; only the
        // message is left out.
        if (notifyServerNow)
        {
            var pack = new WoodMonsterPack { id_ = monster.monsterID, name_ = monsterName };
            listener?.woodMonsterCreated(playerID, pack, table.createRoundInfo(), player.lumbers, player.incomes);
        }

        // The recording depends on the table's own setting and not on whether the monster was
        // reported just now.
        if (table.isNeedRecord)
        {
            Record.Instance?.saveMidAndWood(basic.mID, basic.lumber);
        }

        if (BattleMode.pvc)
        {
            player.saveRoundLumber(basic.lumber);
        }

        return monster;
    }

    /// <summary>Only reports the sale: the table changes when the answer arrives.</summary>
    public bool destoryMonster(long playerID, int monsterID)
    {
        var table = UIAction.table;
        if (table?.roundInfo == null)
        {
            Logger.LogError("table is null or roundInfo == null.");
            return false;
        }

        if (!table.isBuilding())
        {
            Logger.LogError($"step is error:table.roundInfo.step_={table.roundInfo.step_}");
            return false;
        }

        if (table.waitingForBuildEndResponse)
        {
            Logger.Log($"table waitingForBuildEndResponse. monster:={monsterID}");
            return false;
        }

        var player = table.getPlayer(playerID);
        if (player == null)
        {
            Logger.LogError($"player is null int table {table.tableID} room {table.roomID}. playerID = {playerID}");
            return false;
        }

        // A null is the table's refusal to sell this unit, and then nothing is reported.
        if (table.sellMonsterFromUI(monsterID) == null)
        {
            Logger.Log($"Failed to sell {monsterID}");
            return false;
        }

        // This method adds no gold and frees no food, so the balances sent do not contain the
        // price of the sale.
        listener?.monsterDestroyed(playerID, monsterID, table.createRoundInfo(), player.golds, player.foods, player.troops);
        return true;
    }

    /// <summary>
    /// Replaces a fighter by one of another kind. Whether the old kind may become the new one is
    /// not asked here; BattleOrders.priceOfKind checks it against upgradeMonsterNames beforehand.
    /// The new kind's whole price is charged, not the difference: going from a kind of 100 gold to
    /// one of 150 costs 150.
    /// </summary>
    public Monster? upgradeMonster(long playerID, int monsterID, string monsterName)
    {
        var table = UIAction.table;
        if (table?.roundInfo == null)
        {
            Logger.Assert(false, "table is null");
            return null;
        }

        if (!table.isBuilding())
        {
            Logger.Log($"step is error:table.roundInfo.step_={table.roundInfo.step_}");
            return null;
        }

        if (table.waitingForBuildEndResponse)
        {
            Logger.Log($"table waitingForBuildEndResponse. monster:{monsterID}");
            return null;
        }

        var player = table.getPlayer(playerID);
        if (player == null)
        {
            Logger.Log($"Player is null:playerID={playerID}");
            return null;
        }

        var basic = gameData.getMonsterBasic(monsterName);
        if (basic == null || !canPay(player, basic) || !hasFood(player, basic))
        {
            return null;
        }

        // Handed to the table by reference; afterwards it is the place that the report gives for
        // the new unit.
        var pos = default(AstarDef.V2);
        var monster = table.upgradeMonsterFromUI(player, monsterID, basic, ref pos);
        if (monster == null)
        {
            Logger.Log($"Failed to upgrade from:{monsterID} to {monsterName}");
            return null;
        }

        charge(player, basic.gold, basic.food);
        listener?.monsterUpgraded(playerID, monsterID, toPack(monster, pos.x, pos.z), table.createRoundInfo(), player.golds, player.foods, player.troops);
        return monster;
    }

    /// <summary>A hero keeps its kind and gains a level.</summary>
    public Monster? upgradeHero(Monster monster)
    {
        // The pattern fails for null as well as for other fighters, which is why the log line
        // reads the monster with null checks.
        if (monster is not Hero)
        {
            Logger.LogError($"monster is not hero. monsterID={monster?.monsterID}, type={monster?.monsterBasic.type}");
            return null;
        }

        var table = UIAction.table;
        if (table?.roundInfo == null)
        {
            Logger.LogError("monster upgrade failed. the table == null.");
            return null;
        }

        if (!table.isBuilding())
        {
            Logger.LogError($"step is error:table.roundInfo.step_={table.roundInfo.step_}");
            return null;
        }

        if (table.waitingForBuildEndResponse)
        {
            Logger.Log($"table waitingForBuildEndResponse. monster:{monster.monsterBasic.name}");
            return null;
        }

        // The payer is found by the seat that built the hero, as no player is passed in.
        var player = table.getPlayerByPos(monster.builderPos);
        if (player == null)
        {
            Logger.LogError("Player is null");
            return null;
        }

        // The present level is the index of the next level's costs. With ten entries in hps, a
        // hero of level 9 pays entry 9 and becomes 10, and one of level 10 is refused. Troops,
        // gold and food are not compared here: BattleOrders.upgrade asks priceOfLevel first, and
        // any other caller has to do the same.
        int level = monster.level;
        var costs = monster.monsterBasic.upgradeInfo;
        if (costs == null || level >= costs.hps.Length)
        {
            Logger.Log($"Level already is max level:monsterID={monster.monsterID} level={level}");
            return null;
        }

        Monster? upgraded;
        AstarDef.V2 pos;

        // Both steps under one hold of the lock: were the build end reported in between, the hero would be gone.
        lock (Table._tl)
        {
            var old = table.removeMonsterFromUI(monster.monsterID);
            if (old == null)
            {
                Logger.Log($"monster is null:monsterID={monster.monsterID} playerID={player.playerID}");
                return null;
            }

            // Taken from the removed hero and kept outside the lock, because both the new hero and
            // the report need it.
            pos = Table.placeOfReplacement(old);
            upgraded = table.addMonsterFromUI(player, monster.monsterBasic, pos, level + 1);
        }

        if (upgraded == null)
        {
            return null;
        }

        // The index is still the old level: a hero going from 3 to 4 pays golds[3] and foods[3].
        charge(player, costs.golds[level], costs.foods[level]);
        listener?.monsterUpgraded(player.playerID, monster.monsterID, toPack(upgraded, pos.x, pos.z), table.createRoundInfo(), player.golds, player.foods, player.troops);
        return upgraded;
    }

    /// <summary>After the view has moved the fighter.</summary>
    public void moveMonster(Table table, Player player, Monster monster, int posV2_x, int posV2_z)
    {
        var pack = toPack(monster, posV2_x, posV2_z);
        // toPack fills in a hero's equipment, but a move goes out without it.
        pack.equipment_ = null;
        Record.Instance?.saveRecMovePlayer(monster.monsterID, posV2_x, posV2_z);
        listener?.movePlayerMonster(PlayerManager.player.playerID, monster.monsterID, pack, table.roundInfo, player.golds, player.foods, player.troops);
    }

    /// <summary>
    /// Exactly the price is enough. A shortage is only logged, and the caller turns it into a null.
    /// </summary>
    private static bool canPay(Player player, MonsterBasic basic)
    {
        if (player.golds >= basic.gold)
        {
            return true;
        }

        Logger.Log($"basic.gold={(int)basic.gold} player.golds={player.golds}");
        return false;
    }

    /// <summary>
    /// foods is what the player's units use up and maxFoods the limit. With 35 of 40 in use, a kind
    /// that needs 5 passes and one that needs 6 does not.
    /// </summary>
    private static bool hasFood(Player player, MonsterBasic basic)
    {
        if (player.maxFoods - player.foods >= basic.food)
        {
            return true;
        }

        Logger.Log($"player.maxFoods={player.maxFoods} player.foods={player.foods} basic.food={(int)basic.food}");
        return false;
    }

    /// <summary>
    /// Gold spent on fighters is also added to troops, the figure that hero levels, sprites and
    /// technology require. A unit of 120 gold and 2 food gives troops +120, golds -120 and foods
    /// +2; foods rises because it counts use, not stock.
    /// </summary>
    private static void charge(Player player, int gold, int food)
    {
        player.changeTroops(gold, false);
        player.changeGold(-gold, false, true);
        player.changeFoods(food, false, true);
    }

    /// <summary>
    /// The place comes from the caller and not from the monster, since a unit that was told to move
    /// may still be walking there. Equipment stays null for whoever is not a hero.
    /// </summary>
    private static PlayerMonsterPack toPack(Monster monster, int x, int z) => new()
    {
        id_ = monster.monsterID,
        name_ = monster.monsterBasic.name,
        xpoint_ = x,
        zpoint_ = z,
        level_ = (byte)(int)monster.level,
        equipment_ = (monster as Hero)?.equipmentPack,
    };
}
