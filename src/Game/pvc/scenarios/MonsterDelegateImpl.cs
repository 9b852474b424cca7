/*
 * Answers with the shared list of CommonTestData itself, whatever the range.
 */
namespace Ostrel.Game;

/// <summary>Everybody is near.</summary>
public sealed class MonsterDelegateImpl
{
    [NoCaller("stands in for the field in tests of skills")]
    public List<Monster> findFriendMonsters(int range) => CommonTestData.getMonsters();
}
