namespace Ostrel.Game;

/// <summary>Tells whether a player could strengthen his king at all: he sits at the table, and the prices are there. Nothing is bought.</summary>
public static class UpgradeKingTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(long playerID, KingMananger.UPKingType type)
    {
        Scenario.playerOf(playerID);
        Logger.Log($"{type} costs lumber, of which {Scenario.prices.upTechNeedLumber.Length} levels of technology bring more");
    }
}
