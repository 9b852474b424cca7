/*
 * Keeps the other players at the table in step with what they bought: sprites, room for food and
 * tech levels. Each method first drops news about the local player or about somebody who isn't
 * found, then compares the reported total with what the player already has, so a repeated message
 * changes nothing. After that the money is settled, and the purchase itself is applied.
 */
namespace Ostrel.Game;

/// <summary>
/// What the other players bought. Outside a fight the server's totals hold; during one they are old, and the price is charged
/// here.
/// </summary>
public partial class ComputeResponseListener
{
    public void spriteCreated(long playerID, int totalSpriteCount, int gold, int food)
    {
        if (isMine(playerID) || !findPlayer(playerID, out var table, out var player))
        {
            return;
        }

        var costs = gameData.scriptData.spriteInfo;
        // The count is a total, not an increase, and is capped at maxSprites. With 3 sprites, a
        // reported 6 and a cap of 5, two are added; a reported 3 adds none and is logged.
        var added = Math.Min(totalSpriteCount, costs.maxSprites) - player.sprits.Count;
        if (added <= 0)
        {
            Logger.Log($"totalSpriteCount <= player.sprits.Count:{totalSpriteCount} <= {player.sprits.Count}");
            return;
        }

        if (!table.isFighting())
        {
            player.changeFoods(food, true, true);
            player.changeGold(gold, true, true);
        }

        for (; added > 0; added--)
        {
            if (table.isFighting())
            {
                // Gold and food are booked per sprite. The signs differ because gold is spent,
                // while the food figure rises with each sprite.
                player.changeGold(-costs.buildGold, false, true);
                player.changeFoods(costs.food, false, true);
            }

            BattleLogicDelegate.Instance.createSprite(player.addSpirit(true));
        }
    }

    public void foodAdded(long playerID, int maxFoodCount, int gold, int lumber)
    {
        if (isMine(playerID) || !findPlayer(playerID, out var table, out var player) || player.maxFoods >= maxFoodCount)
        {
            return;
        }

        if (table.isFighting())
        {
            var costs = gameData.scriptData.spriteInfo;
            // Works out how many purchases lie between the old and the new limit: from 20 to 36 in
            // steps of 8 makes 2, each with its price. It needs the old maxFoods, so
            // changeMaxFoods has to come afterwards.
            var purchases = (maxFoodCount - player.maxFoods) / costs.upFoodAddFood;
            player.changeGold(-purchases * costs.upFoodNeedGold, false, true);
            player.changeLumber(-purchases * costs.upFoodNeedLumber, false, true);
        }
        else
        {
            player.changeGold(gold, true, true);
            player.changeLumber(lumber, true, true);
        }

        player.changeMaxFoods(maxFoodCount, true, true);
    }

    public void techUpgraded(long playerID, int currentLevel, int gold, int lumber)
    {
        if (isMine(playerID) || !findPlayer(playerID, out var table, out var player))
        {
            return;
        }

        var costs = gameData.scriptData.spriteInfo;
        // The cap at the length of the price table keeps the index in the loop below within it.
        currentLevel = Math.Min(currentLevel, costs.upTechNeedGold.Length);
        if (player.techs >= currentLevel)
        {
            return;
        }

        if (!table.isFighting())
        {
            player.changeGold(gold, true, true);
            player.changeLumber(lumber, true, true);
        }

        // The price of the next level stands at the index of the present one: going from 1 to 3
        // charges entries 1 and 2. Outside a fight the loop doesn't run. learn follows it, since
        // the loop starts from the old level.
        for (var level = player.techs; level < currentLevel && table.isFighting(); level++)
        {
            player.changeGold(-costs.upTechNeedGold[level], false, true);
            player.changeLumber(-costs.upTechNeedLumber[level], false, true);
        }

        player.learn(currentLevel);
    }
}
