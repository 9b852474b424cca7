using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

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

    /// <summary>How the kings' own fight goes.</summary>
    public enum Status
    {
        NotStart = 0,
        FightStart = 1,
        KingFighting = 2,
        KingWin = 3,
        KingLost = 4,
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
    public delegate void OnSkillResponseEvent(KingPos p, int roundID, string skillname, int xPoint, int zPoint, LinkedList<int>? monsters);

    /// <summary>The kind of both kings.</summary>
    public static string KingMonsterName = "King";

    private ComputeResponseHandler? responseHander_;

    /// <summary>The latest round in which a monster went for each king.</summary>
    private int eastAttackKingRound_, westAttackKingRound_;

    /// <summary>The round of the last build-end answer.</summary>
    public int buildFiniResRound_;

    /// <summary>The round in which the alert about leaked creeps was last shown.</summary>
    public int goAfterLeakedKilledRound_;

    internal King? eastKingMonster_, westKingMonster_;

    private readonly List<ResponseHandler> rhs_ = [];
    private RequestHandler _requestHandler = null!, _pvcRequestHandler = null!;

    /// <summary>Monsters that attack, and that are on their way to, each king.</summary>
    private readonly int[] attackingKingCount_ = new int[3], goingToKingCount_ = new int[3];

    /// <summary>The king camera is turning.</summary>
    public bool kingCamRotating_;

    /// <summary>Results of king skills. The kings' logic twins listen.</summary>
    public event OnSkillResponseEvent? skillRes_;

    public static KingBattle Instance => Battle.Current.kings;

    public static KingPos opposite(KingPos side) => side == KingPos.East ? KingPos.West : KingPos.East;

    /// <summary>The handler to use now; none while a record is played back.</summary>
    public RequestHandler? requestHandler_
    {
        get
        {
            if (BattleMode.pvc)
            {
                return _pvcRequestHandler;
            }

            return ComputeContext.battleManager._replay ? null : _requestHandler;
        }
    }

    public bool isNeedRecord => table is { isNeedRecord: true };

    public int curround => table?.roundInfo.curround_ ?? 0;

    public byte step => table?.roundInfo.step_ ?? 0;

    public KingPos myKingPos => PlayerManager.player?.eastOrWest ?? KingPos.Unk;

    public long myPlayerID => PlayerManager.player?.playerID ?? 0;

    private static Table? table => ComputeContext.battleManager.table;

    private ResponseHandler responseHandler => responseHander_ ??= new ComputeResponseHandler();

    public void setRequestHandler(RequestHandler handler) => _requestHandler = handler;

    public void setPvcRequestHandler(RequestHandler handler) => _pvcRequestHandler = handler;

    [NoCaller("for others who want to hear what a king does")]
    public void addResponseHandler(ResponseHandler handler) => rhs_.Add(handler);

    /// <summary>The seated player's name, empty for none.</summary>
    public string getPlayerName(long id) => table?.getPlayer(id)?.playerName ?? "";

    /// <param name="name">The name of a king's object in the scene.</param>
    [NoCaller("for scenes that name their kings")]
    public static KingPos getPosByName(string name)
    {
        if (name == "WestKing")
        {
            return KingPos.West;
        }

        Logger.Assert(name == "EastKing", "King name should be EastKing or WestKing");
        return KingPos.East;
    }

    public King? getKingMonster(KingPos pos) => pos == KingPos.East ? eastKingMonster_ : westKingMonster_;

    public void saveKingMonster(King m)
    {
        switch ((KingPos)m.monsterID)
        {
            case KingPos.East:
                eastKingMonster_ = m;
                break;
            case KingPos.West:
                westKingMonster_ = m;
                break;
            default:
                Logger.Assert(false, m.name);
                break;
        }

        if (earlyState is { } state && eastKingMonster_ != null && westKingMonster_ != null)
        {
            earlyState = null;
            doKingSyncPack(state, null);
        }
    }

    /// <summary>Asks for an upgrade; it comes with the server's answer.</summary>
    public void requestKingPurchase(KingPos p, KingMananger.UPKingType type, long playerOpSeq) =>
        requestHandler_?.lvUp(p, (byte)type, playerOpSeq, PlayerManager.player.lumbers);

    /// <summary>Applies a confirmed upgrade.</summary>
    public void doKingLvUp(long playerID, KingPos p, byte kingLvUpType, byte curLv, long playerOpSeq)
    {
        responseHandler.kingLvUp(playerID, p, kingLvUpType, curLv, playerOpSeq);
        if (isNeedRecord)
        {
            KingRec.Instance?.saveUp(curround, step, p, playerID, kingLvUpType, curLv);
        }
    }

    public void setKingAttackerCount(KingPos kingPos, int attacking, int going)
    {
        attackingKingCount_[(int)kingPos] = attacking;
        goingToKingCount_[(int)kingPos] = going;
    }

    public int getAttackingKingCount(int kingPos) => attackingKingCount_[kingPos];

    public int getGoingToKingCountByKingPos(int kingPos) => goingToKingCount_[kingPos];

    /// <summary>For the king of the side of the player in that seat.</summary>
    public int getGoingToKingCountByPlayerPos(byte playerPos) =>
        table?.getPlayerByPos(playerPos) is { } player ? goingToKingCount_[(int)player.eastOrWest] : 0;

    /// <summary>A monster goes for the king of that side.</summary>
    public void attackKingRound(KingPos kingPos, int round)
    {
        if (kingPos == KingPos.East)
        {
            eastAttackKingRound_ = Math.Max(eastAttackKingRound_, round);
        }
        else
        {
            westAttackKingRound_ = Math.Max(westAttackKingRound_, round);
        }
    }

    [NoCaller("for tips about kings that go to war")]
    public int getAttackKingRound() => Math.Max(eastAttackKingRound_, westAttackKingRound_);

    /// <summary>The build end of that round was answered.</summary>
    public bool buildFiniRes(int roundID) => roundID == buildFiniResRound_;

    /// <summary>Hands on the result of a king's skill.</summary>
    public void doPerformMagic(KingPos p, int roundID, string skillname, int xPoint, int zPoint, LinkedList<int>? monsters) =>
        skillRes_?.Invoke(p, roundID, skillname, xPoint, zPoint, monsters);

    private static bool isBattleStep(byte step) => (RoundStep)step == RoundStep.Battle;
}
