using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// One unit of the battle: a fighter, hero, creep, boss, wood monster, summoned unit or king. Its kind's record holds what
/// never changes; the monster holds the rest. It belongs to the logic thread, but for what the view asks of it.
/// </summary>
public partial class Monster : LogicObject, IDisposable, IComparable<Monster>
{
    /// <summary>What a skill notice is about.</summary>
    public enum SkillType
    {
        kNormal,
        kMiss,
        kCrit,
        kSummonFront,
        kSummonBack,
        kShock,
        kFreeze,
        kFreezeSelf,
        kNet,
        kChangeTarget,
    }

    /// <summary>Who declares the monster dead.</summary>
    public enum DeadCaller
    {
        AddRhp,
        Skill,
        Network,
        Remove,
    }

    /// <summary>Height of the staging area.</summary>
    public const int SPOffsetY = -8500;

    /// <summary>Unique on the table; 1 and 2 are the kings of the east and the west.</summary>
    public int monsterID;

    /// <summary>Id, kind and type in one, for log lines.</summary>
    public string name;
    public MonsterBasic monsterBasic;

    /// <summary>The seat that built the monster.</summary>
    public byte builderPos;

    /// <summary>The seat on whose lane it is; 0 for none.</summary>
    public byte sendToPlayerPos_;

    public ProtectedInt hp = 0;
    public ProtectedInt mp = 0;
    public ProtectedInt residualHP_ = 0;
    public ProtectedInt residualMP_ = 0;
    public ProtectedInt minAttack = 0;
    public ProtectedInt maxAttack = 0;
    public ProtectedInt moveSpeed = 0;

    /// <summary>Milliseconds between two attacks.</summary>
    public ProtectedInt attackRate = 0;
    public ProtectedInt attackRange = 0;

    /// <summary>A hero's level; 1 for all others.</summary>
    public ProtectedInt level = 1;
    public ProtectedInt lumber = 0;

    public bool dead_;

    /// <summary>The monster has been through a round's reset, so it sells for less.</summary>
    public bool isUsed;

    /// <summary>When a creep was sent that waited before my game was started again, by the server's clock in milliseconds.</summary>
    public long sentAt;

    /// <summary>It has passed the lanes and heads for the king.</summary>
    public bool leaked;

    /// <summary>Its player has sold it and the answer is on its way: it takes no more orders.</summary>
    public bool isSold;

    /// <summary>An upgrade replaces it; the record of the battle tells this from a sale.</summary>
    public bool isUpgrade;

    /// <summary>Attacks since the last reset.</summary>
    public int attackCount;

    /// <summary>Attacks on a king that were reported to the server.</summary>
    public short attackKingCount;

    /// <summary>The monster that summoned this one, and those that it summoned itself.</summary>
    public Monster? parent;
    public List<Monster>? summonMonsters;

    /// <summary>Whose skill acted on it last. It gets the credit for a death without a direct source.</summary>
    public Monster? lastMonster;
    public Monster? imFighting;
    public Monster? lastFightedBy;

    /// <summary>How often the view search looked for this monster.</summary>
    public int viewSearched;
    public int lastSnowStormFrame;

    /// <summary>Changes every hit-point change that this monster causes in a battle against the computer.</summary>
    public Func<int, int>? adjustDamage;

    /// <summary>Logs this monster's moves.</summary>
    public bool debug;
    public byte dotColor = 255;

    /// <summary>The side follows from ids and seats, so <paramref name="kingPosParam"/> is not used.</summary>
    public Monster(int id, MonsterBasic basic, KingPos kingPosParam, byte pos)
    {
        monsterID = id;
        monsterBasic = basic;
        builderPos = pos;
        sendToPlayerPos_ = basic.isWoodMonster ? (byte)0 : pos;
        takeBasicLife();
        attackRate = basic.attackRate;
        moveSpeed = basic.moveSpeed;
        attackRange = basic.attackRange;
        position_ = new MonsterPosition(basic, id);
        name = id + "_" + basic.name + "_" + basic.type;
        Logger.Assert(isKing || moveSpeed >= 1, name + " moveSpeed=" + moveSpeed);
        Logger.Assert(attackRange >= 1, name + " attackRange=" + attackRange);
    }

    public bool isHero => monsterBasic.type == MonsterBasic.Type.HERO;
    public bool isPlayerMonster => monsterBasic.isPlayerMonster;
    public bool isComputerMonster => monsterBasic.type is MonsterBasic.Type.COMPUTER_MONSTER or MonsterBasic.Type.BOSS;
    public bool isSystemMonster => monsterBasic.isSystemMonster;
    public bool isWoodMonster => monsterBasic.isWoodMonster;
    public bool isBoss => monsterBasic.type == MonsterBasic.Type.BOSS;
    public bool isKing => monsterBasic.type == MonsterBasic.Type.KING;
    public bool isSummonMonster => monsterBasic.type == MonsterBasic.Type.SUMMON_MONSTER;

    /// <summary>It counts for the end of a round.</summary>
    public bool isCountMonster => isPlayerMonster || isSummonMonster;

    /// <summary>The table removes it when it dies.</summary>
    public bool isClearMonster => isSystemMonster || isSummonMonster;
    public bool isMagicImmune => monsterBasic.magicImmunity == 1;

    public string basicName => monsterBasic.name;
    public int basicType => monsterBasic.type;
    public int basicArmor => monsterBasic.armor;
    public byte basicArmorType => monsterBasic.armorType;
    public byte basicAttackType => monsterBasic.attackType;
    public string[]? basicSkillNames => monsterBasic.skillNames;
    public int basicGold => monsterBasic.gold;
    [NoCaller("the kind's own numbers, for panels")]
    public int basicFood => monsterBasic.food;
    public int basicLumber => monsterBasic.lumber;
    public int basicHP => monsterBasic.hp;
    [NoCaller("the kind's own numbers, for panels")]
    public int basicMP => monsterBasic.mp;
    public byte basicLandOrAir => monsterBasic.landOrAir;
    public byte basicFarOrNear => monsterBasic.farOrNear;
    [NoCaller("the kind's own numbers, for panels")]
    public int[]? basicUpgradeInfoHps => monsterBasic.upgradeInfo?.hps;
    [NoCaller("the kind's own numbers, for panels")]
    public int[]? basicUpgradeInfoGolds => monsterBasic.upgradeInfo?.golds;
    [NoCaller("the kind's own numbers, for panels")]
    public int[]? basicUpgradeInfoTroops => monsterBasic.upgradeInfo?.troops;
    [NoCaller("the kind's own numbers, for panels")]
    public int[]? basicUpgradeInfoFoods => monsterBasic.upgradeInfo?.foods;

    /// <summary>Never 1 and never above 9, which path finding can't place.</summary>
    public int basicAttackRadius
    {
        get
        {
            const int KingRadius = 8;
            if (isKing)
            {
                return KingRadius;
            }

            int radius = monsterBasic.attackRadius;
            Logger.Assert(radius is not 1 and < 10, name);
            return radius == 1 ? 2 : Math.Min(radius, 9);
        }
    }

    public byte sendToPlayerPos => sendToPlayerPos_;

    /// <summary>A creep belongs to the side that its lane's player fights.</summary>
    public KingPos kingPos
    {
        get
        {
            if (isSystemMonster && sendToPlayerPos_ != 0)
            {
                return sendToPlayerPos_ < 5 ? KingPos.East : KingPos.West;
            }

            if (monsterID is (int)KingPos.East or (int)KingPos.West)
            {
                return (KingPos)monsterID;
            }

            return builderPos < 5 ? KingPos.West : KingPos.East;
        }
    }

    /// <summary>Sends a wood monster against a seat.</summary>
    public void changeToPlayerPos(byte v, int caller, bool isSaveRecord)
    {
        sendToPlayerPos_ = v;
        if (isSaveRecord)
        {
            ComputeContext.battleManager.table?.recorder?.saveRecWoodMonsterPos(monsterID, v);
        }

        Logger.Log($"changeToPlayerPos {name} to:{v} by:{caller}");
    }

    /// <summary>Makes the monster as good as new, but for what equipment and build-time skills gave it.</summary>
    public virtual void resetField()
    {
        takeBasicLife();
        resetBaseField();
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{name} HP:{hp} hpChangeRate:{hpChangeRate} minAttack:{minAttack} maxAttack:{maxAttack} moveSpeed:{moveSpeed} mp:{mp} mpChangeRate:{mpChangeRate} pos:{logicPosV2} eulerAngleY:{eulerAngleY}");
        }
    }

    /// <summary>The part of the reset that heroes and kings share.</summary>
    protected void resetBaseField()
    {
        armorPoint_ = 0;
        attackPoint = 0;
        attackPercent_ = 0;
        speedPercent_ = 0;
        attackRatePercent_ = 0;
        suckBloodPercent_ = 0;
        bouncePercent_ = 0;
        farBouncePercent_ = 0;
        dodgePercent = 0;
        attackCount = 0;
        attackRate = monsterBasic.attackRate;
        moveSpeed = monsterBasic.moveSpeed;
        attackRange = monsterBasic.attackRange;
        dead_ = false;
        isUsed = true;
        isSold = false;
        lastMonster = null;
        surplusChangeMP = 0;
        mpChangePercent = 0;
        timeLimitCount = 0;
        lastSnowStormFrame = 0;
        summonMonsters?.Clear();

        // The effects first: with them the skills would take back from the monster what it has lost already.
        releaseSkillInfos();
        resetSkill();

        // What still waits to be given back to the monster, or to reach it, belongs to the effects that are gone.
        var battle = ComputeContext.battleManager;
        battle.skillManager?.forget(this);
        battle.pendingManager?.forgetSkills(this);
    }

    public override Monster getMonster() => this;

    public override string ToString() => name;

    public int CompareTo(Monster? other) => other == null ? 1 : monsterID.CompareTo(other.monsterID);

    public void Dispose() => GC.SuppressFinalize(this);

    /// <summary>The worn equipment, its set's aura and the name of the set's view effect: heroes only.</summary>
    public virtual void putOnEquipments()
    {
    }

    [NoCaller("for panels that show what a fighter wears")]
    public virtual List<Equipment>? getEquipments() => null;

    public virtual string? getEquipmentAura() => null;

    public virtual string? getEffectName() => null;

    public virtual void upgrade(int heroLevel, HeroEquipmentPack? equipmentPack, V2 posV2, bool buildMoveEnd)
    {
    }

    public virtual PlayerMonsterPack toPack(V2 pos)
    {
        if (pos != logicPosV2)
        {
            Logger.Assert(false, "should updatePosition() to make UI position same as Logic position");
            pos = logicPosV2;
        }

        return new PlayerMonsterPack { id_ = monsterID, name_ = basicName, xpoint_ = pos.x, zpoint_ = pos.z, level_ = (byte)level };
    }

    public virtual PlayerMonsterPosPack toPosPack() => new() { id_ = monsterID, xpoint_ = logicPosV2.x, zpoint_ = logicPosV2.z };

    public WoodMonsterPack toWoodPack() => new() { id_ = monsterID, name_ = basicName, battletowhompos_ = sendToPlayerPos };

    private void takeBasicLife()
    {
        hp = monsterBasic.hp;
        mp = monsterBasic.mp;
        residualHP_ = hp;
        residualMP = mp;
        minAttack = monsterBasic.minAttack;
        maxAttack = monsterBasic.maxAttack;
        hpChangeRate_ = monsterBasic.hpRecover;
        mpChangeRate = monsterBasic.mpRecover;
    }
}
