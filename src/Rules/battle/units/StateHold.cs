namespace Ostrel;

/// <summary>
/// What keeps a unit in a special state: the skills that hold it there, by name, and the state to
/// which it returns when the last of them ends.
/// </summary>
internal sealed class StateHold
{
    private readonly BaseState state_;
    private readonly AgentLogic agent_;
    private readonly Lock skill_locker_ = new();
    private readonly HashSet<string> skill_name_ = [];

    public StateHold(BaseState state, AgentLogic agent)
    {
        state_ = state;
        agent_ = agent;
    }

    public BaseState? previous { get; private set; }

    public int count
    {
        get
        {
            lock (skill_locker_)
            {
                return skill_name_.Count;
            }
        }
    }

    public void add(string skillName)
    {
        if (string.IsNullOrEmpty(skillName))
        {
            return;
        }

        lock (skill_locker_)
        {
            skill_name_.Add(skillName);
        }
    }

    public void remove(string skillName)
    {
        if (string.IsNullOrEmpty(skillName))
        {
            return;
        }

        lock (skill_locker_)
        {
            skill_name_.Remove(skillName);
        }
    }

    /// <summary>
    /// Remembers where to return to. A state that would itself return here is refused, or two special
    /// states could hand a unit to and fro for ever.
    /// </summary>
    public bool setPrevious(BaseState? offered)
    {
        if (offered is null || offered == previous || offered.ID == state_.ID || offered.getPrevious()?.ID == state_.ID)
        {
            return false;
        }

        previous = offered;
        return true;
    }

    /// <summary>Returns to the previous state, unless a skill still holds the unit.</summary>
    public bool release()
    {
        if (previous is null || previous.ID == state_.ID || count > 0)
        {
            return false;
        }

        agent_.resume(previous);
        return true;
    }

    public void forget()
    {
        previous = null;
        lock (skill_locker_)
        {
            skill_name_.Clear();
        }
    }
}
