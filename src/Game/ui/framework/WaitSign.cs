namespace Ostrel.Game;

/// <summary>Shows that answers are awaited. It stands until the last wait has ended, and each wait ends by itself.</summary>
internal sealed class WaitSign
{
    private readonly HashSet<object> waits = [];

    /// <summary>Since when somebody has been waiting all the time.</summary>
    private float seconds;

    public bool IsShown => waits.Count > 0;

    public void Begin(object what)
    {
        if (!IsShown)
        {
            seconds = 0;
        }

        waits.Add(what);
        UI_PrefabMgr.showWnd(WND.CACHEROTATE);
    }

    public void End(object what) => end(other => other.Equals(what));

    /// <summary>Of everything that was asked in that way.</summary>
    public void End<T>() => end(static what => what is T);

    /// <summary>Nobody waits longer than that: all waits end, and what they were for comes back.</summary>
    public object[] Count(float passed, float most)
    {
        end(static what => what is Question question && !question.Asker.Alive());
        seconds += passed;
        if (!IsShown || seconds < most)
        {
            return [];
        }

        object[] late = [.. waits];
        end(static _ => true);
        return late;
    }

    private void end(Predicate<object> isOver)
    {
        if (waits.RemoveWhere(isOver) > 0 && !IsShown)
        {
            UI_PrefabMgr.destroyWnd(WND.CACHEROTATE);
        }
    }
}
