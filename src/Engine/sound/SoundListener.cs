namespace Ostrel.Engine;

/// <summary>The player's ears. Without one that works nothing is heard, but everything plays on.</summary>
public sealed class SoundListener : Component
{
    private static readonly List<SoundListener> working = new();

    /// <summary>Of several, the one switched on last hears.</summary>
    internal static SoundListener? Current => working.Count > 0 ? working[^1] : null;

    protected internal override void OnEnabled() => working.Add(this);
    protected internal override void OnDisabled() => working.Remove(this);
}
