/*
 * Lets a Purse buy food far longer than it needs to and compares the limit it reaches with the one
 * in the game's data.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

public sealed class PurseTests
{
    /// <summary>As clients allow it: who guards two lanes feeds twice as many.</summary>
    [Theory]
    [InlineData(OstrelTable.OneAgainstOne, 1)]
    [InlineData(OstrelTable.TwoAgainstTwo, 2)]
    [InlineData(OstrelTable.FourAgainstFour, 1)]
    public void Food_is_bought_up_to_the_limit_of_the_battle_s_size(int rule, int times)
    {
        JsonManager.init();
        ScriptDataManager data = new();
        var purse = new Purse(data, Economy.Load().Battle, rule);
        purse.Earn(100_000);
        for (var second = 0; second < 20_000; second++)
        {
            purse.Work();
            purse.AddFood();
        }

        var costs = data.scriptData.spriteInfo;
        // The limit grows in steps and may stop less than one step below the maximum. With a
        // maximum of 100 and steps of 8, 93 to 100 would pass.
        Assert.InRange(purse.FoodLimit, (times * costs.maxFoods) - costs.upFoodAddFood + 1, times * costs.maxFoods);
    }
}
