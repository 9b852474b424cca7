/*
 * Gives tests a component that records its hooks, in the order they run, in one static list shared
 * by all instances, which Take joins into text and empties.
 */
namespace Ostrel.Engine.Tests;

/// <summary>Writes down which of its hooks run.</summary>
public class Witness : Component
{
    public static readonly List<string> Seen = new();
    /// <summary>
    /// Called after the hook is recorded, so a callback that calls Take gets that entry too.
    /// </summary>
    public Action<string>? Then;

    protected override void OnCreated() => See("created");
    protected override void OnEnabled() => See("enabled");
    protected override void OnStarted() => See("started");
    protected override void OnUpdate() => See("update");
    protected override void OnLateUpdate() => See("late");
    protected override void OnDisabled() => See("disabled");
    protected override void OnDestroyed() => See("destroyed");

    /// <summary>What was seen since the last call.</summary>
    public static string Take()
    {
        var seen = string.Join(' ', Seen);
        Seen.Clear();
        return seen;
    }

    private void See(string hook)
    {
        Seen.Add(Name.Length == 0 ? hook : $"{Name}:{hook}");
        Then?.Invoke(hook);
    }
}
