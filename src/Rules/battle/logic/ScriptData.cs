/*
 * Turns the deserialized table into the lookups that a battle uses, writing into dictionaries that
 * the caller owns and passes in. loadScriptData runs the steps in a fixed order: fighters must be
 * indexed before upgrades and creeps can refer to them by name, and single skills are numbered
 * before those in arrays. Faults come in two grades: Logger.Assert alone reports a record and the
 * load goes on, while fault reports and gives an exception that ends it. The skill counter
 * outlives the load, because ScriptDataManager then passes its equipment effects through
 * checkSkillComputer too.
 */
namespace Ostrel;

/// <summary>
/// The battle table as its file holds it. Loading checks every record, numbers the skills and fills the indexes of the
/// <see cref="ScriptDataManager"/>.
/// </summary>
[FromData]
public partial class ScriptData
{
    /// <summary>
    /// Both bounds belong to the range that checkRanges accepts for a fighter's armour.
    /// </summary>
    public const byte MinArmorType = 1;
    public const byte MaxArmorType = 6;

    public MonsterBasic[] playerMonsterBasics;
    public MonsterBasic[] heroBasics;
    public MonsterBasic[] woodBasics;
    public MonsterBasic[] computerMonsterBasics;
    public MonsterBasic[] kingBasics;
    public LevelInfo[] levelInfos;
    public AttackArmor[] attackArmors;
    public WoodMonsterInfo[] woodMonsterInfos;
    public HeroUpgradeInfo[] heroUpgradeInfo;
    public KingInfo kingUpgradeInfo;
    public SpriteInfo spriteInfo;

    /// <summary>
    /// The last id given out. It is raised before use, so the first skill gets 1 and 0 is never
    /// assigned.
    /// </summary>
    private int skillCount;

    /// <summary>Each kind of creep from its round on.</summary>
    public bool isOffered(string creep, int round) => Array.Exists(woodMonsterInfos, kind => kind.monsterName == creep && kind.unlockRound <= round);

    /// <summary>All clients of a battle must number the skills alike, so the order of this load is part of the rules.</summary>
    public void loadScriptData(
        Dictionary<string, MonsterBasic> monsterBasicDic,
        OrderedDictionary<short, MonsterBasic> idMonsterBasicDic,
        Dictionary<string, SkillComputer> skillDic,
        Dictionary<int, LevelInfo> levelInfoDic,
        Dictionary<int, int> attackToArmorPercentDic)
    {
        foreach (var skill in singleSkills())
        {
            checkSkillComputer(skill, skillDic);
        }

        var arrays = skillArrays();
        // Stands before the fighters and rounds, so an empty array stops the load before they are
        // indexed.
        checkSkillArrays(arrays);
        // The order decides which record wins a shared name: a player's fighter comes before a
        // king. It also sets the order of idMonsterBasicDic, from which the build lists are made.
        foreach (var basics in new[] { playerMonsterBasics, computerMonsterBasics, woodBasics, heroBasics, kingBasics })
        {
            foreach (var basic in basics)
            {
                addMonsterBasic(monsterBasicDic, idMonsterBasicDic, basic);
            }
        }

        // Needs the fighters of all five sets in the dictionary, since a name that isn't there yet
        // would get no parent.
        joinUpgrades(monsterBasicDic);
        foreach (var info in levelInfos)
        {
            // The first record of a level wins; a later one is skipped before its own check.
            if (levelInfoDic.ContainsKey(info.level))
            {
                Logger.Assert(false, "Key is exists:name=" + info.level);
                continue;
            }

            info.checkField();
            // PK phases lie under negative levels: hasPK(10) looks for the key -10.
            levelInfoDic.Add(info.level, info);
        }

        foreach (var offer in woodMonsterInfos)
        {
            addWoodMonster(monsterBasicDic, offer);
        }

        foreach (var pair in attackArmors)
        {
            pair.checkField();
            // Packs both types into one key, the attack type above the lower 16 bits: attack 2
            // against armour 3 gives 131072 + 3 = 131075. getAttackToArmor builds the same key, so
            // the two must change together. A repeated pair keeps its first percentage.
            if (!attackToArmorPercentDic.TryAdd(pair.armorType | pair.attackType << 16, pair.percent))
            {
                Logger.Assert(false, "Key is exists:attackArmor.attackType=" + pair.attackType + " attackArmor.armorType=" + pair.armorType);
            }
        }

        foreach (var (_, skills) in arrays)
        {
            addSkillComputers(skills, skillDic);
        }
    }

    /// <summary>Checks one prototype and gives it the next skill id.</summary>
    public void checkSkillComputer(SkillComputer skillComputer, Dictionary<string, SkillComputer> skillDic)
    {
        if (skillComputer == null || !skillComputer.check())
        {
            throw fault("Skill data is error:skillComputer=" + (skillComputer == null ? "" : skillComputer.GetType().Name + " " + skillComputer.skillName));
        }

        if (skillDic.ContainsKey(skillComputer.skillName))
        {
            // Names must differ across single skills, arrays and equipment effects, as all of them
            // share this dictionary.
            throw fault("SkillName is repeat:skillID=" + skillComputer.skillID + " skillName=" + skillComputer.skillName);
        }

        AttackDelayMetaManager.getAgentMeta(skillComputer.skillName, out var delayTime, out _);
        skillComputer.skillID = ++skillCount;
        // Zero leaves the delayFrame that the prototype already has; any other delay is converted
        // from time to update steps.
        if (delayTime != 0)
        {
            skillComputer.delayFrame = delayTime / ComputeContext.FIX_UPDATE_TIME;
        }

        skillDic.Add(skillComputer.skillName, skillComputer);
    }

    public void addSkillComputers(SkillComputer[] skillComputers, Dictionary<string, SkillComputer> skillDic)
    {
        foreach (var skill in skillComputers)
        {
            checkSkillComputer(skill, skillDic);
        }
    }

    public static bool isEmpty(SkillComputer[]? skillComputers) => skillComputers is not { Length: > 0 };

    /// <summary>Values out of their range are reported and kept; of two kinds with one name the first wins.</summary>
    public void addMonsterBasic(Dictionary<string, MonsterBasic> monsterBasicDic, OrderedDictionary<short, MonsterBasic> idMonsterBasicDic, MonsterBasic basic)
    {
        if (string.IsNullOrEmpty(basic.name))
        {
            throw fault("name=" + basic.name);
        }

        if (monsterBasicDic.ContainsKey(basic.name))
        {
            Logger.Assert(false, "Key is exists:name=" + basic.name);
            // The dropped record is left out of the id index as well, and its ranges go unchecked.
            return;
        }

        checkRanges(basic);
        AttackDelayMetaManager.getAgentMeta(basic.name, out var delayTime, out var speed);
        // Set in every case, unlike delayFrame below, which a delay of 0 leaves alone.
        basic.speed = speed;
        Logger.Log($"Effect:name={basic.name} speed={speed} delayTime={delayTime} level={basic.level}");
        if (delayTime != 0)
        {
            basic.delayFrame = delayTime / ComputeContext.FIX_UPDATE_TIME;
        }

        monsterBasicDic.Add(basic.name, basic);
        // A fighter whose mID is 0 or less is found by name only. Two fighters with one positive
        // mID end the load, as an id must lead to a single kind.
        if (basic.mID > 0 && !idMonsterBasicDic.TryAdd(basic.mID, basic))
        {
            throw fault("name=" + basic.name + " mID=" + basic.mID + " is taken by " + idMonsterBasicDic[basic.mID].name);
        }
    }

    /// <summary>Also who comes back to a battle, and sees upgraded fighters only, knows as what they were built.</summary>
    private void joinUpgrades(Dictionary<string, MonsterBasic> monsterBasicDic)
    {
        // If A lists B among its upgrades, B gets A as parentBasic. When two fighters list the
        // same upgrade, the later one in the table stays its parent. Names without a fighter are
        // passed over.
        foreach (var basic in playerMonsterBasics)
        {
            foreach (var name in basic.upgradeMonsterNames ?? [])
            {
                if (monsterBasicDic.TryGetValue(name, out var next))
                {
                    next.parentBasic = basic;
                }
            }
        }
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers write throw and the compiler
    /// knows that the path ends there.
    /// </summary>
    private static InvalidDataException fault(string text)
    {
        Logger.Assert(false, text);
        return new InvalidDataException(text);
    }

    /// <summary>The shock wave's array alone may be empty: kings have theirs elsewhere, and fighters can do without.</summary>
    private void checkSkillArrays((string key, SkillComputer[] skills)[] arrays)
    {
        if (arrays.Any(static entry => entry.key != nameof(shockWave) && isEmpty(entry.skills)))
        {
            Logger.Assert(false, string.Join(" ", arrays.Select(entry => entry.key + "=" + entry.skills.Length)));
            throw new InvalidDataException("scriptData is error");
        }
    }

    private static void addWoodMonster(Dictionary<string, MonsterBasic> monsterBasicDic, WoodMonsterInfo offer)
    {
        offer.checkField();
        if (!monsterBasicDic.TryGetValue(offer.monsterName ?? "", out var basic))
        {
            throw fault("MonsterName=" + offer.monsterName);
        }

        // Type and prices are taken from the fighter and replace whatever the offer held, so the
        // two agree after loading.
        offer.type = basic.type;
        offer.gold = basic.gold;
        offer.lumber = basic.lumber;
        offer.curCount = offer.count;
    }

    private static void checkRanges(MonsterBasic basic)
    {
        // Both bounds are allowed. An armorType of 7 on a fighter named X is reported as "name=X
        // armorType=7".
        void check(string label, int value, int least, int most) =>
            Logger.Assert(value >= least && value <= most, "name=" + basic.name + label + value);

        check(" armorType=", basic.armorType, MinArmorType, MaxArmorType);
        check(" attackType=", basic.attackType, 1, 5);
        check(" armor=", basic.armor, 0, 100);
        check(" attackRate=", basic.attackRate, 100, 3000);
        check(" attackRange=", basic.attackRange, 0, 3000);
        check(" attackRadius=", basic.attackRadius, 0, 9);
        check(" farOrNear=", basic.farOrNear, MonsterBasic.NEAR, MonsterBasic.FAR);
        check(" landOrAir=", basic.landOrAir, MonsterBasic.GROUND, MonsterBasic.AIR);
        check(" gold=", basic.gold, 0, 10000);
        check(" destroyGold=", basic.destroyGold, 0, 30000);
        check(" destroyFood=", basic.destroyFood, 0, 100);
        check(" food=", basic.food, 0, 100);
        check(" hpRecover=", basic.hpRecover, 0, 10000);
        check(" mpRecover=", basic.mpRecover, 0, 10000);
        check(" lumber=", basic.lumber, 0, 50000);
        check(" magicImmunity=", basic.magicImmunity, 0, 1);
        check(" minAttack=", basic.minAttack, 0, 100000);
        check(" maxAttack=", basic.maxAttack, 0, 100000);
        Logger.Assert(basic.minAttack <= basic.maxAttack, "name=" + basic.name + " minAttack=" + basic.minAttack + " maxAttack=" + basic.maxAttack);
        check(" moveSpeed=", basic.moveSpeed, 100, 1200);
        check(" mp=", basic.mp, 0, 1000000);
        check(" hp=", basic.hp, 0, 1000000);
        check(" type=", basic.type, 0, MonsterBasic.SummonType);
        // Only fighters of the player's type must have an id; for the others 0 is no fault.
        if (basic.type == MonsterBasic.PlayerType)
        {
            check(" mID=", basic.mID, 1, short.MaxValue);
        }
    }
}
