namespace Ostrel.Game;

/// <summary>Everybody is near.</summary>
public sealed class MonsterDelegateImpl
{
    public List<Monster> findFriendMonsters(int range) => CommonTestData.getMonsters();
}
