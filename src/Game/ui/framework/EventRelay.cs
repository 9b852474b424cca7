namespace Ostrel.Game;

/// <summary>Passes events on to its listeners. What comes while there are none waits for the first one.</summary>
/// <param name="keepsAll">Otherwise only the last event waits.</param>
internal sealed class EventRelay<T>(bool keepsAll) where T : Delegate
{
    private readonly Queue<Action<T>> waiting_ = [];
    private T? listeners_;

    public bool isHeard => listeners_ != null;

    /// <param name="call">Calls the listeners with the event's values.</param>
    public void tell(Action<T> call)
    {
        if (listeners_ != null)
        {
            call(listeners_);
            return;
        }

        if (!keepsAll)
        {
            waiting_.Clear();
        }

        waiting_.Enqueue(call);
    }

    public void add(T? listener)
    {
        listeners_ = (T?)Delegate.Combine(listeners_, listener);
        while (listeners_ != null && waiting_.TryDequeue(out var call))
        {
            call(listeners_);
        }
    }

    public void remove(T? listener) => listeners_ = (T?)Delegate.Remove(listeners_, listener);
}
