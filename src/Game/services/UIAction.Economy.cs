/*
 * Spends the player's resources on sprites, food room and techs, and passes a few plain requests
 * on to the network side. createSprite, upgradeFood and upgradeTech share one pattern: they run
 * their checks first and return null or false at the first one that fails, then change the player,
 * then give the new balances to the listener. A refusal therefore leaves the player untouched. The
 * remaining methods change no resources here: they only hand a request to a listener, and without
 * a listener nothing is sent.
 */
namespace Ostrel.Game;

public partial class UIAction
{
    /// <summary>
    /// Returns null on a refusal, so callers must test the result. Only a missing table is
    /// asserted; an unknown player is refused silently, and the other refusals are logged with the
    /// numbers that were compared.
    /// </summary>
    public Sprite createSprite(long playerID)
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
            log("player.golds ={0} spriteInfo.buildGold={1}", player.golds, (int)costs.buildGold);
            return null;
        }

        // foods counts what is in use and maxFoods is the room there is. With maxFoods 20, foods
        // 19 and a cost of 2, only 1 is free and the order is refused; a cost of 1 would still
        // fit.
        if (player.maxFoods - player.foods < costs.food)
        {
            log("player.maxFoods={0} player.foods={1} spriteInfo.food={2}", player.maxFoods, player.foods, (int)costs.food);
            return null;
        }

        if (player.sprits.Count == costs.maxSprites)
        {
            log("player.sprits.Count={0} spriteInfo.maxSprites={1}", player.sprits.Count, (int)costs.maxSprites);
            return null;
        }

        if (player.troops < costs.buildSpriteNeedTroop)
        {
            log("player.troops={0} spriteInfo.buildSpriteNeedTroops={1}", player.troops, (int)costs.buildSpriteNeedTroop);
            return null;
        }

        // Food goes up because a sprite occupies room, while gold goes down. Both changes come
        // before the listener call below, which reports the balances after payment.
        player.changeFoods(costs.food, false, true);
        player.changeGold(-costs.buildGold, false, true);
        var sprite = player.addSpirit(true);
        listener?.spriteCreated(playerID, (byte)player.sprits.Count, player.golds, player.foods);
        return sprite;
    }

    public bool upgradeFood() => upgradeFood(null);

    /// <summary>
    /// A null player means the local one from PlayerManager; the overload without arguments relies
    /// on that.
    /// </summary>
    public bool upgradeFood(Player player)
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
            log("player.golds ={0} spriteInfo.upFoodNeedGold={1} player.lumber={2} spriteInfo.upFoodNeedLumber={3}",
                player.golds, (int)costs.upFoodNeedGold, player.lumbers, (int)costs.upFoodNeedLumber);
            return false;
        }

        // The limit is tested against the value after the raise. With maxFoods 40, a step of 5 and
        // a limit of 42, the upgrade is refused although 40 is still below the limit.
        if (player.maxFoods + costs.upFoodAddFood > costs.maxFoods)
        {
            log("player.maxFoods={0} spriteInfo.upFoodAddFood={1} spriteInfo.maxFoods={2}", player.maxFoods, (int)costs.upFoodAddFood, (int)costs.maxFoods);
            return false;
        }

        player.changeMaxFoods(costs.upFoodAddFood, false, true);
        player.changeLumber(-costs.upFoodNeedLumber, false, true);
        player.changeGold(-costs.upFoodNeedGold, false, true);
        listener?.foodAdded(player.playerID, player.maxFoods, player.golds, player.lumbers);
        return true;
    }

    public bool upgradeTech() => upgradeTech(null);

    /// <summary>
    /// The present tech level is the index into the cost tables, so entry 0 holds the price of
    /// going from level 0 to level 1. As with food, null stands for the local player.
    /// </summary>
    public bool upgradeTech(Player player)
    {
        player ??= PlayerManager.player;
        if (player == null)
        {
            Logger.Assert(false, "player == null");
            return false;
        }

        var costs = gameData.scriptData.spriteInfo;
        int level = player.techs;
        // The length test keeps the index inside the troop table: with three entries, levels 0 to
        // 2 can pass it and level 3 cannot. The gold and lumber tables are read with the same
        // index but not tested, so they must be at least as long.
        if (level > costs.maxTechs || level >= costs.upTechNeedTroop.Length)
        {
            log("player.techs={0} spriteInfo.maxTechs={1}", level, (int)costs.maxTechs);
            return false;
        }

        if (player.troops < costs.upTechNeedTroop[level])
        {
            log("player.troops={0} spriteInfo.upTechNeedTroops[player.techs]={1}", player.troops, (int)costs.upTechNeedTroop[level]);
            return false;
        }

        int gold = costs.upTechNeedGold[level];
        int lumber = costs.upTechNeedLumber[level];
        if (player.golds < gold || player.lumbers < lumber)
        {
            log("player.golds={0} spriteInfo.upTechNeedGold={1} player.lumber={2} spriteInfo.upTechNeedLumber={3}", player.golds, gold, player.lumbers, lumber);
            return false;
        }

        player.changeLumber(-lumber, false, true);
        player.changeGold(-gold, false, true);
        // The level is set from the value read at the start, and the lumber bonus is added on top
        // of the earlier ones, the same amount at each level.
        player.techs = level + 1;
        player.cutLumberPerTimes += costs.upTechAddLumber;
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

        // No lumber is taken here: the present amount only travels with the request.
        listener?.prophesyFromClient(prophesyIndex, player.lumbers, PlayerManager.Instance.crypt_, selectMID);
    }

    public void leave()
    {
        if (PlayerManager.player == null)
        {
            log("Not found player");
            return;
        }

        // Only the request goes out; the local table and player are left as they are.
        listener?.exitTable();
    }

    /// <summary>Tells the game's servers that a battle against the computer was given up.</summary>
    public void closePVC()
    {
        var table = UIAction.table;
        if (table == null)
        {
            log("ComputeContext.battleManager.table == null");
            return;
        }

        // A battle counts as given up only once a round exists, since the message carries the
        // current round's number together with the logic frame.
        if (table.roundInfo == null)
        {
            log("table.roundInfo == null");
            return;
        }

        if (!table.isPVC)
        {
            log("isPVC=" + table.isPVC);
            return;
        }

        CommandLayer.Instance.getNetRequestListener()?.pvcShowDown(LogicTime.frameCount, PlayerManager.player.playerID, table.roundInfo.curround_, 0, 1);
    }

    public void clearAllCmdResend() => listener?.cancelAllCmdResend();
}
