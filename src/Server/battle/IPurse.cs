namespace Ostrel.Server;

/// <summary>What somebody owns in a battle. Whoever wants to know it asks here: those who come back, the others, the result.</summary>
internal interface IPurse
{
    int Gold { get; }

    int Lumber { get; }

    /// <summary>All lumber of the battle, with what he began with. Spent or saved makes no difference.</summary>
    int LumberCut { get; }

    int Food { get; }

    int FoodLimit { get; }

    /// <summary>What his fighters have cost.</summary>
    int Troops { get; }

    int Technology { get; }

    /// <summary>What each round brings him.</summary>
    int Income { get; }

    int Lumberjacks { get; }

    /// <param name="killed">What he has earned in the fight.</param>
    /// <param name="earned">What its end brings him.</param>
    void EndFight(int killed, int earned);

    SyncPack ToPack(long player) => new()
    {
        playerid_ = player,
        gold_ = Gold,
        lumber_ = Lumber,
        food_ = Food,
        foodlimit_ = FoodLimit,
        troops_ = Troops,
        techefficiency_ = Technology,
        totalincome_ = Income,
        spirit_ = Lumberjacks,
        bonuspercent_ = 100,
    };
}
