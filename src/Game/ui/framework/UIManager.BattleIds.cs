namespace Ostrel.Game;

public partial class UIManager
{
    /// <summary>Buttons of the battle screen that the battle switches on and off.</summary>
    public enum EM_BATTLEFIELD_BTN_ID
    {
        BTN_DRAG_CREAT_MONSTER_0 = 0,
        BTN_DRAG_CREAT_MONSTER_1 = 1,
        BTN_DRAG_CREAT_MONSTER_2 = 2,
        BTN_DRAG_CREAT_MONSTER_3 = 3,
        BTN_DRAG_CREAT_MONSTER_4 = 4,
        BTN_DRAG_CREAT_MONSTER_5 = 5,
        BTN_DRAG_CHOOSE_HERO = 6,
        BTN_KING_SKILL = 7,
        BTN_KING_CATCH = 8,
        BTN_KING_TREATMENT = 9,
        BTN_KING_INCREASE_LIFE = 10,
        BTN_KING_INCREASE_ATK = 11,
        BTN_KING_INCREASE_RECOVERY = 12,
    }

    /// <summary>Numbers of the battle screen, and what it warns of.</summary>
    public enum EM_BATTLEFIELD_LABEL_ID
    {
        WAVE_OF_ATTACKS = 0,
        ATTACK_COUNT_DOWN = 1,
        WOOD = 2,
        GAME_MONEY = 3,
        POPULATION = 4,
        TROOPS = 5,
        MONSTER_WEST = 6,
        MONSTER_EAST = 7,
        NO_NEED_TREATMENT_KING = 8,
        NEED_CONTROL_KING_FIRST = 9,
        MOVE_MONSTER_TIMEOUT = 10,
    }

    /// <summary>What flies up over the field.</summary>
    public enum FlyItemType
    {
        Money = 0,
        Wood = 1,
        CrticalStrike = 2,
        DeathBlow = 3,
        Miss = 4,
    }
}
