namespace Ostrel;

/// <summary>The game data's numbers of lumberjacks, technology and food.</summary>
[FromData]
public sealed class SpriteInfo
{
    public ProtectedInt buildGold = 0;
    public ProtectedInt food = 0;
    public ProtectedInt maxSprites = 0;
    public ProtectedInt maxTechs = 0;

    /// <summary>The highest food limit as the table has it; read it through <see cref="maxFoods"/>.</summary>
    private ProtectedInt _maxFoods = 0;

    /// <summary>Lumber per cut of each lumberjack at the start of a battle.</summary>
    public ProtectedInt cutLumber = 0;

    public ProtectedInt buildSpriteNeedTroop = 0;
    public ProtectedInt upTechAddLumber = 0;

    /// <summary>Prices by technology level.</summary>
    public ProtectedInt[] upTechNeedLumber, upTechNeedGold, upTechNeedTroop;

    public ProtectedInt upFoodAddFood = 0;
    public ProtectedInt upFoodNeedLumber = 0;
    public ProtectedInt upFoodNeedGold = 0;
    public ProtectedInt cutLumberIntervalMS = 0;

    /// <summary>The highest food limit in the running battle.</summary>
    public int maxFoods
    {
        get => ComputeContext.battleManager.table switch
        {
            null => _maxFoods,
            { isDifficultyTrain: true } => _maxFoods * 2,
            var table => maxFoodsOf(table.ruleID),
        };
        set => _maxFoods = value;
    }

    /// <summary>Twice the stored limit where one player commands the units of two.</summary>
    public int maxFoodsOf(int ruleID) => ruleID == Table.Rule2V2 ? _maxFoods * 2 : _maxFoods;
}
