namespace Ostrel.Game;

/// <summary>The only thing that can be done while the guide waits for it.</summary>
public enum BlockForWhat
{
    BuildMonster = 0,
    UpgradeMonster = 1,
    MoveMonster = 2,
    BuildLumberman = 3,
    UpgradeFood = 4,
    UpgradeLumbering = 5,
    UpgradeKing = 6,
    HealKing = 7,
    PlayerInfo = 8,
    OpenMonsterSlot = 9,
    SummonWood = 10,
    Prophsy = 11,
}
