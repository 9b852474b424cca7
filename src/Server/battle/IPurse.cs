namespace Ostrel.Server;

/// <summary>What somebody owns in a battle. Whoever wants to know it asks here: those who come back, the others, the result.</summary>
internal interface IPurse
{
    int Lumber { get; }

    /// <summary>All lumber of the battle, with what he began with. Spent or saved makes no difference.</summary>
    int LumberCut { get; }

    /// <summary>What each round brings him.</summary>
    int Income { get; }

    /// <summary>What his fighters have cost.</summary>
    int Troops { get; }

    /// <param name="killed">What he has earned in the fight.</param>
    /// <param name="earned">What its end brings him.</param>
    void EndFight(int killed, int earned);

    SyncPack ToPack(long player);
}
