/*
 * Lists the targets of the guide's click effects; MonsterToBuild and SelectWoodMonster go together
 * with a monster's name that tells which one is meant.
 */
namespace Ostrel.Game;

/// <summary>What the guide can point at.</summary>
public enum ButtonType
{
    UpgradeOnMenu = 0,
    SummonWood = 1,
    HealKing = 2,
    UpgradeKingHealth = 3,
    UpgradeKingAttack = 4,
    UpgradeKingRegeneration = 5,
    BuildLumbermen = 6,
    UpgradeFood = 7,
    UpgradeLumbering = 8,
    OpenPlayerInfo = 9,
    MonsterSlot = 10,
    SelectMonstInSlot = 11,
    SelectWoodMonster = 12,
    MonsterToBuild = 13,
    Prophsy = 14,
}
