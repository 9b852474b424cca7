using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>The end of a build step, and the start of the fight that answers it.</summary>
public sealed partial class Table
{
    /// <summary>Work lists of a dispatch by seat, made at their first use.</summary>
    private readonly List<Monster>[] tmpComputerMonsters_ = new List<Monster>[SeatCount], tmpWoodMonsters_ = new List<Monster>[SeatCount];

    private readonly List<Monster> tmpNoPlayerMonsters_ = [];

    /// <summary>Wood monsters that were dispatched: the server's records may name them once more.</summary>
    private readonly Dictionary<int, byte> dispatchedWoodMonsters_ = [];

    private int lastDispatchFrame_;

    public int lastDispatchFrame => lastDispatchFrame_;

    /// <summary>Reports my side of the table when my build countdown ends. Until the answer came, orders are refused.</summary>
    public void reportBuildEnd()
    {
        if (waitingForBuildEndResponse_)
        {
            Logger.Log($"reportBuildEnd, already waitingForBuildEndResponse round:{roundInfo.curround_} step:{roundInfo.step_}");
        }

        lock (_tl)
        {
            waitingForBuildEndResponse_ = true;
            commitOrders("reportBuildEnd");
            takeFromStagingArea();
        }

        buryRemoved();
        PlayerControllerLogic.handleLoadMsgFromUI();
        if (!isReplay)
        {
            endWalks();
        }

        var me = PlayerManager.player;
        var existed = new LinkedList<int>();
        var myMonsters = new LinkedList<PlayerMonsterPack>();
        var otherMonsters = new LinkedList<PlayerMonsterPosPack>();
        var myWoodMonsters = new LinkedList<WoodMonsterPack>();
        foreach (var monster in monsters)
        {
            if (monster.builderPos == me.position)
            {
                if (monster.isWoodMonster)
                {
                    myWoodMonsters.AddLast(monster.toWoodPack());
                }
                else
                {
                    myMonsters.AddLast(monster.toPack(monster.logicPosV2));
                }
            }
            else if (monster.isWoodMonster)
            {
                existed.AddLast(monster.monsterID);
            }
            else if (!monster.isKing)
            {
                otherMonsters.AddLast(monster.toPosPack());
            }
        }

        CommandLayer.Instance.getRequestListener()?.buildFinish(me.playerID, createRoundInfo(), existed, myMonsters, otherMonsters, myWoodMonsters,
            me.toSyncPack());
    }

    /// <summary>Hands every seat's creeps and wood monsters to its lane, and counts what each side faces.</summary>
    public void dispatchToBattleField()
    {
        lastDispatchFrame_ = LogicTime.frameCount;
        myMonsterCount = 0;
        enemyMonsterCount = 0;
        foreach (var monster in monsters)
        {
            if (monster.isKing)
            {
                continue;
            }

            if (sortIntoLane(monster))
            {
                countDispatched(monster);
            }
        }

        removeWithoutPlayer();
        Logger.Log($"dispatchToBattleField eastMonsterCount:{eastMonsterCount} westMonsterCount:{westMonsterCount} round:{roundInfo.curround_} step:{roundInfo.step_}");
        if (is2V2)
        {
            shareWithPartners();
        }

        foreach (var player in players)
        {
            if (player == null)
            {
                continue;
            }

            var creeps = filled(tmpComputerMonsters_[player.position]);
            var woodMonsters = filled(tmpWoodMonsters_[player.position]);
            BattleLogicDelegate.Instance.showComputerMonster(player.playerID, creeps, woodMonsters);
            Logger.Log($"dispatchToBattleField playerId:{player.playerID} playerPosition:{player.position} computerMonsters:{creeps?.Count ?? 0} woodMonsters:{woodMonsters?.Count ?? 0} round:{roundInfo.curround_} step:{roundInfo.step_}");
        }

        clearLanes();

        static List<Monster>? filled(List<Monster> lane) => lane is { Count: > 0 } ? lane : null;
    }

    /// <summary>Sends the wood monsters that were ordered while the answer was pending, and accepts orders again.</summary>
    public void sendHookWoodMonsters()
    {
        var me = PlayerManager.player;
        List<Monster> held;
        lock (_tl)
        {
            // Within the lock, or an order given in between would be held back for a whole round.
            waitingForBuildEndResponse_ = false;
            held = [.. hookWoodMonsters_];
            hookWoodMonsters_.Clear();
            foreach (var monster in held)
            {
                addWoodMonster_p(monster.monsterID, monster, true);
            }
        }

        var listener = CommandLayer.Instance.getRequestListener();
        if (listener == null || held.Count == 0)
        {
            return;
        }

        var round = createRoundInfo();
        foreach (var monster in held)
        {
            Logger.Log($"to notify hookWoodMonster:{monster.name}");
            var pack = new WoodMonsterPack { id_ = monster.monsterID, name_ = monster.basicName };
            listener.woodMonsterCreated(me.playerID, pack, round, me.lumbers, me.incomes);
        }
    }

    /// <summary>How many fighters of each kind I have; upgraded ones count for the kind that they were built as.</summary>
    /// <returns>None when the registry is empty.</returns>
    public Dictionary<short, short>? getIDAndCounts()
    {
        if (monsterDic_.Count == 0)
        {
            return null;
        }

        var mySeat = PlayerManager.player.position;
        var counts = new Dictionary<short, short>();
        foreach (var monster in monsters)
        {
            var basic = monster.monsterBasic;
            if (monster.builderPos != mySeat || basic.type != MonsterBasic.Type.PLAYER_MONSTER || basic.mID == 0)
            {
                continue;
            }

            while (basic.parentBasic != null)
            {
                basic = basic.parentBasic;
            }

            counts[basic.mID] = (short)(counts.GetValueOrDefault(basic.mID) + 1);
        }

        return counts;
    }

    /// <summary>Whoever was sent to another place in the last moment fights there. Others hear of it now, and so does the record.</summary>
    private void endWalks()
    {
        foreach (var monster in monsters)
        {
            if (monster.isPlayerMonster && placeOfReplacement(monster) is var place && place != monster.logicPosV2)
            {
                BattleOrders.stand(monster, place);
            }
        }
    }

    /// <summary>The caller holds the table lock.</summary>
    private void takeFromStagingArea()
    {
        foreach (var pair in woodMonstersInStagingArea_)
        {
            addMonster_p(pair.Key, pair.Value, false);
        }

        woodMonstersInStagingArea_.Clear();
    }

    /// <returns>False for a monster that has no lane to go to, and then isn't counted.</returns>
    private bool sortIntoLane(Monster monster)
    {
        if (monster.isComputerMonster)
        {
            return addToLane(tmpComputerMonsters_, monster, monster.builderPos);
        }

        if (!monster.isWoodMonster)
        {
            return true;
        }

        var seat = monster.sendToPlayerPos;
        if (seat == 0)
        {
            Logger.LogError($"woodMonster:{monster.name} no battleToPos:{seat}");
            return false;
        }

        if (!addToLane(tmpWoodMonsters_, monster, seat))
        {
            return false;
        }

        if (woodMonstersInStagingArea_.ContainsKey(monster.monsterID))
        {
            lock (_tl)
            {
                removeWoodMonster_p(monster.monsterID, false);
            }
        }

        monster.removeFromStagingArea();
        if (monster.basicSkillNames is { Length: > 0 } && monster.skillComputers == null)
        {
            monster.addSkillComputer();
        }

        dispatchedWoodMonsters_[monster.monsterID] = 0;
        return true;
    }

    private bool addToLane(List<Monster>[] lanes, Monster monster, byte seat)
    {
        if (getPlayerByPos(seat) == null)
        {
            tmpNoPlayerMonsters_.Add(monster);
            return false;
        }

        (lanes[seat] ??= []).Add(monster);
        return true;
    }

    private void countDispatched(Monster monster)
    {
        var ofEnemySide = monster.kingPos == enemyKingPos;
        if (step == RoundStep.PK)
        {
            countPK(ofEnemySide, 1);
        }
        else if (monster.isSystemMonster)
        {
            countFight(ofEnemySide, 1);
        }
    }

    private void removeWithoutPlayer()
    {
        if (tmpNoPlayerMonsters_.Count == 0)
        {
            return;
        }

        lock (_tl)
        {
            foreach (var monster in tmpNoPlayerMonsters_)
            {
                removeMonster_i(null, monster.monsterID, false, "noPlayer", true);
            }
        }

        foreach (var monster in tmpNoPlayerMonsters_)
        {
            monster.logicDestroy("noPlayer");
        }

        tmpNoPlayerMonsters_.Clear();
    }

    /// <summary>Two against two: the server sends wood monsters to the real players; the partner's lane takes the rear half.</summary>
    private void shareWithPartners()
    {
        for (var seat = 1; seat < SeatCount - 1; seat += 2)
        {
            var lane = tmpWoodMonsters_[seat];
            if (lane is not { Count: >= 2 })
            {
                continue;
            }

            var kept = lane.Count / 2;
            var partnerLane = lane.GetRange(kept, lane.Count - kept);
            lane.RemoveRange(kept, lane.Count - kept);
            tmpWoodMonsters_[seat + 1] = partnerLane;
            foreach (var monster in partnerLane)
            {
                monster.changeToPlayerPos((byte)(seat + 1), 1764, false);
            }
        }
    }

    private void clearLanes()
    {
        foreach (var lane in tmpComputerMonsters_.Concat(tmpWoodMonsters_))
        {
            lane?.Clear();
        }
    }

    private void clearDispatch()
    {
        clearLanes();
        tmpNoPlayerMonsters_.Clear();
        dispatchedWoodMonsters_.Clear();
        lastDispatchFrame_ = 0;
    }
}
