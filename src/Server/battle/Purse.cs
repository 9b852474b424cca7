/*
 * Keeps the gold, lumber, food and upgrades of one computer player and decides what he can afford.
 * Pay, Invest and the Add methods check all their conditions first and return false without
 * changing anything if one fails. Work has to be called once for each second of play, while Earn
 * and EndFight bring in gold.
 */
namespace Ostrel.Server;

/// <summary>What a computer player has and earns, at the prices that everybody pays.</summary>
internal sealed class Purse(ScriptDataManager data, Economy.BattleRules rules, int ruleID) : IPurse
{
    private const int Second = 1000;

    private readonly SpriteInfo costs = data.scriptData.spriteInfo;
    /// <summary>
    /// Milliseconds worked since the last cut was due.
    /// </summary>
    private int cutting;

    public int Gold { get; private set; } = rules.StartGold;

    public int Lumber { get; private set; } = rules.StartLumber;

    /// <summary>
    /// All lumber ever held, with the starting stock. Spending lowers Lumber but not this.
    /// </summary>
    public int LumberCut { get; private set; } = rules.StartLumber;

    /// <summary>
    /// Food in use, not in store: it grows with fighters and lumberjacks up to FoodLimit.
    /// </summary>
    public int Food { get; private set; } = 1;

    public int FoodLimit { get; private set; } = rules.StartFoodLimit;

    public int FreeFood => FoodLimit - Food;

    /// <summary>
    /// Gold spent on fighters, not their number. Upgrades require it but don't use it up.
    /// </summary>
    public int Troops { get; private set; }

    public int Technology { get; private set; }

    /// <summary>
    /// Only summed up here; no method of the purse turns it into gold.
    /// </summary>
    public int Income { get; private set; }

    public int Lumberjacks { get; private set; } = 1;

    /// <summary>For a fighter.</summary>
    public bool Pay(int gold, int food)
    {
        if (Gold < gold || FreeFood < food)
        {
            return false;
        }

        Gold -= gold;
        Troops += gold;
        Food += food;
        return true;
    }

    /// <summary>For what raises the income.</summary>
    public bool Invest(int lumber, int income)
    {
        if (Lumber < lumber)
        {
            return false;
        }

        Lumber -= lumber;
        Income += income;
        return true;
    }

    public bool AddLumberjack()
    {
        if (Lumberjacks >= costs.maxSprites || Troops < costs.buildSpriteNeedTroop || Gold < costs.buildGold || FreeFood < costs.food)
        {
            return false;
        }

        Gold -= costs.buildGold;
        Food += costs.food;
        Lumberjacks++;
        return true;
    }

    public bool AddFood()
    {
        // The whole step has to fit: with a limit of 28, a step of 5 and a maximum of 30, nothing
        // is bought.
        if (Gold < costs.upFoodNeedGold || Lumber < costs.upFoodNeedLumber || FoodLimit + costs.upFoodAddFood > costs.maxFoodsOf(ruleID))
        {
            return false;
        }

        Gold -= costs.upFoodNeedGold;
        Lumber -= costs.upFoodNeedLumber;
        FoodLimit += costs.upFoodAddFood;
        return true;
    }

    public bool AddTechnology()
    {
        // Technology is also the index of the next prices, so the bound has to be tested before
        // they are read.
        if (Technology >= Math.Min(costs.maxTechs, costs.upTechNeedGold.Length) || Troops < costs.upTechNeedTroop[Technology]
            || Gold < costs.upTechNeedGold[Technology] || Lumber < costs.upTechNeedLumber[Technology])
        {
            return false;
        }

        Gold -= costs.upTechNeedGold[Technology];
        Lumber -= costs.upTechNeedLumber[Technology];
        Technology++;
        return true;
    }

    /// <summary>The lumberjacks' second.</summary>
    public void Work()
    {
        cutting += Second;
        if (cutting >= costs.cutLumberIntervalMS)
        {
            // Keeps the remainder. With an interval of 2500, the third call reaches 3000, cuts and
            // leaves 500, so the next cut comes after two more calls.
            cutting -= costs.cutLumberIntervalMS;
            var cut = Lumberjacks * (costs.cutLumber + (costs.upTechAddLumber * Technology));
            Lumber += cut;
            LumberCut += cut;
        }
    }

    public void Earn(int gold) => Gold += gold;

    public void EndFight(int killed, int earned) => Earn(killed + earned);
}
