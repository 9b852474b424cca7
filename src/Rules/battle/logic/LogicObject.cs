using LBItem = Ostrel.LogicInfo.LBItem;

namespace Ostrel;

/// <summary>
/// Base of every entity of the battle logic: a chain of behaviours that run once per logic frame, and two
/// message queues, one to the view and one from it.
/// </summary>
public abstract partial class LogicObject
{
    private readonly object lbLock = new();

    /// <summary>Behaviours waiting to join and to leave the chain, newest first.</summary>
    private LBItem? newlb_, removelb_;

    /// <summary>The running chain, in ascending behaviour id. Only the logic thread relinks it.</summary>
    private LBItem? lb;

    private bool destroyed_;

    public bool destroyed => destroyed_;

    /// <summary>The attached or pending behaviour that is a <typeparamref name="T"/>, else a new one. One that is leaving doesn't count.</summary>
    public T? addLogicBehaviour<T>() where T : class, LogicBehaviour, new()
    {
        if (destroyed_)
        {
            return null;
        }

        lock (lbLock)
        {
            var behaviour = getLogicBehaviour_i<T>();
            if (behaviour == null)
            {
                behaviour = new T();
                newlb_ = new LBItem(behaviour, newlb_);
            }

            return behaviour;
        }
    }

    /// <summary>The same for an object that surely lives.</summary>
    public T needLogicBehaviour<T>() where T : class, LogicBehaviour, new() =>
        addLogicBehaviour<T>() ?? throw new InvalidOperationException($"{GetType().Name} is gone, and takes no {typeof(T).Name}.");

    public T? getLogicBehaviour<T>() where T : class, LogicBehaviour
    {
        if (destroyed_)
        {
            return null;
        }

        lock (lbLock)
        {
            return getLogicBehaviour_i<T>();
        }
    }

    public void removeLogicBehaviour(LogicBehaviour lb)
    {
        if (destroyed_)
        {
            return;
        }

        lock (lbLock)
        {
            removelb_ = new LBItem(lb, removelb_);
        }
    }

    /// <summary>One logic frame of the object.</summary>
    public virtual void fixedUpdate()
    {
        if (destroyed_)
        {
            return;
        }

        if (newlb_ != null || removelb_ != null)
        {
            relinkBehaviours();
        }

        for (var item = lb; item != null && !destroyed_; item = item.next)
        {
            item.lb.fixedUpdate(this);
        }
    }

    /// <param name="caller">Names the call site in the log.</param>
    public virtual void logicDestroy(string caller)
    {
        if (destroyed_)
        {
            return;
        }

        destroyed_ = true;
        var monster = getMonster();
        if (monster != null)
        {
            Logger.Log($"Start LogicDestroy:{monster.name}, caller:{caller}");
            PlayerControllerLogic._removeDestroyedAgent(monster);
        }

        LBItem? chain;
        lock (lbLock)
        {
            chain = newlb_;
            if (chain == null)
            {
                chain = lb;
            }
            else
            {
                var last = chain;
                while (last.next != null)
                {
                    last = last.next;
                }

                last.next = lb;
            }

            newlb_ = null;
            removelb_ = null;
            lb = null;
        }

        clearMessages();
        while (chain != null)
        {
            var item = chain;
            chain = item.next;
            item.lb.logicDestroy();
            item.lb = null!;
            item.next = null;
        }
    }

    /// <summary>The object itself when it is a monster.</summary>
    public virtual Monster? getMonster() => null;

    private T? getLogicBehaviour_i<T>() where T : class, LogicBehaviour
    {
        return find(newlb_) ?? find(lb);

        T? find(LBItem? item)
        {
            for (; item != null; item = item.next)
            {
                if (item.lb is T found && !isLeaving(item.lb))
                {
                    return found;
                }
            }

            return null;
        }
    }

    private bool isLeaving(LogicBehaviour lb)
    {
        for (var item = removelb_; item != null; item = item.next)
        {
            if (ReferenceEquals(item.lb, lb))
            {
                return true;
            }
        }

        return false;
    }

    private void relinkBehaviours()
    {
        lock (lbLock)
        {
            while (newlb_ != null)
            {
                var item = newlb_;
                newlb_ = item.next;
                insert(item);
            }

            for (; removelb_ != null; removelb_ = removelb_.next)
            {
                unlink(removelb_.lb);
            }
        }
    }

    /// <summary>Behind all behaviours of the same or a smaller id.</summary>
    private void insert(LBItem item)
    {
        var id = item.lb.logicBehaviourID();
        LBItem? before = null;
        var after = lb;
        while (after != null && after.lb.logicBehaviourID() <= id)
        {
            before = after;
            after = after.next;
        }

        item.next = after;
        if (before == null)
        {
            lb = item;
        }
        else
        {
            before.next = item;
        }
    }

    private void unlink(LogicBehaviour lb)
    {
        LBItem? before = null;
        for (var item = this.lb; item != null; before = item, item = item.next)
        {
            if (!ReferenceEquals(item.lb, lb))
            {
                continue;
            }

            if (before == null)
            {
                this.lb = item.next;
            }
            else
            {
                before.next = item.next;
            }

            return;
        }
    }
}
