namespace Ostrel.Stage;

/// <summary>Keys of the stage itself; windows may have fields to write in, so these are none that write.</summary>
internal sealed class Shortcuts : Component
{
    internal readonly Dictionary<Key, Action> Actions = new();

    protected override void OnUpdate()
    {
        foreach (var (key, action) in Actions)
        {
            if (Input.WentDown(key))
            {
                action();
            }
        }
    }
}
