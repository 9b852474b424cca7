namespace Ostrel;

/// <summary>
/// Runs the auras and loop skills of all monsters and ends effects whose time is up. Each seat has its own queues and a
/// small quota a frame, so that the work is spread over frames in an order that all clients share.
/// </summary>
public class SkillManager : LogicBehaviour
{
    /// <summary>Logic frames between two time-limit checks of one monster or skill.</summary>
    public const int Check_Interval_Frame = 5;

    private const int SkillsPerFrame = 2;
    private const int MonsterChecksPerFrame = 5;
    private const int WatchesPerFrame = 3;

    private readonly Queue<SkillComputer>[] auraOrLoopSkills_ = new Queue<SkillComputer>[Table.SeatCount];
    private readonly Queue<int>[] limitSkillMonsters_ = new Queue<int>[Table.SeatCount];
    private readonly Queue<SkillComputer>[] limitSkills_ = new Queue<SkillComputer>[Table.SeatCount];

    // Skills come from the view's thread too, when a player builds; the list is its own lock.
    private readonly List<SkillComputer> newSkillComputers_ = [];

    public LogicInfo.BehaviourID logicBehaviourID() => LogicInfo.BehaviourID.SkillMan;

    public void init(BattleManager bm) => bm.registerStepToBattleHandler(resetAuraQueue);

    public void logicDestroy()
    {
        ComputeContext.battleManager.unregToBattleHandler(resetAuraQueue);
        clear();
    }

    public void clear()
    {
        foreach (var skills in auraOrLoopSkills_)
        {
            skills?.Clear();
        }

        clearTimeLimitSkills();
        lock (newSkillComputers_)
        {
            newSkillComputers_.Clear();
        }
    }

    /// <summary>Hands in a monster's aura or loop skill; it runs from the next frame on.</summary>
    public void addAuraOrLoopSkill(SkillComputer skillComputer)
    {
        checkSeat(skillComputer.monsterID, skillComputer.sendToPlayerPos);
        lock (newSkillComputers_)
        {
            foreach (var waiting in newSkillComputers_)
            {
                if (waiting.monsterID >= 1 && waiting.monsterID == skillComputer.monsterID && waiting.skillID == skillComputer.skillID)
                {
                    return;
                }
            }

            newSkillComputers_.Add(skillComputer);
        }
    }

    /// <summary>Watches a monster that carries time-limited effects.</summary>
    public void addLimitSkillMonster(int monsterID, byte sendToPlayerPos)
    {
        checkSeat(monsterID, sendToPlayerPos);
        (limitSkillMonsters_[sendToPlayerPos] ??= new()).Enqueue(monsterID);
    }

    /// <summary>Watches a skill whose hits leave lasting effects.</summary>
    public void addLimitSkill(SkillComputer skillComputer)
    {
        checkSeat(skillComputer.monsterID, skillComputer.sendToPlayerPos);
        (limitSkills_[skillComputer.sendToPlayerPos] ??= new()).Enqueue(skillComputer);
    }

    /// <summary>The monster starts afresh: no lasting hit has anything to give back to it.</summary>
    public void forget(Monster monster)
    {
        foreach (var skills in limitSkills_)
        {
            foreach (var skill in skills ?? [])
            {
                skill.forget(monster);
            }
        }
    }

    public void clearTimeLimitSkills()
    {
        for (var pos = 0; pos < Table.SeatCount; pos++)
        {
            limitSkillMonsters_[pos]?.Clear();
            limitSkills_[pos]?.Clear();
        }
    }

    /// <summary>
    /// A fighting step begins: every monster starts afresh, and the queues are sorted, because the order in which players
    /// built differs between clients.
    /// </summary>
    public void resetAuraQueue()
    {
        addSkill_i();
        ComputeContext.battleManager.table?.resetCount();
        List<SkillComputer> sorted = [];
        foreach (var skills in auraOrLoopSkills_)
        {
            if (skills == null)
            {
                continue;
            }

            // Copies that stand twice in the queue compare equal and are one object, so an unstable sort is harmless.
            sorted.Clear();
            sorted.AddRange(skills);
            sorted.Sort();
            skills.Clear();
            foreach (var skill in sorted)
            {
                skill.clearForBattle();
                skill.lastRunFrame = 0;
                skills.Enqueue(skill);
            }
        }

        clearTimeLimitSkills();
    }

    public void addSkill_i()
    {
        lock (newSkillComputers_)
        {
            foreach (var skill in newSkillComputers_)
            {
                (auraOrLoopSkills_[skill.sendToPlayerPos] ??= new()).Enqueue(skill);
            }

            newSkillComputers_.Clear();
        }
    }

    public void fixedUpdate(LogicObject lo)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null)
        {
            return;
        }

        addSkill_i();
        for (var pos = 0; pos < Table.SeatCount; pos++)
        {
            runSkills(table, auraOrLoopSkills_[pos]);
            checkMonsters(table, limitSkillMonsters_[pos]);
            checkWatches(limitSkills_[pos]);
        }
    }

    // A skill can end the battle, which empties the queues while they are walked.
    private static void runSkills(Table table, Queue<SkillComputer>? skills)
    {
        if (skills == null)
        {
            return;
        }

        var ran = 0;
        for (var left = skills.Count; left > 0 && skills.Count > 0 && ran < SkillsPerFrame; left--)
        {
            var skill = skills.Dequeue();
            var monster = table.getMonsterFromLogic(skill.monsterID);
            if (monster == null)
            {
                continue;
            }

            skills.Enqueue(skill);
            if (monster.isDead)
            {
                continue;
            }

            var worked = skill.skillType switch
            {
                SkillComputer.SkillType.Loop => table.isFighting() && skill.loopCompute(monster),
                SkillComputer.SkillType.Aura => skill.auraCompute(monster),
                _ => false,
            };
            if (worked)
            {
                ran++;
            }
        }
    }

    private static void checkMonsters(Table table, Queue<int>? monsterIDs)
    {
        if (monsterIDs == null)
        {
            return;
        }

        var checks = 0;
        for (var left = monsterIDs.Count; left > 0 && monsterIDs.Count > 0 && checks < MonsterChecksPerFrame; left--)
        {
            var id = monsterIDs.Dequeue();
            var monster = table.getMonsterFromLogic(id);
            if (monster == null)
            {
                continue;
            }

            if (!monster.isRunTimeLimitCheck)
            {
                monsterIDs.Enqueue(id);
                continue;
            }

            checks++;
            if (!monster.removeTimeLimitSkillInfos())
            {
                monsterIDs.Enqueue(id);
            }
        }
    }

    private static void checkWatches(Queue<SkillComputer>? skills)
    {
        if (skills == null)
        {
            return;
        }

        var count = skills.Count;
        for (var taken = 1; taken <= count && skills.Count > 0; taken++)
        {
            var skill = skills.Dequeue();
            if (skill.lastRunFrame != 0 && LogicTime.frameCount - skill.lastRunFrame < Check_Interval_Frame)
            {
                skills.Enqueue(skill);
                continue;
            }

            skill.lastRunFrame = LogicTime.frameCount;
            if (skill.removeMonsterID())
            {
                continue;
            }

            skills.Enqueue(skill);
            if (taken == WatchesPerFrame)
            {
                return;
            }
        }
    }

    /// <summary>Only the kings, with the ids 1 and 2, have no seat.</summary>
    private static void checkSeat(int monsterID, byte sendToPlayerPos) => Logger.Assert(monsterID <= 2 || sendToPlayerPos != 0, "skill without seat");
}
