namespace Ostrel.Game;

/// <summary>Where the wood monsters that a player bought wait for the battle.</summary>
public partial class SummonerSpawnerLogic
{
    public Monster summoning(long playerID, string monsterName, Monster monsterData, byte step) => throw new NotImplementedException();
}
