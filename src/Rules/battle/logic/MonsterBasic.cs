namespace Ostrel;

/// <summary>One kind of monster. All monsters of the kind share the record from one login to the next.</summary>
[FromData]
public class MonsterBasic
{
    /// <summary>The values of <see cref="type"/>.</summary>
    public static class Type
    {
        public const byte HERO = 0;
        public const byte PLAYER_MONSTER = 1;
        public const byte COMPUTER_MONSTER = 2;
        public const byte LOWER_WOOD_MONSTER = 3;
        public const byte UPPER_WOOD_MONSTER = 4;
        public const byte BOSS = 5;
        public const byte KING = 6;
        public const byte SUMMON_MONSTER = 7;
    }

    public const byte HeroType = Type.HERO;
    public const byte PlayerType = Type.PLAYER_MONSTER;
    public const byte SummonType = Type.SUMMON_MONSTER;

    public const int SKILL_TO_SELF = 0;
    public const int SKILL_TO_FIRENDS = 1;
    public const int SKILL_TO_NEUTRALS = 2;
    public const int SKILL_TO_ALL = 3;

    public const int GROUND = 0;
    public const int AIR = 1;
    public const int NEAR = 1;
    public const int FAR = 2;

    private ProtectedInt _minAttack = 0;
    private ProtectedInt _maxAttack = 0;
    private ProtectedInt hitPoints = 0;

    public string name = "";
    public byte type;

    /// <summary>The tier of a kind that can be built; 0 for a form that only an upgrade reaches.</summary>
    public byte level;
    public byte ethnicID;
    public ProtectedInt mp = 0;
    public ProtectedInt armor = 0;
    public ProtectedInt mpRecover = 0;
    public ProtectedInt hpRecover = 0;
    public byte attackType;
    public byte armorType;

    /// <summary>Milliseconds between two attacks.</summary>
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 650;

    /// <summary>In range units of 30 logic units.</summary>
    public ProtectedInt attackRange = 0;

    /// <summary>Body radius in half grid cells.</summary>
    public ProtectedInt attackRadius = 3;
    public ProtectedInt food = 0;
    public ProtectedInt gold = 0;
    public ProtectedInt lumber = 0;
    public byte magicImmunity;
    public byte farOrNear;
    public byte landOrAir;

    /// <summary>What the sale of a fighter returns that has not fought yet.</summary>
    public ProtectedInt destroyGold = 0;
    public ProtectedInt destroyFood = 0;

    /// <summary>The kind's number in messages and records; 0 for kinds that neither names by number.</summary>
    public short mID;
    public string[]? skillNames;
    public string[]? upgradeMonsterNames;

    /// <summary>A hero's values by level, filled when the first hero of the kind is built.</summary>
    public HeroUpgradeInfo? upgradeInfo;

    /// <summary>Logic frames until an attack takes effect, from the agent timing table.</summary>
    public ProtectedInt delayFrame = 0;

    /// <summary>Speed of the projectile, from the agent timing table; 0 lands after the fixed delay alone.</summary>
    public ProtectedInt speed = 0;

    /// <summary>The kind whose upgrade this one is; statistics follow it to the one that was built.</summary>
    public MonsterBasic? parentBasic;

    public ProtectedInt minAttack { get => _minAttack; set => _minAttack = value; }
    public ProtectedInt maxAttack { get => _maxAttack; set => _maxAttack = value; }
    public ProtectedInt hp { get => hitPoints; set => hitPoints = value; }

    public bool isHero => type == Type.HERO;
    public bool isPlayerMonster => type is Type.HERO or Type.PLAYER_MONSTER;
    public bool isSystemMonster => type is >= Type.COMPUTER_MONSTER and <= Type.BOSS;
    public bool isWoodMonster => type is Type.LOWER_WOOD_MONSTER or Type.UPPER_WOOD_MONSTER;
}
