namespace Ostrel.Engine;

/// <summary>What happens at an event, in order: calls that a template file names, and code that listens.</summary>
[Authored]
public sealed class Handlers
{
    [Authored]
    private List<Call>? calls;

    /// <summary>Can be changed; what is changed while the event runs counts from the next one.</summary>
    public List<Call> Calls => calls ??= new();

    /// <summary>Whether anything happens. Copies of an object keep the place of code that listened to the original, but not the code.</summary>
    public bool Any => calls?.Exists(static call => call.Listener != null || call.Target.Alive()) == true;

    public void Add(Action listener) => Calls.Add(new Call { Listener = listener });

    /// <summary>The listener gets the object at which the event happened.</summary>
    public void Add(Action<SceneObject> listener) => Calls.Add(new Call { Listener = listener });

    public void Add(SceneObject target, string operation, params string[] constants) =>
        Calls.Add(new Call { Target = target, Operation = operation, Constants = constants });

    public void Remove(Action listener) => calls?.RemoveAll(call => Equals(call.Listener, listener));
    public void Remove(Action<SceneObject> listener) => calls?.RemoveAll(call => Equals(call.Listener, listener));
    public void Clear() => calls?.Clear();

    /// <summary>Removes whatever listened before.</summary>
    public void Set(Action listener)
    {
        Clear();
        Add(listener);
    }

    /// <summary>A handler that fails ends itself only.</summary>
    public void Run(SceneObject? source = null)
    {
        if (calls == null || calls.Count == 0)
        {
            return;
        }

        foreach (var call in calls.ToArray())
        {
            try
            {
                call.Run(source);
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }
}
