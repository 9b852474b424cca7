namespace Ostrel.Game;

/// <summary>
/// The kings' channel of one battle: sends what players do with the kings to the compute node, and applies its answers and
/// notices through the king coordinator.
/// </summary>
public sealed partial class KingNetComponent : LogicBehaviour, KingBattle.RequestHandler
{
    /// <summary>A table's stages as its compute node counts them; the game goes by the round's step.</summary>
    public enum TableStatus
    {
        Join = 1,
        FarstJoin = 2,
        Building = 3,
        Battle = 4,
        ShowDown = 6,
    }

    /// <summary>So many performed skills are remembered, because each notice may come twice.</summary>
    private const int RememberedSkills = 4;

    /// <summary>
    /// Numbers the skill requests of the process. The others remember the latest: who comes back into a battle with a new process must not begin
    /// with the same ones.
    /// </summary>
    private static int MagicOPSeqID = Random.Shared.Next(1, int.MaxValue / 2);

    private readonly CommandPoller poller;
    private readonly Queue<(long playerID, int operationID)> rcvedOPSeqs_ = new();

    /// <summary>What the kings have learnt and somebody has paid for.</summary>
    private readonly HashSet<(byte king, byte type, byte level)> paidLevels = [];

    /// <summary>Levels of a round that hasn't begun here. Their income isn't for the one that still runs.</summary>
    private readonly List<UpgradeKing.Notice> early = [];

    public KingNetComponent()
    {
        int[] ids = [SyncKings.ID, UpgradeKing.ID, TreatKing.ID, ControlKing.ID, ChooseKingTarget.ID, PerformKingSkill.ID];
        foreach (var id in ids)
        {
            NetConnAdmin.Instance.addMultiDirCommand(CommandSender.GameName, id, id is SyncKings.ID or TreatKing.ID);
        }

        poller = new CommandPoller([.. ids], receive);
        listNotices();
    }

    [NoCaller("tells tests which commands are read")]
    internal IReadOnlySet<int> claims => poller.IDs;

    public BehaviourID logicBehaviourID() => BehaviourID.KingNet;

    public void fixedUpdate(LogicObject lo) => poller.poll();

    public void logicDestroy() => Logger.Log("KingNet logicDestroy...");

    public void requestKingControl(KingBattle.KingPos p, int round, KingBattle.KingOPType opType) =>
        CommandSender.toTable(new ControlKing((byte)p, (byte)opType, round));

    public void reportTreatment(KingBattle.KingPos p, int round) => CommandSender.toTable(new TreatKing((byte)p));

    public void reportAttackTargetChange(KingBattle.KingPos p, int round, int monsterID, string monsterName) =>
        CommandSender.toTable(new ChooseKingTarget((byte)p, round, monsterID, monsterName));

    public void performMagic(KingBattle.KingPos p, int roundID, string skillname, int xPoint, int zPoint, LinkedList<int>? monsters) =>
        CommandSender.toTable(new PerformKingSkill((byte)p, skillname, xPoint, zPoint, monsters ?? new(), roundID, Interlocked.Increment(ref MagicOPSeqID) - 1));

    public void lvUp(KingBattle.KingPos p, byte kingLvUpType, long playerOpSeq, int lumber)
    {
        KingMananger.Instance.changeOrdered(priceOf(kingLvUpType));
        CommandSender.toTable(new UpgradeKing((byte)p, kingLvUpType, playerOpSeq, lumber, PlayerManager.player?.usedLumbers ?? 0));
    }

    public void sendSyncKingCmd(long playerID, int round, LinkedList<long> eRemediedPlayers, LinkedList<long> wRemediedPlayers,
        AttackKingPack attackKingPack, int eKingChopCount, int wKingChopCount)
    {
        // The server answers for the moment that is shown here.
        attackKingPack.sendingtimems_ -= LogicThread.behindMS;
        CommandSender.toTable(
            new SyncKings(round, eRemediedPlayers, wRemediedPlayers, attackKingPack, eKingChopCount, wKingChopCount), playerID: playerID);
    }

    public void robotUpKing(KingBattle.KingPos p) => CommandSender.toTable(new UpgradeRobotKing((byte)p));

    /// <summary>In lumber.</summary>
    private static int priceOf(byte type) => ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo.priceOf((KingMananger.UPKingType)type)?.lumber ?? 0;

    /// <summary>Nothing is left to be paid for.</summary>
    private static void forgetOrdered() => KingMananger.Instance.changeOrdered(-KingMananger.Instance.orderedLumber);
}
