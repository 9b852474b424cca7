namespace Ostrel.Engine;

/// <summary>What somebody listens to and tidies up; all of it ends together. Components have theirs built in.</summary>
public sealed class Subscriptions
{
    private readonly List<Action> endings = new();

    /// <summary>Listens until the end: <c>Listen(() => ref door.opened, OnOpened)</c>, where the event is a public field of a delegate type.</summary>
    public void Listen<T>(EventField<T> of, T listener) where T : Delegate
    {
        of() = (T)Delegate.Combine(of(), listener);
        AtEnd(() => of() = (T?)Delegate.Remove(of(), listener));
    }

    public void AtEnd(Action tidyUp) => endings.Add(tidyUp);

    public void End()
    {
        // What ends may add something to the end.
        for (var i = 0; i < endings.Count; i++)
        {
            Frame.Guard(endings[i]);
        }

        endings.Clear();
    }
}
