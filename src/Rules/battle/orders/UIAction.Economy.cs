/*
 * Spends a player's gold, lumber and food on sprites, a higher food limit and technology, and
 * sends the requests to prophesy, to leave and to give up a battle. A purchase compares the
 * player's stock with the costs in spriteInfo, changes the player and then reports the new totals.
 * The checks all stand before the first change, so a refused purchase leaves the player as he was.
 * Unlike the orders for fighters, these do not ask whether it is build time.
 */
namespace Ostrel;

public partial class UIAction
{
    /// <summary>
    /// Returns null when a condition fails, with nothing taken from the player.
    /// </summary>
    public Sprite? createSprite(long playerID)
    {
        var table = UIAction.table;
        if (table == null)
        {
            Logger.Assert(false, "table is null");
            return null;
        }

        var player = table.getPlayer(playerID);
        if (player == null)
        {
            return null;
        }

        var costs = gameData.scriptData.spriteInfo;
        if (player.golds < costs.buildGold)
        {
            Logger.Log($"player.golds ={player.golds} spriteInfo.buildGold={(int)costs.buildGold}");
            return null;
        }

        if (player.maxFoods - player.foods < costs.food)
        {
            Logger.Log($"player.maxFoods={player.maxFoods} player.foods={player.foods} spriteInfo.food={(int)costs.food}");
            return null;
        }

        // Counts the sprites before the new one: with a maximum of 5, the fifth can be bought and
        // the sixth is refused.
        if (player.sprits.Count == costs.maxSprites)
        {
            Logger.Log($"player.sprits.Count={player.sprits.Count} spriteInfo.maxSprites={(int)costs.maxSprites}");
            return null;
        }

        // Troops are a threshold and not a price; they are compared but not reduced.
        if (player.troops < costs.buildSpriteNeedTroop)
        {
            Logger.Log($"player.troops={player.troops} spriteInfo.buildSpriteNeedTroops={(int)costs.buildSpriteNeedTroop}");
            return null;
        }

        // foods counts food in use, so the cost is added, while gold is taken away. Nothing is
        // added to troops here, as charge does for fighters.
        player.changeFoods(costs.food, false, true);
        player.changeGold(-costs.buildGold, false, true);
        var sprite = player.addSpirit(true);
        // Sent after addSpirit, so that the number of sprites and the balances are those after the
        // purchase.
        listener?.spriteCreated(playerID, (byte)player.sprits.Count, player.golds, player.foods);
        return sprite;
    }

    public bool upgradeFood() => upgradeFood(null);

    /// <summary>
    /// Without a player the order counts for the local one; a computer player has to be passed in.
    /// </summary>
    public bool upgradeFood(Player? player)
    {
        player ??= PlayerManager.player;
        if (player == null)
        {
            Logger.Assert(false, "PlayerManager.player is null");
            return false;
        }

        var costs = gameData.scriptData.spriteInfo;
        if (player.golds < costs.upFoodNeedGold || player.lumbers < costs.upFoodNeedLumber)
        {
            Logger.Log($"player.golds ={player.golds} spriteInfo.upFoodNeedGold={(int)costs.upFoodNeedGold} player.lumber={player.lumbers} spriteInfo.upFoodNeedLumber={(int)costs.upFoodNeedLumber}");
            return false;
        }

        // A raise that would pass the limit is refused, not cut down. With a step of 10 and a
        // limit of 100, a player at 90 reaches 100, but one at 95 gets nothing.
        if (player.maxFoods + costs.upFoodAddFood > costs.maxFoods)
        {
            Logger.Log($"player.maxFoods={player.maxFoods} spriteInfo.upFoodAddFood={(int)costs.upFoodAddFood} spriteInfo.maxFoods={(int)costs.maxFoods}");
            return false;
        }

        player.changeMaxFoods(costs.upFoodAddFood, false, true);
        player.changeLumber(-costs.upFoodNeedLumber, false, true);
        player.changeGold(-costs.upFoodNeedGold, false, true);
        // The report holds the resulting totals, not the differences, so it has to follow the
        // changes.
        listener?.foodAdded(player.playerID, player.maxFoods, player.golds, player.lumbers);
        return true;
    }

    public bool upgradeTech() => upgradeTech(null);

    /// <summary>
    /// Raises the technology by one level, for the local player if none is given.
    /// </summary>
    public bool upgradeTech(Player? player)
    {
        player ??= PlayerManager.player;
        if (player == null)
        {
            Logger.Assert(false, "player == null");
            return false;
        }

        var costs = gameData.scriptData.spriteInfo;
        var level = player.techs;
        // The present level is the index of the next level's costs, so level 0 reads entry 0. The
        // gold and lumber tables are read at the same index without a test of their own and need
        // at least as many entries as upTechNeedTroop.
        if (level > costs.maxTechs || level >= costs.upTechNeedTroop.Length)
        {
            Logger.Log($"player.techs={level} spriteInfo.maxTechs={(int)costs.maxTechs}");
            return false;
        }

        // As with sprites, the troops must have been reached but are not used up.
        if (player.troops < costs.upTechNeedTroop[level])
        {
            Logger.Log($"player.troops={player.troops} spriteInfo.upTechNeedTroops[player.techs]={(int)costs.upTechNeedTroop[level]}");
            return false;
        }

        int gold = costs.upTechNeedGold[level];
        int lumber = costs.upTechNeedLumber[level];
        if (player.golds < gold || player.lumbers < lumber)
        {
            Logger.Log($"player.golds={player.golds} spriteInfo.upTechNeedGold={gold} player.lumber={player.lumbers} spriteInfo.upTechNeedLumber={lumber}");
            return false;
        }

        player.changeLumber(-lumber, false, true);
        player.changeGold(-gold, false, true);
        // Both learn and the report are given the new level, one above the level read at the
        // start.
        player.learn(level + 1);
        listener?.techUpgraded(player.playerID, level + 1, player.golds, player.lumbers);
        return true;
    }

    /// <summary>Asks for new fighters to choose from; the answer replaces the build choices.</summary>
    public void prophesy(int prophesyIndex, short selectMID)
    {
        if (table == null)
        {
            Logger.Assert(false, "table is null");
            return;
        }

        var player = PlayerManager.player;
        if (player == null)
        {
            Logger.Assert(false, "player == null");
            return;
        }

        // The lumber is sent along for the request but not reduced here.
        listener?.prophesyFromClient(prophesyIndex, player.lumbers, PlayerManager.Instance.crypt_, selectMID);
    }

    public void leave()
    {
        if (PlayerManager.player == null)
        {
            Logger.Log("Not found player");
            return;
        }

        listener?.exitTable();
    }

    /// <summary>Tells the game's servers that a battle against the computer was given up.</summary>
    public void closePVC()
    {
        var table = UIAction.table;
        if (table == null)
        {
            Logger.Log("ComputeContext.battleManager.table == null");
            return;
        }

        if (table.roundInfo == null)
        {
            Logger.Log("table.roundInfo == null");
            return;
        }

        if (!table.isPVC || table.isReplay || table.roundInfo.step_ == (byte)CommandLayer.RoundStep.Showdown)
        {
            // Whoever leaves while a king still falls has told how it ended, and that may wait for a link.
            Logger.Log($"isPVC={table.isPVC} isReplay={table.isReplay} step={table.roundInfo.step_}");
            return;
        }

        // Goes to the net request listener directly, not through the listener that the other
        // orders use, and tells the logic frame and the round that were reached.
        CommandLayer.Instance.getNetRequestListener()?.pvcShowDown(LogicTime.frameCount, PlayerManager.player.playerID, table.roundInfo.curround_, 0, 1);
    }

    public void clearAllCmdResend() => listener?.cancelAllCmdResend();
}
