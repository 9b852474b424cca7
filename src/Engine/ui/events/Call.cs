namespace Ostrel.Engine;

/// <summary>
/// One operation that an event calls: a method, or a property that it sets, of a component, with constants. "Object.Active"
/// and the like name the object's own.
/// </summary>
[Authored]
public sealed class Call
{
    private Operation? found;

    public SceneObject? Target;

    /// <summary>Class and member with a dot between them.</summary>
    public string Operation = "";

    /// <summary>As they stand in a file.</summary>
    public string[] Constants = [];

    /// <summary>Whose operation it is, when it is a component's.</summary>
    public Component? Component => Target.Alive() && Listener == null ? Engine.Operation.ComponentOf(Target, Operation.Split('.')[0]) : null;

    /// <summary>Code that listens instead; copies of the object don't take it over.</summary>
    public Delegate? Listener { get; internal init; }

    /// <summary>What is wrong with the names and constants; none when the call works.</summary>
    public string? Fault()
    {
        try
        {
            _ = Engine.Operation.Find(Target!, Operation, Constants);
            return null;
        }
        catch (FormatException failure)
        {
            return failure.Message;
        }
    }

    internal void Run(SceneObject? source)
    {
        switch (Listener)
        {
            case Action plain:
                plain();
                break;
            case Action<SceneObject> asking:
                asking(source!);
                break;
            default:
                if (Target.Alive())
                {
                    (found ??= Engine.Operation.Find(Target, Operation, Constants)).Run();
                }

                break;
        }
    }
}
