/*
 * Brings the local amounts of players and kings into line with the server's packs. syncResources
 * handles each player: the others simply take the server's values, while my own player is settled
 * only at the end of the build step, by takeOverMine, which charges again for purchases the server
 * hasn't counted. syncKings does the same service for the two kings.
 */
namespace Ostrel;

/// <summary>What players and kings have, by the server's account.</summary>
public partial class TableAnswers
{
    private static void syncResources(Table table, RoundInfoPack round, LinkedList<SyncPack> resources, SyncStep syncStep)
    {
        // A missing list counts as empty, and a pack for an unknown player is logged and skipped
        // without stopping the rest.
        foreach (var pack in resources ?? [])
        {
            if (table.getPlayer(pack.playerid_) is not { } player)
            {
                Logger.Log($"Not found player:playerID={pack.playerid_}  syncStep:{syncStep}");
                continue;
            }

            // Logged before anything is taken over, so that the line shows the local and the
            // server's values side by side.
            Logger.Log($"Sync resource {describe(player, pack)} curStep={round.step_} curRound={round.curround_} "
                + $"bonus={(int)gameData.needLevelInfo(table.roundInfo.curround_).protectKingBonus} playerid={pack.playerid_} "
                + $"tCurStep={table.lastGoldsStep} tCurRound={table.lastGoldsRound} syncStep:{syncStep}");
            player.bonusPercents = pack.bonuspercent_;
            if (table.is2V2 && table.getPlayerByPos((byte)(player.position + 1)) is { } mate)
            {
                mate.bonusPercents = pack.bonuspercent_;
            }

            if (player != PlayerManager.player)
            {
                takeOver(player, pack);
            }
            else if (syncStep == SyncStep.BuildEnd)
            {
                takeOverMine(player, pack);
            }

            // Only adds: with 3 here and 5 at the server two are created, but with 5 here and 3
            // there none is removed.
            for (var missing = Math.Min(pack.spirit_, gameData.scriptData.spriteInfo.maxSprites) - player.sprits.Count; missing > 0; missing--)
            {
                BattleLogicDelegate.Instance.createSprite(player.addSpirit(true));
            }
        }
    }

    private static void takeOver(Player player, SyncPack pack)
    {
        player.changeGold(pack.gold_, true, true);
        player.changeFoods(pack.food_, true, true);
        player.changeIncomes(pack.totalincome_, true);
        player.learn(pack.techefficiency_);
        player.changeLumber(pack.lumber_, true, true);
        player.changeMaxFoods(pack.foodlimit_, true, true);
        player.changeTroops(pack.troops_, true);
    }

    /// <summary>What my player bought and the server hasn't counted yet stays his, and is charged on top of the server's values.</summary>
    private static void takeOverMine(Player player, SyncPack pack)
    {
        // The server's amounts must be set before the charges below, which are added to them and
        // would otherwise be overwritten. Lumber and the food limit are left as they are here.
        player.changeGold(pack.gold_, true, true);
        player.changeFoods(pack.food_, true, true);
        player.changeTroops(pack.troops_, true);

        // Neither ever falls. Who has come back in the first rounds knows of none.
        player.changeIncomes(Math.Max(player.incomes, pack.totalincome_), true);
        player.learn(Math.Max(player.techs, pack.techefficiency_));

        payForLumberjacks(player, pack);
        var costs = gameData.scriptData.spriteInfo;
        // The local limit still contains my purchases, so the difference is what the server hasn't
        // counted. If 5 food cost 20 gold, a limit of 30 against the server's 20 costs 10 * 20 / 5
        // = 40 gold.
        var food = player.maxFoods - pack.foodlimit_;
        if (food >= 1)
        {
            player.changeGold(-food * costs.upFoodNeedGold / costs.upFoodAddFood, false, true);
        }

        // Charges each level above the server's: with 4 here and 2 there, the prices at index 2
        // and 3. The bounds keep the index inside the price table, and equal levels cost nothing.
        for (var level = Math.Max(0, pack.techefficiency_); level < Math.Min(player.techs, costs.upTechNeedGold.Length); level++)
        {
            player.changeGold(-costs.upTechNeedGold[level], false, true);
        }
    }

    private static void payForLumberjacks(Player player, SyncPack pack)
    {
        var costs = gameData.scriptData.spriteInfo;
        // With 7 here and 5 at the server, two are charged: food rises by twice costs.food and
        // gold falls by twice buildGold. If the server has more, the count is 0 and nothing
        // changes.
        var uncounted = Math.Max(0, player.sprits.Count - pack.spirit_);
        player.changeFoods(costs.food * uncounted, false, true);
        player.changeGold(-costs.buildGold * uncounted, false, true);
    }

    private static void syncKings(KingSyncPack? pack)
    {
        if (pack == null)
        {
            return;
        }

        var gains = gameData.scriptData.kingUpgradeInfo;
        // Levels and health come from the server, but the gain per level comes from the local
        // script data. A king that isn't there is passed over.
        KingBattle.Instance.getKingMonster(KingBattle.KingPos.East)?.syncFieldNoMP(
            pack.ekinghp_, pack.ekingattacklv_, pack.ekinghplv_, pack.ekinghprecoverlv_, gains.upLVAddHPRecover, gains.upLVAddAttack, gains.upLVAddHP);
        KingBattle.Instance.getKingMonster(KingBattle.KingPos.West)?.syncFieldNoMP(
            pack.wkinghp_, pack.wkingattacklv_, pack.wkinghplv_, pack.wkinghprecoverlv_, gains.upLVAddHPRecover, gains.upLVAddAttack, gains.upLVAddHP);
    }

    private static string describe(Player player, SyncPack pack) =>
        $"local:gold={player.golds} food={player.foods} incomes={player.incomes} techs={player.techs} lumber={player.lumbers} maxFoods={player.maxFoods} "
        + $"sprites={player.sprits.Count} killMonsterGolds={player.killMonsterGolds}server:s_gold={pack.gold_} s_food={pack.food_} s_incomes={pack.totalincome_} "
        + $"s_techs={pack.techefficiency_} s_lumber={pack.lumber_} s_maxFoods={pack.foodlimit_} s_sprites={pack.spirit_} s_killMonsterGolds={pack.killmonstergold_}";
}
