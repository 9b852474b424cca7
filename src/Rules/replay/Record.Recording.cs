/*
 * Turns what happens in the running battle into dated entries of the record. CreateInstance starts
 * a record and hooks it to the monsters' moves, saveStartInfo fills startInfo, and saveRecShowdown
 * sets showdown; pack refuses the record while one of these two is null. The events between them
 * go through save, which dates the event, checks that the frame fits a short, and adds the entry
 * under a lock to the detail of its round and step. Playback finds entries by the same round, step
 * and frame, so a wrong date would move an event to another moment of the battle.
 */
namespace Ostrel;

// Writes down what happens in the running battle. An event belongs to the logic frame of its step.
public sealed partial class Record
{
    /// <summary>A kind of wood monster that the local player sent, and its price.</summary>
    public readonly record struct MidAndWood(short mID, int wood) : IComparable<MidAndWood>
    {
        /// <summary>The dearest first.</summary>
        public int CompareTo(MidAndWood other) => other.wood != wood ? other.wood.CompareTo(wood) : other.mID.CompareTo(mID);
    }

    /// <summary>A local player's own move order comes from the main thread.</summary>
    private readonly Lock recording = new();
    /// <summary>
    /// Holds a kind once at most, because saveMidAndWood looks before it adds. The order means
    /// nothing until getWMIDs sorts.
    /// </summary>
    private readonly List<MidAndWood> rwms = [];

    /// <summary>
    /// Null is possible here, so callers test it with a pattern that also asks for isNeedRecord.
    /// </summary>
    private static Table? table => ComputeContext.battleManager.table;

    /// <summary>
    /// For code that needs a table: its members are read without a null test.
    /// </summary>
    private static Table running => ComputeContext.battleManager.runningTable;

    /// <summary>Begins to record the running battle.</summary>
    public static Record CreateInstance()
    {
        // The former record would otherwise stay hooked and go on receiving moves of the new
        // battle.
        Instance?.stopListening();
        Instance = new Record();
        // The callback is bound to this very instance, so it must be taken back through the same
        // one.
        Monster.regPosChangeCallback(Instance.saveSetMonsterPosition);
        return Instance;
    }

    /// <summary>The battle has no record any more.</summary>
    public void clear()
    {
        // Goes before Instance is dropped, as the hook would otherwise keep feeding a record that
        // nobody can reach through Instance.
        stopListening();
        Instance = null;
    }

    /// <summary>
    /// This makes a new delegate, but delegates with the same target and method are equal, so it
    /// matches the one that CreateInstance registered.
    /// </summary>
    private void stopListening() => Monster.unregPosChangeCallback(saveSetMonsterPosition);

    /// <summary>False when nothing is recorded. A step of more than 17 minutes ends the recording.</summary>
    public bool checkFrame() => table is { isNeedRecord: true } && fits(Logger.frameID_);

    /// <summary>The detail of the table's round and step.</summary>
    public RecordDetail getDetail() => getDetail(running.roundInfo.curround_, running.roundInfo.step_);

    /// <summary>A step's end comes late, after the next step's first events, and also where nothing else was recorded.</summary>
    public RecordDetail getDetail(int round, byte step)
    {
        // Searches from the back, where the running step lies. A late end is found a little
        // further on: with details for round 3 step 1 and round 3 step 2, the end of step 1 is the
        // second one looked at.
        for (var i = details_.Count - 1; i >= 0; i--)
        {
            if (details_[i].round == round && details_[i].step == step)
            {
                return details_[i];
            }
        }

        // A missing detail is appended and never inserted in place, so the list follows the first
        // events, not the round numbers.
        var detail = new RecordDetail { round = round, step = step };
        details_.Add(detail);
        return detail;
    }

    /// <summary>
    /// The parameter hides the table property, which checkFrame still reads. If checkFrame says no,
    /// startInfo stays as it was, and a record without one can't be packed.
    /// </summary>
    public void saveStartInfo(Table table, int cardsCount, long myPlayerID, LinkedList<string> canBuildMonstersNames)
    {
        if (!checkFrame())
        {
            return;
        }

        // OfType drops empty seats, so recPlayers may be shorter than the table's list; a player's
        // seat is told by its position field, not by its index.
        startInfo = new RecordDetail.RecStart
        {
            roomID = table.roomID,
            tableID = table.tableID,
            ruleID = table.ruleID,
            xAlongArmor = table.xAlongArmor,
            enemyKingPos = (byte)table.enemyKingPos,
            myPlayerID = myPlayerID,
            collectedMonsters = PlayerManager.Instance.getCollectedMonsters(),
            recRound = RecordDetail.RecRound.create(table.roundInfo),
            recPlayers = [.. table.players.OfType<Player>().Select(RecordDetail.RecPlayer.create)],
        };
        Logger.Log($"saveStartInfo:myPlayerID={myPlayerID}");
    }

    /// <summary>
    /// Doesn't go through save: there is one showdown for the battle, and its frame is the current
    /// one even outside computing. Playback stops when the table reaches this round, step and
    /// frame, before it plays that frame's events.
    /// </summary>
    public void saveRecShowdown(LinkedList<ShowDownPack> showDownInfos, byte allEscaped)
    {
        var frame = Logger.frameID_;
        // With a frame that doesn't fit, showdown isn't set, and a record without one is refused
        // by pack.
        if (!fits(frame))
        {
            return;
        }

        showdown = new RecordDetail.RecShowdown { frame = (short)frame, round = running.roundInfo.curround_, step = running.roundInfo.step_, allEscaped = allEscaped };
        showdown.showdownPlayers.AddRange(showDownInfos.Select(RecordDetail.RecShowdownPlayer.create));
        Logger.Log($"saveRecShowdown:frame={frame} round={showdown.round} step={showdown.step}");
    }

    /// <summary>
    /// The lambda is static and captures nothing, so the monster is handed in as a value. It runs
    /// before save returns, so position and level are those of this moment. Equipment stays null
    /// for anything but a hero that wears some.
    /// </summary>
    public void saveCreateMonster(Monster monster) => save(static (detail, frame, monster) => detail.cmList.Add(new()
    {
        playerPos = monster.builderPos,
        monsterID = monster.monsterID,
        frame = frame,
        mID = monster.monsterBasic.mID,
        xPoint = monster.logicPosV2.x,
        zPoint = monster.logicPosV2.z,
        level = monster.level,
        equipment = monster is Hero { equipmentPack: { } worn } ? RecordDetail.HeroEuipment.create(worn) : null,
    }), monster);

    /// <summary>
    /// The flags become bytes of 1 or 0. The move to the staging area is stored as isMove, so
    /// playback can tell it from an upgrade and from a plain removal.
    /// </summary>
    public void saveDestoryMonster(int monsterID, bool isUpgrade, bool woodMonsterToStagingArea) =>
        save(static (detail, frame, e) => detail.dmList.Add(new() { frame = frame, monsterID = e.monsterID, isUpgrade = (byte)(e.isUpgrade ? 1 : 0), isMove = (byte)(e.isMove ? 1 : 0) }),
            (monsterID, isUpgrade, isMove: woodMonsterToStagingArea));

    /// <summary>
    /// Unlike saveCreateMonster this keeps no point and no level, but the king's side, the
    /// builder's seat and the seat it is sent to.
    /// </summary>
    public void saveCreateWoodMonster(Monster monster) => save(static (detail, frame, monster) => detail.cwmList.Add(new()
    {
        frame = frame,
        mID = monster.monsterBasic.mID,
        kingPos = (byte)monster.kingPos,
        playerPos = monster.builderPos,
        battletowhompos = monster.sendToPlayerPos,
        monsterID = monster.monsterID,
    }), monster);

    public void saveRemoveWoodMonster(int monsterID) =>
        save(static (detail, frame, id) => detail.rwmList.Add(new() { frame = frame, monsterID = id }), monsterID);

    /// <summary>
    /// A single entry here makes hasDecidedDeaths true for the whole record.
    /// </summary>
    public void saveDeadMonster(int deadMonsterID, int srcMonsterID, long playerID) =>
        save(static (detail, frame, e) => detail.dms.Add(new() { frame = frame, deadMonsterID = e.deadMonsterID, srcMonsterID = e.srcMonsterID, playerID = e.playerID }),
            (deadMonsterID, srcMonsterID, playerID));

    /// <summary>Only the end of a build move is an event; other moves follow from the battle.</summary>
    public void saveSetMonsterPosition(Monster m, bool buildMoveEnd)
    {
        // The callback may come while nothing is recorded, and save looks at the frame alone, so
        // isNeedRecord is tested here.
        if (buildMoveEnd && table is { isNeedRecord: true })
        {
            save(static (detail, frame, m) => detail.rsmps.Add(new() { frame = frame, monsterID = m.monsterID, xPoint = m.logicPosV2.x, zPoint = m.logicPosV2.z }), m);
        }
    }

    /// <summary>
    /// An order given between two frames is dated one frame later by save, because that is the
    /// frame in which it takes part.
    /// </summary>
    public void saveRecMovePlayer(int monsterID, int xPoint, int zPoint)
    {
        if (table is { isNeedRecord: true })
        {
            save(static (detail, frame, e) => detail.rmpms.Add(new() { frame = frame, monsterID = e.monsterID, xPoint = e.xPoint, zPoint = e.zPoint }), (monsterID, xPoint, zPoint));
        }
    }

    /// <summary>
    /// A step has room for one selection: a later one in the same step replaces the earlier.
    /// </summary>
    public void saveSelectedMonster(short mID)
    {
        if (table is { isNeedRecord: true })
        {
            save(static (detail, frame, mID) => detail.rsm = new() { frame = frame, mID = mID }, mID);
        }
    }

    public void saveRecWoodWindow(byte openOrClose)
    {
        if (table is { isNeedRecord: true })
        {
            save(static (detail, frame, state) => detail.rwws.Add(new() { frame = frame, openOrClose = state }), openOrClose);
        }
    }

    /// <param name="round">The round that ended, and its step and frame; the table already stands behind them.</param>
    public void saveRecRoundEnd(byte pkResult, int addGoldByKing, int pkGolds, int round, byte step, int oldFrame) =>
        save(static (detail, frame, e) => detail.rres.Add(new()
        {
            frame = frame,
            recRound = RecordDetail.RecRound.create(running.roundInfo),
            pkResult = e.pkResult,
            addGoldByKing = e.addGoldByKing,
            pkGolds = e.pkGolds,
        }), (pkResult, addGoldByKing, pkGolds), (round, step, oldFrame));

    /// <summary>
    /// The entry is filed under the step that ended, but its recRound is taken from the running
    /// table, which already shows what follows. Playback reads from it which step comes next. The 0
    /// merely fills the unused value.
    /// </summary>
    public void saveRecBuildEnd(int round, byte step, int oldFrame) =>
        save(static (detail, frame, _) => detail.rbes.Add(new() { frame = frame, recRound = RecordDetail.RecRound.create(running.roundInfo) }), 0, (round, step, oldFrame));

    public void saveRecRoundBegin(int buildSec) =>
        save(static (detail, frame, seconds) => detail.rrbs.Add(new() { frame = frame, buildSec = seconds }), buildSec);

    /// <summary>
    /// The list is copied, so later changes to the caller's list don't reach the record.
    /// </summary>
    public void saveRecProphesy(LinkedList<string> canBuildMonsters, int cardCount, int prophesyIndex) =>
        save(static (detail, frame, e) => detail.rps.Add(new() { frame = frame, canBuildMonsters = new LinkedList<string>(e.canBuildMonsters), cardCount = e.cardCount, prophesyIndex = e.prophesyIndex }),
            (canBuildMonsters, cardCount, prophesyIndex));

    public void saveRecFeller(int spiritID, byte playerPos) =>
        save(static (detail, frame, e) => detail.rfList.Add(new() { frame = frame, spiritID = e.spiritID, playerPos = e.playerPos }), (spiritID, playerPos));

    public void saveRecGold(int gold, byte playerPos) =>
        save(static (detail, frame, e) => detail.rgs.Add(new() { frame = frame, gold = e.gold, playerPos = e.playerPos }), (gold, playerPos));

    /// <summary>
    /// Food carries no seat, unlike gold and lumber.
    /// </summary>
    public void saveRecFood(int food) => save(static (detail, frame, food) => detail.rfs.Add(new() { frame = frame, food = food }), food);

    public void saveRecMaxFood(int maxFood) => save(static (detail, frame, most) => detail.rmfs.Add(new() { frame = frame, maxFood = most }), maxFood);

    public void saveRecLumber(int lumber, byte playerPos) =>
        save(static (detail, frame, e) => detail.rls.Add(new() { frame = frame, lumber = e.lumber, playerPos = e.playerPos }), (lumber, playerPos));

    /// <summary>
    /// Goes to a list of its own as cutLumber, apart from the lumber entries of saveRecLumber.
    /// </summary>
    public void saveRecLumberPerTimes(int lumber, byte playerPos) =>
        save(static (detail, frame, e) => detail.rlpts.Add(new() { frame = frame, cutLumber = e.lumber, playerPos = e.playerPos }), (lumber, playerPos));

    public void saveRecTech(int tech, byte playerPos) =>
        save(static (detail, frame, e) => detail.rts.Add(new() { frame = frame, tech = e.tech, playerPos = e.playerPos }), (tech, playerPos));

    public void saveRecIncomes(int incomes, byte playerPos) =>
        save(static (detail, frame, e) => detail.ris.Add(new() { frame = frame, incomes = e.incomes, playerPos = e.playerPos }), (incomes, playerPos));

    public void saveRecTroops(int troops, byte playerPos) =>
        save(static (detail, frame, e) => detail.rtList.Add(new() { frame = frame, troops = e.troops, playerPos = e.playerPos }), (troops, playerPos));

    public void saveRecMilitaryExploit(int exploit, byte playerPos) =>
        save(static (detail, frame, e) => detail.rmes.Add(new() { frame = frame, exploit = e.exploit, playerPos = e.playerPos }), (exploit, playerPos));

    public void saveRecWoodMonsterPos(int monsterID, byte playerPos) =>
        save(static (detail, frame, e) => detail.rwmps.Add(new() { frame = frame, monsterID = e.monsterID, playerPos = e.playerPos }), (monsterID, playerPos));

    /// <summary>The first price of a kind stays.</summary>
    public void saveMidAndWood(short mID, int wood)
    {
        // A kind sent at 40 and later at 60 keeps 40. checkFrame isn't a mere question: a frame
        // that is too large ends the recording.
        if (checkFrame() && !rwms.Exists(sent => sent.mID == mID))
        {
            rwms.Add(new MidAndWood(mID, wood));
        }
    }

    /// <summary>The sent kinds of wood monsters, the dearest first; none where none were sent.</summary>
    public LinkedList<short> getWMIDs()
    {
        // Sorts the list itself. Equal prices put the higher mID first: (5, 40), (7, 60), (9, 40)
        // gives 7, 9, 5. As no kind occurs twice, the order is always definite.
        rwms.Sort();
        return new LinkedList<short>(rwms.Select(sent => sent.mID));
    }

    private void save<T>(Action<RecordDetail, short, T> add, T values) => save(add, values, null);

    /// <summary>
    /// Without ended, the entry goes to the table's present round and step: at frame 100 it is
    /// dated 100 while the logic computes and 101 otherwise. With ended, as in (3, 1, 480), it goes
    /// to round 3 step 1 at frame 480, wherever the table stands now.
    /// </summary>
    private void save<T>(Action<RecordDetail, short, T> add, T values, (int round, byte step, int frame)? ended)
    {
        // What is ordered between two frames takes part in the next one.
        var frame = ended?.frame ?? Logger.frameID_ + (ComputeContext.isComputing ? 0 : 1);
        // Must come before the cast to short below, which would turn 32768 into -32768.
        if (!fits(frame))
        {
            return;
        }

        // Two threads append to the same lists, which a List doesn't bear. Finding the detail
        // belongs inside as well, or both threads could add one for the same step.
        lock (recording)
        {
            // The pattern doesn't match null, so events without an ended step take the table's own
            // detail.
            add(ended is var (round, step, _) ? getDetail(round, step) : getDetail(), (short)frame, values);
        }
    }

    /// <summary>
    /// A test with a consequence: 32767 still passes, while 32768 switches isNeedRecord off for the
    /// running table, and checkFrame is false from then on.
    /// </summary>
    private static bool fits(int frame)
    {
        if (frame <= short.MaxValue)
        {
            return true;
        }

        Logger.Log($"frame > short.MaxValue:frame={frame}");
        running.isNeedRecord = false;
        return false;
    }
}
