namespace Ostrel;

public static partial class OstrelDef
{
    /// <summary>One computer player.</summary>
    public class RobotPlayer
    {
        public long playerID;
        public byte position;
        public ListIF<OstrelMonster> monsters;
        public OstrelInfo linfo = new();

        /// <summary>Whether the build area is mirrored; negative until the position search chooses.</summary>
        public IntRe referX = new() { re = -1 };

        /// <summary>The first row that the position search uses; negative until it chooses.</summary>
        public IntRe referZ = new() { re = -1 };

        /// <summary>The step that a player has reached in the plan of <see cref="kulouOrders"/>; negative without one.</summary>
        public IntRe kulouI = new() { re = -1 };
        public KulouInfo[] kulouOrders = null!;
        public DifficultyLevel difficultyLevel;
        public int waitSecToStartBuild;
        public WoodUse wu;

        /// <summary>A small number that varies the play of one player from the next.</summary>
        public long enterMS;
        public int logicVersion;
        public int ruleID;
        public int[] XBorders = null!;
        public int[] ZBorders = null!;

        public RobotPlayer(long p, byte pos, int logicversion, int ruleid, OstrelTableIF ltable, DifficultyLevel dl)
        {
            enterMS = ltable.nowMS() + pos;
            playerID = p;
            position = pos;
            logicVersion = logicversion;
            ruleID = ruleid;
            difficultyLevel = dl;
            monsters = ltable.newList<OstrelMonster>();
            waitSecToStartBuild = ltable.isTutorial() ? 1 : (int)(enterMS % 10) + 3;
            wu = new WoodUse(ltable);
        }

        /// <summary>Upgrades give a fighter another number, and leave him where he stands.</summary>
        public bool has(int monsterID, int x, int z)
        {
            for (var i = 0; i < monsters.count(); i++)
            {
                if (monsters.get(i) is var fighter && (fighter.monsterID == monsterID || (fighter.posX, fighter.posZ) == (x, z)))
                {
                    return true;
                }
            }

            return false;
        }

        /// <summary>Whether the player builds against a boss in its current round.</summary>
        public bool fightBoss(OstrelTableIF ltable) => linfo.round switch
        {
            var round when round % 10 is 0 or 9 => true,
            8 => poor(ltable, 240),
            17 or 18 => poor(ltable, 1000),
            _ => false,
        };

        private bool poor(OstrelTableIF ltable, int lumber) =>
            ltable.getAverageLumber(playerID, true) < lumber && ltable.enemyWoodlumbersInStagingArea(playerID) < lumber;
    }

    /// <summary>The running summary of one computer player's army and purse.</summary>
    public class OstrelInfo
    {
        public int round;
        public byte step;
        public int count;
        public int tankCount;
        public int outputCount;
        public int auraCount;
        public int tankHP;
        public int outputAttack;
        public int hp;
        public int attack;
        public int freeFood;
        public int gold;
        public bool bigTech1;
        public bool waitingToBeGig;

        /// <summary>The pace of technology and lumberjacks; smaller is faster.</summary>
        public byte averageTech;
        public bool longluanlingzhu1;
        public bool round5;
        public bool xueshanfeihu8;
        public HashIF<string, int>? eachNameCount1;
        public HashIF<string, int>? eachNameCount2;
        public int lastBuildRound;
        public int MPConsumers;
        public int canBuildChanged;
        public int noNeedNewBeforeRound;
        public bool needHero;
        public bool heroBuilt;

        public int getCount(byte sequenceID, string? name) => name == null ? 0 : counts(sequenceID)?.find(name, 0) ?? 0;

        public void setCount(OstrelTableIF ltable, byte sequenceID, string name, int count)
        {
            switch (sequenceID)
            {
                case 1:
                    (eachNameCount1 ??= ltable.newHash<string, int>()).put(name, count);
                    break;
                case 2:
                    (eachNameCount2 ??= ltable.newHash<string, int>()).put(name, count);
                    break;
                default:
                    ltable.check(false);
                    break;
            }
        }

        public int removeCount(byte sequenceID, string name) => name == null ? 0 : counts(sequenceID)?.remove(name, 0) ?? 0;

        public bool exists(string name) => eachNameCount1?.exists(name) == true || eachNameCount2?.exists(name) == true;

        private HashIF<string, int>? counts(byte sequenceID) => sequenceID switch { 1 => eachNameCount1, 2 => eachNameCount2, _ => null };
    }
}
