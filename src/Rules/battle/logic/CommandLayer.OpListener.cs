namespace Ostrel;

public sealed partial class CommandLayer
{
    /// <summary>
    /// The players' build operations. Towards the server they say what my player did, from it what any player
    /// did. The last values are the player's resources after the operation.
    /// </summary>
    public interface OpListener
    {
        void monsterCreated(long playerID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops);
        void monsterDestroyed(long playerID, int monsterID, RoundInfoPack round, int gold, int food, int troops);
        void spriteCreated(long playerID, int totalSpriteCount, int gold, int food);
        void foodAdded(long playerID, int maxFoodCount, int gold, int lumber);
        void techUpgraded(long playerID, int currentLevel, int gold, int lumber);
        void monsterUpgraded(long playerID, int fromMonsterID, PlayerMonsterPack toMonster, RoundInfoPack round, int gold, int food, int troops);
        void movePlayerMonster(long playerID, int monsterID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops);
    }
}
