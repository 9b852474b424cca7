namespace Ostrel.Game;

/// <summary>Passes events on to its listeners. What comes while there are none waits for the first one.</summary>
/// <param name="keepsAll">Otherwise only the last event waits.</param>
internal sealed class EventRelay<T>(bool keepsAll) where T : Delegate
{
    private readonly Queue<Action<T>> waiting = [];
    private T? listeners;

    public bool isHeard => listeners != null;

    /// <param name="call">Calls the listeners with the event's values.</param>
    public void tell(Action<T> call)
    {
        if (listeners != null)
        {
            call(listeners);
            return;
        }

        if (!keepsAll)
        {
            waiting.Clear();
        }

        waiting.Enqueue(call);
    }

    public void add(T? listener)
    {
        listeners = (T?)Delegate.Combine(listeners, listener);
        while (listeners != null && waiting.TryDequeue(out var call))
        {
            call(listeners);
        }
    }

    public void remove(T? listener) => listeners = (T?)Delegate.Remove(listeners, listener);
}
