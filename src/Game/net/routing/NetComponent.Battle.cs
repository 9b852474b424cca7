/*
 * Sends the player's side of a battle to the table: readiness, prophecies, monsters, the end of
 * building, fight results, chat and leaving. The public methods pack their arguments into a
 * message for CommandSender.toTable. The end of building and a cleared side also leave a
 * ReportedStep in a field and hand over a check that tells whether the message may be dropped. The
 * check compares that step with the present round and step of KingBattle. The field has to be
 * written before the send, because a check that finds it empty gives the report up.
 */
namespace Ostrel.Game;

/// <summary>The course of a battle.</summary>
public partial class NetComponent
{
    /// <summary>The step that a report belongs to. When the table has left it, the report isn't sent again.</summary>
    private sealed record ReportedStep(int round, byte step)
    {
        /// <summary>
        /// Both must match: a report from round 3 is stale in round 4, even if the step has the
        /// same value again.
        /// </summary>
        public bool isCurrent => KingBattle.Instance.curround == round && KingBattle.Instance.step == step;
    }

    // Links ask on their own threads whether a report is still wanted.
    private volatile ReportedStep? buildEnd, reportedBattle;

    public void ready(byte isReady) => CommandSender.toTable(new ReadyForBattle(isReady));

    public void exitTable()
    {
        // The request goes out only with a player, a room and a table, but the table is forgotten
        // in either case, and after the request.
        if (netPerf_.playerID > 0 && netPerf_.roomID_ >= 1 && netPerf_.tableID_ > 0)
        {
            CommandSender.toTable(new ExitTable());
        }

        forgetTable();
    }

    public void prophesyFromClient(int currentProphesyIndex, int lumber, byte[]? crypt, short selectMID) =>
        CommandSender.toTable(new Prophesy(currentProphesyIndex, lumber, crypt, selectMID));

    public void syncMonsters(long playerID, RoundInfoPack round, LinkedList<int> monsterIDs, LinkedList<PlayerMonsterPack> myPlayerMonsters,
        LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack)
    {
        var monsters = describe(monsterIDs, myPlayerMonsters, otherPlayerMonsters, myWoodMonsters, syncPack);
        // No check goes along here, unlike in buildFinish, so leaving the step doesn't withdraw
        // this message through this class.
        CommandSender.toTable(new SyncMonsters(round, monsters), playerID: playerID);
        Logger.Log($"sendSyncCmd playerID:{playerID} step:{round.step_} op:{round.opseq_} tableID:{netPerf_.tableID_} curround:{round.curround_} "
            + $"monsterIDs:{monsterIDs.Count} myPlayerMonsters:{myPlayerMonsters.Count} myWoodMonsters:{myWoodMonsters.Count}");
    }

    /// <summary>Repeated only while the table is still in the build step that it ends.</summary>
    public void buildFinish(long playerID, RoundInfoPack round, LinkedList<int> playerExistedMonsterID, LinkedList<PlayerMonsterPack> myPlayerMonsters,
        LinkedList<PlayerMonsterPosPack> otherPlayerMonsters, LinkedList<WoodMonsterPack> myWoodMonsters, SyncPack syncPack)
    {
        Logger.Log($"existed:{string.Join(' ', playerExistedMonsterID)} myPlayer:{string.Join(' ', myPlayerMonsters.Select(monster => monster.id_))} "
            + $"myWood:{string.Join(' ', myWoodMonsters.Select(monster => monster.id_))} otherPlayerMonsters:{string.Join(' ', otherPlayerMonsters.Select(monster => monster.id_))}");
        // One slot holds the newest report only. A second call replaces the step, and the check
        // then answers for the new one.
        buildEnd = new ReportedStep(round.curround_, round.step_);
        var monsters = describe(playerExistedMonsterID, myPlayerMonsters, otherPlayerMonsters, myWoodMonsters, syncPack);
        CommandSender.toTable(new FinishBuild(round, monsters, usedLumber()), cancelBuildEndCommand);
        Logger.Log($"sendBuildFiniCmd curround:{round.curround_} step:{round.step_}");
    }

    /// <summary>A report that a side is cleared is repeated only while the step lasts.</summary>
    public void battleInfo(long playerID, KingBattle.KingPos kingPos, int myMonsterCount, int enemyMonsterCount, RoundInfoPack round, LinkedList<NetIPack>? killCount)
    {
        var isOver = myMonsterCount == 0 && enemyMonsterCount == 0;
        // In the PK step one empty side ends the fight; in any other step both must be empty.
        // Counts of 0 and 5 are final in PK, and an interim report elsewhere.
        var isPKOver = (myMonsterCount == 0 || enemyMonsterCount == 0) && round.step_ == (byte)CommandLayer.RoundStep.PK;
        // An interim report empties the field, so an earlier final report that asks its check
        // afterwards is given up.
        reportedBattle = isOver || isPKOver ? new ReportedStep(round.curround_, round.step_) : null;
        // A null list becomes an empty one, and entries that aren't a SyncPack are left out.
        var kills = new LinkedList<SyncPack>((killCount ?? []).OfType<SyncPack>());
        var buildEndAnswered = (byte)(KingBattle.Instance.buildFiniRes(round.curround_) ? 1 : 0);
        CommandSender.toTable(
            new ReportBattle(round, myMonsterCount, enemyMonsterCount, kills, buildEndAnswered), reportedBattle == null ? null : cancelBattleInfoCommand);
    }

    public void send_ROBOT_KILL_MONSTER_GOLD(RoundInfoPack round, LinkedList<SyncPack> robotInfo) =>
        CommandSender.toTable(new ReportRobotGold(round, robotInfo));

    public void chart(long playerID, int roomID, int table, byte contextType, byte toWhomType, byte[] context) =>
        CommandSender.toTable(new SendBattleChat(contextType, toWhomType, context), playerID: playerID);

    /// <summary>
    /// True means that the report may be dropped. After a report from round 3 in Building it stays
    /// false until KingBattle leaves that round or step. A report made outside the two building
    /// steps is dropped at the first question.
    /// </summary>
    internal bool cancelBuildEndCommand()
    {
        if (buildEnd is { isCurrent: true, step: (byte)CommandLayer.RoundStep.Building or (byte)CommandLayer.RoundStep.PKBuilding })
        {
            return false;
        }

        buildEnd = null;
        return true;
    }

    /// <summary>
    /// Accepts whatever step was reported, since battleInfo has already decided that the report is
    /// final.
    /// </summary>
    internal bool cancelBattleInfoCommand()
    {
        if (reportedBattle is { isCurrent: true })
        {
            return false;
        }

        reportedBattle = null;
        return true;
    }

    private static int usedLumber() => PlayerManager.player?.usedLumbers ?? 0;

    /// <summary>
    /// The lists are handed on without a copy being made here. Their element types differ, so a
    /// swapped argument doesn't compile.
    /// </summary>
    private static MonsterSyncReqPack describe(LinkedList<int> existing, LinkedList<PlayerMonsterPack> mine, LinkedList<PlayerMonsterPosPack> others,
        LinkedList<WoodMonsterPack> wood, SyncPack resources) => new()
        {
            existedmonsterid_ = existing,
            myplayermonsters_ = mine,
            mywoodmonsters_ = wood,
            otherplayermonsters_ = others,
            syncinfo_ = resources,
        };
}
