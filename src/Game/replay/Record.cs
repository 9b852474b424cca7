/*
 * Gives access to the current battle's record and names the events it is told of: fighters coming
 * and going, the players' means, and the final showdown. The calls belong to an instance, so a
 * caller reaches the right battle through Instance, while replay is static and is handed the
 * record it concerns.
 */
namespace Ostrel.Game;

/// <summary>The record of the running battle.</summary>
public partial class Record
{
    /// <summary>
    /// Both directions pass through to Battle.Current: assigning replaces the record of that battle
    /// alone, and a reference taken earlier still points to the old one.
    /// </summary>
    public static Record Instance { get => Battle.Current.record; set => Battle.Current.record = value; }

    public void fixedUpdate() => throw new NotImplementedException();
    /// <summary>
    /// Creation hands over the whole monster, while removal, destruction and death name it by its
    /// ID.
    /// </summary>
    public void saveCreateMonster(Monster monster) => throw new NotImplementedException();
    public void saveCreateWoodMonster(Monster monster) => throw new NotImplementedException();
    public void saveRemoveWoodMonster(int monsterID) => throw new NotImplementedException();
    public void saveDestoryMonster(int monsterID, bool isUpgrade, bool woodMonsterToStagingArea) => throw new NotImplementedException();
    public void saveRecGold(int gold, byte playerPos) => throw new NotImplementedException();
    /// <summary>
    /// Food and its limit come without a player's place, unlike gold, lumber and technology, so
    /// these two calls can't tell whose they are.
    /// </summary>
    public void saveRecFood(int food) => throw new NotImplementedException();
    public void saveRecMaxFood(int maxFood) => throw new NotImplementedException();
    public void saveRecLumber(int lumber, byte playerPos) => throw new NotImplementedException();
    public void saveRecTech(int tech, byte playerPos) => throw new NotImplementedException();
    public void saveRecIncomes(int incomes, byte playerPos) => throw new NotImplementedException();
    public void saveRecTroops(int troops, byte playerPos) => throw new NotImplementedException();
    public void saveRecMilitaryExploit(int exploit, byte playerPos) => throw new NotImplementedException();
    public void saveRecFeller(int spiritID, byte playerPos) => throw new NotImplementedException();
    public void saveRecLumberPerTimes(int lumber, byte playerPos) => throw new NotImplementedException();
    public void saveRecWoodMonsterPos(int monsterID, byte playerPos) => throw new NotImplementedException();
    public void saveMidAndWood(short mID, int wood) => throw new NotImplementedException();
    public void saveRecMovePlayer(int monsterID, int x, int z) => throw new NotImplementedException();
    public void saveRecWoodWindow(byte visible) => throw new NotImplementedException();
    public void saveSelectedMonster(short mID) => throw new NotImplementedException();
    public static bool replay(Record record) => throw new NotImplementedException();
    public void saveDeadMonster(int monsterID, int killerID, long playerID) => throw new NotImplementedException();
    public void saveRecShowdown(LinkedList<ShowDownPack> showdownInfos) => throw new NotImplementedException();
    public void uploadRecord(List<PlayerManager.IDAndCount> sortIDACs) => throw new NotImplementedException();
    public void clear() => throw new NotImplementedException();
}
