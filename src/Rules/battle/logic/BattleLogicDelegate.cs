namespace Ostrel;

/// <summary>Where the logic tells the seats' logic twins of new units and rounds. Runs on the logic thread.</summary>
public sealed class BattleLogicDelegate
{
    public delegate void CreateMonster(Monster monster);
    public delegate void UpgradeMonster(Monster fromMonster, Monster toMonster);
    public delegate void MoveMonster(Monster monster, AstarDef.V2 posV2);
    public delegate void CreateSprite(Sprite sprite);
    public delegate void RoundStart(LevelInfo startInfo, byte step);
    public delegate void ComputerMonster(long playerID, List<Monster>? computerMonsters, List<Monster>? woodMonsters);

    public CreateMonster? createMonster_;
    public UpgradeMonster? upgradeMonster_;
    public MoveMonster? moveMonster_;
    public CreateSprite? createSprite_;
    public RoundStart? start_;
    public ComputerMonster? computerMonster_;

    public static BattleLogicDelegate Instance => Battle.Current.events;

    public void createMonster(Monster monster) => createMonster_?.Invoke(monster);

    public void upgradeMonster(Monster fromMonster, Monster toMonster) => upgradeMonster_?.Invoke(fromMonster, toMonster);

    public void moveMonster(Monster monster, AstarDef.V2 posV2) => moveMonster_?.Invoke(monster, posV2);

    public void createSprite(Sprite sprite) => createSprite_?.Invoke(sprite);

    public void startRound(LevelInfo startInfo, byte step) => start_?.Invoke(startInfo, step);

    /// <summary>The monsters that enter a player's lane. The lists are the caller's: handlers copy what they keep.</summary>
    public void showComputerMonster(long playerID, List<Monster>? computerMonsters, List<Monster>? woodMonsters)
    {
        computerMonsters?.Sort();
        woodMonsters?.Sort();
        computerMonster_?.Invoke(playerID, computerMonsters, woodMonsters);
    }
}
