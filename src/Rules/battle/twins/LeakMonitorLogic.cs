using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Notices creeps that got through a player's lane and sends them on to his side's king.</summary>
public sealed class LeakMonitorLogic : LogicBehaviour
{
    private const int scan_radius_ = 10000;

    /// <summary>The side whose king leaked creeps attack; unknown until the monitor has its place.</summary>
    public volatile KingPos east_or_west;

    /// <summary>The lane's end.</summary>
    public V2 current_position;

    private readonly AgentManager<CreepLogic>[] creeps_ = new AgentManager<CreepLogic>[Table.SeatCount];
    private readonly int[] leakedRound_ = new int[Table.SeatCount];

    /// <summary>The creeps that leaked in this round.</summary>
    private readonly LinkedList<Monster> leakedMonsters_ = new();

    /// <summary>Lanes registered by the main thread. The logic takes them over under this lock.</summary>
    private readonly List<(byte playerPos, AgentManager<CreepLogic> creeps)> newCreeps_ = [];

    public BehaviourID logicBehaviourID() => BehaviourID.LeakMon;

    /// <summary>Whether a creep that leaked in this round is still alive.</summary>
    public bool leakedAlive
    {
        get
        {
            while (leakedMonsters_.First is { } first)
            {
                if (!first.Value.isDead)
                {
                    return true;
                }

                leakedMonsters_.RemoveFirst();
            }

            return false;
        }
    }

    public void addMonitorRoot(byte playerPos, AgentManager<CreepLogic> creeps)
    {
        lock (newCreeps_)
        {
            newCreeps_.Add((playerPos, creeps));
        }
    }

    /// <summary>The last round in which the seat's lane leaked, 0 for never.</summary>
    public int creepLeakedRound(byte position) => leakedRound_[position];

    public void fixedUpdate(LogicObject owner)
    {
        if (east_or_west == KingPos.Unk)
        {
            return;
        }

        if (newCreeps_.Count > 0)
        {
            takeNewLanes();
        }

        if (KingBattle.Instance.step != (byte)CommandLayer.RoundStep.Battle)
        {
            return;
        }

        var round = KingBattle.Instance.curround;
        for (var seat = 0; seat < creeps_.Length; seat++)
        {
            if (creeps_[seat] is { } lane && scan(lane))
            {
                leakedRound_[seat] = Math.Max(leakedRound_[seat], round);
            }
        }
    }

    /// <summary>The side's fighters are dead: everything that still walks on the lanes goes for the king.</summary>
    public void notifyAllFighterDeath()
    {
        Monster? king = KingBattle.Instance.getKingMonster(east_or_west);
        for (var seat = 0; seat < creeps_.Length; seat++)
        {
            var playerPos = seat;
            creeps_[seat]?.executeAction(creep =>
            {
                if (creep == null)
                {
                    return;
                }

                if (creep.getAttackKing() == null)
                {
                    Logger.Assert(false, "no AttackKing:" + creep.name());
                    return;
                }

                var monster = creep.getMonsterData();
                if (monster.leaked)
                {
                    return;
                }

                attackKing(creep, king, monster);
                Logger.Log($"agent {monster.name} go and attack playerPos:{playerPos}");
            });
        }
    }

    /// <summary>Lanes that wait to be taken over stay: who comes back into a battle hears of its round before his first frame in it.</summary>
    public void resetRound()
    {
        for (var seat = 0; seat < creeps_.Length; seat++)
        {
            creeps_[seat]?.cleanAll((byte)seat);
        }

        leakedMonsters_.Clear();
    }

    public void logicDestroy()
    {
        lock (newCreeps_)
        {
            newCreeps_.Clear();
        }

        resetRound();
    }

    private void takeNewLanes()
    {
        lock (newCreeps_)
        {
            foreach (var (playerPos, creeps) in newCreeps_)
            {
                creeps_[playerPos] ??= creeps;
            }

            newCreeps_.Clear();
        }
    }

    /// <summary>Walks a lane's creeps and unlinks those that are of no more interest here.</summary>
    /// <returns>Whether one of them leaked now.</returns>
    private bool scan(AgentManager<CreepLogic> lane)
    {
        var hasLeaked = false;
        CreepLogic? before = null;
        for (var creep = lane.leakHeader; creep != null; creep = creep.leakNext_)
        {
            var monster = creep.getMonsterData();
            if (monster is not { leaked: false, destroyed: false, isDead: false })
            {
                if (before == null)
                {
                    lane.leakHeader = creep.leakNext_;
                }
                else
                {
                    before.leakNext_ = creep.leakNext_;
                }

                continue;
            }

            before = creep;
            if (isNear(monster.logicPosV2))
            {
                changeToLeak(creep, monster);
                hasLeaked = true;
            }
        }

        return hasLeaked;
    }

    private bool isNear(V2 point) =>
        Math.Abs(point.x - current_position.x) <= scan_radius_ && Math.Abs(point.z - current_position.z) <= scan_radius_;

    private void changeToLeak(CreepLogic creep, Monster monster)
    {
        Monster? king = KingBattle.Instance.getKingMonster(east_or_west);
        monster.leaked = true;
        leakedMonsters_.AddLast(monster);
        creep.setLeaked(king);
        attackKing(creep, king, monster);
        Logger.Log($"agent {monster.name} go and attack king.");
    }

    private static void attackKing(CreepLogic creep, Monster? king, Monster monster)
    {
        if (creep.getKingAttacker() == null || creep.getAttackKing() == null)
        {
            Logger.Assert(false, "a creep that can't attack a king:" + monster.name);
        }

        creep.changeStateToLeakWithKing(king);
        creep.goAndAttackKing(creep.getAttackKing(), king, monster);
    }
}
