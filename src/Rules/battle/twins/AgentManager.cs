using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

/// <summary>The creeps or the fighters of one seat, by monster id. Every client walks them in the same order.</summary>
public sealed partial class AgentManager<T> where T : AgentLogic
{
    private readonly StableIKeyHash<T> agents_ = new();
    private bool executing_;

    /// <summary>The newest creep that is watched for a leak. The others follow through <see cref="CreepLogic.leakNext_"/>.</summary>
    public T? leakHeader;

    public int agentCount => agents_.Count;

    public void addAgent(T agent, Monster md, byte playerPos)
    {
        if (isWalking() || !isOfSeat(md, playerPos))
        {
            return;
        }

        Logger.Log($"Add agent:{md.name}");
        agents_[md.monsterID] = agent;
    }

    public void removeAgent(int monsterID, byte playerPos)
    {
        if (isWalking())
        {
            return;
        }

        if (agents_.TryGetValue(monsterID, out var agent))
        {
            isOfSeat(agent.getMonsterData(), playerPos);
            agents_.Remove(monsterID);
        }

        Logger.Log($"removeAgent agent:{monsterID}");
    }

    public bool getAgent(int monsterID, [MaybeNullWhen(false)] out T agent) => agents_.TryGetValue(monsterID, out agent);

    /// <summary>Adds every agent to the caller's map.</summary>
    public void getAgents(SortedDictionary<int, IAgent> agents)
    {
        for (var agent = agents_.GetEnumerator(); agent.MoveNext();)
        {
            agents[agent.Current.Key] = agent.Current.Value;
        }
    }

    /// <summary>Agents can't be added or removed while the walk lasts.</summary>
    public void executeAction(Action<T> action)
    {
        var canceled = false;
        executeAction(action, ref canceled);
    }

    /// <summary>Stops as soon as the action has set <paramref name="canceled"/>.</summary>
    public void executeAction(Action<T> action, ref bool canceled)
    {
        var outer = executing_;
        executing_ = true;
        try
        {
            for (var agent = agents_.GetEnumerator(); !canceled && agent.MoveNext();)
            {
                action(agent.Current.Value);
            }
        }
        finally
        {
            executing_ = outer;
        }
    }

    /// <summary>A new round: every fighter stands where it was built, the dead ones too.</summary>
    public void respawn(Player player)
    {
        var monsters = new List<Monster>(agents_.Count);
        for (var agent = agents_.GetEnumerator(); agent.MoveNext();)
        {
            var logic = agent.Current.Value;
            if (logic.getMonsterData() is { destroyed: false } monster)
            {
                monsters.Add(monster);
                logic.respawn();
            }
            else
            {
                Logger.Assert(false, logic.name());
            }
        }

        Logger.Log($"{player.playerID} agentManager respawn count:{monsters.Count}");
        player.postMsg(MsgDir.Logic2UI, MsgID.Respawn, MsgLevel.CannotDiscard, true, monsters);
    }

    /// <summary>Destroys the logic of every agent. Their monsters stay on the table.</summary>
    public void cleanAll(byte playerPos)
    {
        if (isWalking())
        {
            return;
        }

        for (var agent = agents_.GetEnumerator(); agent.MoveNext();)
        {
            var logic = agent.Current.Value;
            isOfSeat(logic.getMonsterData(), playerPos);
            logic.logicDestroy();
        }

        agents_.Clear();
    }

    private bool isWalking()
    {
        Logger.Assert(!executing_, "invalid call when loop executing");
        return executing_;
    }

    /// <summary>An agent whose logic was destroyed has no monster left to ask.</summary>
    private static bool isOfSeat(Monster md, byte playerPos)
    {
        if (md == null || md.sendToPlayerPos == playerPos)
        {
            return true;
        }

        Logger.Assert(false, "md.sendToPlayerPos:" + md.sendToPlayerPos + " != playerPos:" + playerPos + " " + md.name);
        return false;
    }
}
