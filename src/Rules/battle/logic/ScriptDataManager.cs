using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel;

/// <summary>The game data of one login: loads and checks the battle and goods tables, then answers every lookup.</summary>
public partial class ScriptDataManager
{
    public const string dataFileName = "ScriptData.txt";
    public const string equipmentFileName = "equipment.txt";

    private const int LastPKLevel = -10;

    public readonly Dictionary<string, MonsterBasic> monsterBasicDic = [];

    /// <summary>In the order of the table, which decides the order of the build lists.</summary>
    public readonly OrderedDictionary<short, MonsterBasic> idMonsterBasicDic = [];

    /// <summary>Skills and equipment effects by <see cref="SkillComputer.skillName"/>.</summary>
    public readonly Dictionary<string, SkillComputer> skillDic = [];
    public readonly Dictionary<int, LevelInfo> levelInfoDic = [];
    public readonly Dictionary<int, int> attackToArmorPercentDic = [];
    public readonly ScriptData scriptData;

    /// <summary>Stands for all files that a battle's result depends on, and is another number when one of them has changed.</summary>
    public readonly int fingerprint;

    /// <summary>The common settings that the login brings.</summary>
    public ComPack comData = new();

    /// <summary>Reads the tables of the running logic version.</summary>
    public ScriptDataManager()
        : this(JsonLoader.readTable(dataFileName), JsonLoader.readTable(equipmentFileName))
    {
    }

    /// <summary>A table that fails its checks throws; every fault found on the way is logged with its file and entry.</summary>
    public ScriptDataManager(string battleTable, string goodsTable)
    {
        var file = dataFileName;
        var thread = Environment.CurrentManagedThreadId;
        Logger.assertionFailed += tell;
        try
        {
            scriptData = JsonMapper.ToObject<ScriptData>(battleTable);
            scriptData.loadScriptData(monsterBasicDic, idMonsterBasicDic, skillDic, levelInfoDic, attackToArmorPercentDic);
            file = equipmentFileName;
            goodsData = JsonMapper.ToObject<GoodsData>(goodsTable);
            goodsData.loadEquipmentData(fruitSmeltDic, equipmentDic, true);
            addEquipmentEffects();
            fingerprint = fingerprintOf(battleTable, goodsTable);
        }
        catch (Exception exception)
        {
            throw new InvalidDataException(file + ": " + exception.Message, exception);
        }
        finally
        {
            Logger.assertionFailed -= tell;
        }

        // Battles may run beside.
        void tell(object? fault)
        {
            if (Environment.CurrentManagedThreadId == thread)
            {
                Logger.LogError($"{file}: {fault}");
            }
        }
    }

    /// <summary>Takes tables that are not indexed; the caller fills the indexes that it needs.</summary>
    internal ScriptDataManager(ScriptData scriptData, GoodsData goodsData)
    {
        this.scriptData = scriptData;
        this.goodsData = goodsData;
    }

    private static int fingerprintOf(string battleTable, string goodsTable)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(battleTable));
        hash.AppendData(Encoding.UTF8.GetBytes(goodsTable));
        foreach (var file in new[] { AttackDelayMetaManager.file, MapPlan.fileOf(MapPlan.Small), MapPlan.fileOf(MapPlan.Large) })
        {
            hash.AppendData(Files.ReadAsset(file) ?? []);
        }

        return BinaryPrimitives.ReadInt32LittleEndian(hash.GetHashAndReset());
    }

    [NoCaller("tables come from files")]
    public void initTestData()
    {
    }

    public MonsterBasic? getMonsterBasic(string monsterName)
    {
        if (monsterName != null && monsterBasicDic.TryGetValue(monsterName, out var basic))
        {
            return basic;
        }

        Logger.Assert(false, "Not found:monsterName=" + monsterName);
        return null;
    }

    public MonsterBasic? getMonsterBasic(short mID)
    {
        if (idMonsterBasicDic.TryGetValue(mID, out var basic))
        {
            return basic;
        }

        Logger.Assert(false, "Not found:mID=" + mID);
        return null;
    }

    public SkillComputer? getSkillComputer(string skillName)
    {
        if (skillName != null && skillDic.TryGetValue(skillName, out var skill))
        {
            return skill;
        }

        Logger.Assert(false, "Not found:skillName=" + skillName);
        return null;
    }

    /// <summary>How much of its damage an attack type does against an armour type, in percent; 0 for an unknown pair.</summary>
    public int getAttackToArmor(byte attackType, byte armorType)
    {
        if (!attackToArmorPercentDic.TryGetValue(armorType | attackType << 16, out var percent) || percent == 0)
        {
            Logger.Assert(false, "armorType is illegal:attackType=" + attackType + " armorType=" + armorType);
        }

        return percent;
    }

    public HeroUpgradeInfo? getHeroUpgradeInfo(string name)
    {
        foreach (var info in scriptData.heroUpgradeInfo)
        {
            if (info.name == name)
            {
                return info;
            }
        }

        Logger.Assert(false, "Not found upgradeInfo:name=" + name);
        return null;
    }

    /// <summary>The sides meet in the arena after this round's waves.</summary>
    public bool hasPK(int round) => levelInfoDic.ContainsKey(-round);

    /// <summary>
    /// A copy of a round's record, which the caller may change, as it counts at the table that this process plays at.
    /// </summary>
    public LevelInfo? getLevelInfo(int level)
    {
        if (findLevel(level)?.clone() is not { } copy)
        {
            return null;
        }

        var table = ComputeContext.battleManager.table;
        copy.bulidSec = copy.buildSecOn(largeMap: table is { is1V1Map: false });
        if (table != null && (table.is2V2 || table.isDifficultyTrain))
        {
            copy.troops *= 2;
        }

        return copy;
    }

    /// <summary>The worth of an army that holds against a round's wave, whoever plays where.</summary>
    public int troopsAgainst(int level) => findLevel(level)?.troops ?? 0;

    /// <summary>
    /// PK phases without a record of their own use that of round 10, and rounds beyond the table its last one, so that a battle always
    /// goes on.
    /// </summary>
    private LevelInfo? findLevel(int level)
    {
        if (!levelInfoDic.TryGetValue(level, out var info) && level is < 0 and > LastPKLevel)
        {
            levelInfoDic.TryGetValue(LastPKLevel, out info);
        }

        if (info == null)
        {
            info = levelInfoDic.Values.MaxBy(known => (int)known.level);
            if (info == null || info.level > level)
            {
                Logger.Assert(false, "Not found:level=" + level);
                return null;
            }
        }

        return info;
    }

    /// <summary>The fighter kinds that can be built, in one list for each of the six tiers.</summary>
    public List<MonsterBasic>[] getBuildMonsters()
    {
        List<MonsterBasic>[] tiers = [[], [], [], [], [], []];
        foreach (var (_, basic) in idMonsterBasicDic)
        {
            if (basic.type == MonsterBasic.PlayerType && basic.level >= 1 && basic.level <= tiers.Length)
            {
                tiers[basic.level - 1].Add(basic);
            }
        }

        return tiers;
    }

    /// <summary>Each piece of equipment acts through a skill of its own name, numbered after the skills of the battle table.</summary>
    private void addEquipmentEffects()
    {
        foreach (var equipment in goodsData.equipments ?? [])
        {
            if (equipmentDic[equipment.getID()] != equipment)
            {
                continue;
            }

            var effect = EquipmentComputerFactory.createEquipmentComputer(equipment.type, equipment.position)
                ?? throw new InvalidDataException("equipment " + equipment.name + ": no effect for type=" + equipment.type + " position=" + equipment.position);
            effect.equipment = equipment;
            effect.skillName = equipment.name;
            scriptData.checkSkillComputer(effect, skillDic);
        }
    }
}
