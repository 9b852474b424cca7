/*
 * Holds the computer opponent's data, read from the JSON text of RobotData.txt on the first use of
 * Instance and then kept. OstrelMonsterLimit derives from FighterPlan and copies a known plan
 * through the constructor, so that setting a field of the copy leaves the loaded plan as it was.
 * The other arrays are reached through the one shared object, so a change to them is seen by every
 * later reader.
 */
namespace Ostrel.Game;

/// <summary>What the computer opponent knows: the fighters it can use, its schedules and its thresholds for spending lumber.</summary>
public class RobotData
{
    public class FighterPlan
    {
        public string monster;

        /// <summary>1, or 2 for the second plan of the same buildable kind.</summary>
        public byte table;
        /// <summary>
        /// OstrelMonsterLimit.getOrder counts the fighters of both these names: with needTheBig
        /// set, one of either is enough to mark the plan as under way.
        /// </summary>
        public string upgradeFrom1;
        public string upgradeFrom2;
        /// <summary>
        /// Read by OstrelMonsterLimit: 0 and 3 are tanks, 1 is output, 2 is an aura, and 4 counts
        /// as tank and output at once.
        /// </summary>
        public byte innerType;
        public byte tech;
        public byte preferPosition;
        public bool indentedPos;
        /// <summary>
        /// MaxValue means no order of its own against a boss: getOrder then falls back to
        /// buildOrder.
        /// </summary>
        public OstrelDef.FightBossOrder buildOrderToFightBoss = OstrelDef.FightBossOrder.MaxValue;
        public byte limitCountRound1;
        public byte limitCount1;
        public byte limitCount2;
        public byte[] cannotBuildInRounds;
        public byte cannotBuildBeforeRound;
        public byte cannotBuildAfterRound;
        public byte noNeedNewBeforeRound;
        /// <summary>
        /// Lets getOrder flip the key's sign bit once a fighter to upgrade from stands: a key of 5
        /// becomes -2147483643 and sorts before plans with keys from 0 up.
        /// </summary>
        public bool needTheBig;
        public bool mustBuildBig;
        public bool afraidOfBoss;
        public bool needHero;
        public byte needMPConsumers;
        public byte needPartners;
        public byte needOutputPartners;
        public byte needNotAuraPartners;
        public int needOutputAttack;
        public int needAttackToBuild;
        public int attackForEachToBuild;
        public byte needTankPartners;
        public int needTankHPForEachToBuild;
        public int noLimitBeforeRound;
        public string exclusiveName1;
        public string exclusiveName2;
        public string exclusiveName3;
        public string exclusiveName4;

        /// <summary>
        /// Must be written out, because the copying constructor takes the implicit one away and
        /// OstrelMonsterLimit's empty constructor needs it.
        /// </summary>
        public FighterPlan()
        {
        }

        /// <summary>
        /// Copies field by field, so a new field of the plan must be added here too, or the copies
        /// hold its default without any error.
        /// </summary>
        public FighterPlan(FighterPlan other)
        {
            monster = other.monster;
            table = other.table;
            upgradeFrom1 = other.upgradeFrom1;
            upgradeFrom2 = other.upgradeFrom2;
            innerType = other.innerType;
            tech = other.tech;
            preferPosition = other.preferPosition;
            indentedPos = other.indentedPos;
            buildOrderToFightBoss = other.buildOrderToFightBoss;
            limitCountRound1 = other.limitCountRound1;
            limitCount1 = other.limitCount1;
            limitCount2 = other.limitCount2;
            // The array itself is shared with the source: writing into it would change both plans.
            cannotBuildInRounds = other.cannotBuildInRounds;
            cannotBuildBeforeRound = other.cannotBuildBeforeRound;
            cannotBuildAfterRound = other.cannotBuildAfterRound;
            noNeedNewBeforeRound = other.noNeedNewBeforeRound;
            needTheBig = other.needTheBig;
            mustBuildBig = other.mustBuildBig;
            afraidOfBoss = other.afraidOfBoss;
            needHero = other.needHero;
            needMPConsumers = other.needMPConsumers;
            needPartners = other.needPartners;
            needOutputPartners = other.needOutputPartners;
            needNotAuraPartners = other.needNotAuraPartners;
            needOutputAttack = other.needOutputAttack;
            needAttackToBuild = other.needAttackToBuild;
            attackForEachToBuild = other.attackForEachToBuild;
            needTankPartners = other.needTankPartners;
            needTankHPForEachToBuild = other.needTankHPForEachToBuild;
            noLimitBeforeRound = other.noLimitBeforeRound;
            exclusiveName1 = other.exclusiveName1;
            exclusiveName2 = other.exclusiveName2;
            exclusiveName3 = other.exclusiveName3;
            exclusiveName4 = other.exclusiveName4;
        }
    }

    public class Schedule
    {
        public string name;
        public int[] values;
    }

    public FighterPlan[] fighters;
    public Schedule[] schedules;
    public string[] woodMonsters;
    public int[] averageLumbers;
    public int[] sendAverageLumbers;

    private static RobotData ins_;

    /// <summary>Loaded once; the same for every battle of the process.</summary>
    public static RobotData Instance => ins_ ??= load();

    /// <summary>
    /// A missing text throws before ins_ is set, so the next use of Instance tries to load again.
    /// </summary>
    private static RobotData load()
    {
        var text = new JsonLoader("RobotData.txt", App.Instance.logicVersion, true).readScriptData()
            ?? throw new InvalidDataException("RobotData.txt is missing or damaged");
        return JsonMapper.ToObject<RobotData>(text);
    }
}
