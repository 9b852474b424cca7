/*
 * Declares the entry points for orders about monsters, with the shared Instance through which they
 * are reached. Most of them name player and monster by ID, while upgradeHero and moveMonster take
 * the objects themselves. Each member throws NotImplementedException when it is used, so a call
 * ends there and changes nothing.
 */
namespace Ostrel.Game;

/// <summary>Orders of the player: checked on the local table, applied, and sent.</summary>
public partial class UIAction
{
    public static UIAction Instance => throw new NotImplementedException();
    public static float getRangeBySkillName(string skillName) => throw new NotImplementedException();
    public Monster createMonster(long playerID, string monsterName, AstarDef.V2 pos) => throw new NotImplementedException();
    public Monster createWoodMonster(long playerID, string monsterName, AstarDef.V2 pos) => throw new NotImplementedException();
    public bool destoryMonster(long playerID, int monsterID) => throw new NotImplementedException();
    public Monster upgradeMonster(long playerID, int monsterID, string monsterName) => throw new NotImplementedException();
    public Monster upgradeHero(Monster hero) => throw new NotImplementedException();
    public void moveMonster(Table table, Player player, Monster monster, int x, int z) => throw new NotImplementedException();
    public int getMonsterCountIgnoreState(bool mine, string name) => throw new NotImplementedException();
}
