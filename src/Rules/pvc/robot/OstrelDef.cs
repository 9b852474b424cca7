namespace Ostrel;

/// <summary>The computer opponent's own records.</summary>
public static partial class OstrelDef
{
    public enum DifficultyLevel { Idiot, Easy, Normal, Hard }

    /// <summary>The order in which fighters are wanted against a boss.</summary>
    public enum FightBossOrder
    {
        EHun, NvWu, ShouRenShuShi, ChaiLang, ShiGuangZhiShu, SaManShenShi, KulouGong, BuLuoRen, MengMa, QiShi, MoJianShi, DaJiaoGuai,
        KeMoDuo, JiaoYing, FengHuang, ShouWangZhe, XueGuai, BingShen, ShiShiGui, KulouWang, QiangBing, XiaoGui, FeiLong, DaSiLing,
        MoRiZhanChe, GuLong, TuJiTanKe, ShiJiu, ShangJiang, ZhanZhengFeiJi, NormalValue, HeiAnFaShi, JiuTouShe, YanWang, YeRen,
        XiongMaoRen, YingHun, MaxValue,
    }

    /// <summary>One monster kind as the robot sees it.</summary>
    public class MonsterBasic
    {
        public string name = null!;
        public byte type;
        public int food;
        public int gold;
        public int averageAttack;
        public int attackRate;
        public int attackRange;
        public int hp;
        public int moveSpeed;
        public int lumber;

        /// <summary>Damage in a thousand attack times: what the robot compares damage dealers by.</summary>
        public int output => averageAttack * 1000 / attackRate;
    }

    /// <summary>Costs and limits of lumberjacks, technology and food.</summary>
    public class SpriteInfo
    {
        public int buildGold;
        public int maxSprites;
        public int maxTechs;
        public int buildSpriteNeedTroop;
        public int[] upTechNeedLumber = null!;
        public int[] upTechNeedGold = null!;
        public int[] upTechNeedTroop = null!;
        public int upFoodNeedLumber;
        public int upFoodNeedGold;
    }

    public class KingInfo
    {
        public int maxUPAttackCount;
        public int maxUPHPCount;
        public int maxUPHPRecoverCount;
        public int upAttackNeedLumber;
        public int upHPNeedLumber;
        public int upHPRecoverNeedLumber;
    }

    /// <summary>A king at the moment of the question.</summary>
    public struct OstrelKing
    {
        public byte curAttackLV;
        public byte curHPRecoverLV;
        public byte curHPLV;
        public int residualHP;
        public int hp;
    }

    public interface HashIF<Key, Value>
        where Key : notnull
    {
        void put(Key k, Value v);
        Value? find(Key k, Value? returnVIfNotFound);
        bool exists(Key k);
        Value? remove(Key k, Value? returnVIfNotFound);
    }

    public interface ListIF<Value>
    {
        void add(Value v);
        void remove(int i);
        int count();
        Value get(int i);
        void clear();
    }

    /// <summary>Gives its values in ascending key order.</summary>
    public interface SortedIF<Key, Value>
        where Key : notnull
    {
        void put(Key k, Value v);
        bool exists(Key k);
        ListIF<Value> values();
    }

    public class XAndZ
    {
        public int x;
        public int z;

        [NoCaller("for computer players that think about several places")]
        public XAndZ clone() => new() { x = x, z = z };
    }

    public class IntRe
    {
        public int re;
    }

    public class StringRe
    {
        public string? re;
    }

    /// <summary>A fighter or hero that the robot built and still has.</summary>
    public class OstrelMonster
    {
        public int monsterID;
        public int posX;
        public int posZ;

        /// <summary>Not yet the kind that its plan aims at.</summary>
        public bool needUpgrade;
        public OstrelMonsterLimit limit = null!;
        public MonsterBasic basic = null!;
        public int heroLevel = 1;
    }

    /// <summary>A plan for a line of undead, up to its three final forms. No level of difficulty follows one.</summary>
    public class KulouInfo
    {
        public string curName = null!;
        public string targetName1 = null!;
        public string targetName2 = null!;
        public string targetName3 = null!;
        public OstrelMonsterLimit? limit;
        public XAndZ preferI = new();
        public bool hero;
    }

    public class RobotTable(OstrelTableIF ltable)
    {
        public int roomID = ltable.getRoomID();
        public int tableID = ltable.getTableID();
        public ListIF<RobotPlayer> players = ltable.newList<RobotPlayer>();
        public IntRe kulouBuild = new();
    }
}
