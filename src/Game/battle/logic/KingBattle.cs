namespace Ostrel.Game;

/// <summary>
/// Coordinates both kings: who controls them, whom they fight, who healed them, and what the server must
/// hear of them.
/// </summary>
public sealed partial class KingBattle
{
    /// <summary>A side of the battle; the value is also the monster id of the side's king.</summary>
    public enum KingPos
    {
        Unk = 0,
        East = 1,
        West = 2,
    }

    public enum KingOPType
    {
        Request = 0,
        GiveUp = 1,
        Hold = 2,
    }

    public enum Status
    {
        NotStart = 0,
        FightStart = 1,
        KingFighting = 2,
        KingWin = 3,
        KingLost = 4,
    }

    /// <summary>Control and target of one king in one round.</summary>
    public sealed class KingCtrl
    {
        public string userSelectMonsterName;
        public Status battleStatus;

        /// <summary>The player who controls the king; 0 for none.</summary>
        public long lastControllerID;

        /// <summary>The target that the controller chose; 0 for none.</summary>
        public int userSelectMonsterID;
    }

    /// <summary>The king requests to the server.</summary>
    public interface RequestHandler
    {
        void requestKingControl(KingPos p, int round, KingOPType opType);
        void reportTreatment(KingPos p, int round);
        void reportAttackTargetChange(KingPos p, int round, int monsterID, string monsterName);
        void performMagic(KingPos p, int round, string skillname, int xPoint, int zPoint, LinkedList<int> monsters);
        void lvUp(KingPos p, byte kingLvUpType, long playerOpSeq, int lumber);
        void sendSyncKingCmd(long playerID, int round, LinkedList<long> eRemediedPlayers, LinkedList<long> wRemediedPlayers,
            AttackKingPack attackKingPack, int eKingChopCount, int wKingChopCount);
        void robotUpKing(KingPos p);
    }

    /// <summary>Applies the server's answers to the table.</summary>
    public interface ResponseHandler
    {
        void kingLvUp(long playerID, KingPos p, byte kingLvUpType, byte curLv, long playerOpSeq);
        bool doTreatment(long byPlayer, KingPos p);
        void monsterDead(LinkedList<DeadInfoPack> deadMonsters, RoundInfoPack roundInfo);
    }

    /// <summary>The result of a king's skill.</summary>
    public delegate void OnSkillResponseEvent(KingPos p, int roundID, string skillname, int xPoint, int zPoint, LinkedList<int> monsters);

    /// <summary>The kind of both kings.</summary>
    public static string KingMonsterName = "King";

    public const string MyFileName = "KingBattle";

    private static KingBattle ins_;

    /// <summary>The round of the last build-end answer.</summary>
    public int buildFiniResRound_;

    /// <summary>The round in which the alert about leaked creeps was last shown.</summary>
    public int goAfterLeakedKilledRound_;

    internal King eastKingMonster_, westKingMonster_;
    private SceneObject eastKingTransf_, westKingTransf_;

    /// <summary>The king camera is turning.</summary>
    public bool kingCamRotating_;

    /// <summary>Results of king skills. The kings' logic twins listen.</summary>
    public event OnSkillResponseEvent skillRes_;

    /// <summary>The instance, created on first use.</summary>
    public static KingBattle Instance => ins_ ??= new KingBattle();
}
