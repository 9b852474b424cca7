/*
 * Reflection finds out once per class which hooks it overrides, so components without them are not
 * walked. Add enlists a component, Start runs its started hook and sets Started, and Run and
 * RunLate pass over whoever lacks that flag, so Start has to come before them. Leaving is lazy: a
 * component that stops working stays listed until the sweep after the next walk.
 */
using System.Reflection;

namespace Ostrel.Engine;

/// <summary>The working components that want started hooks, updates and late updates, each kind in the order of being enabled.</summary>
internal static class Updates
{
    private static readonly Dictionary<Type, (bool Any, bool Update, bool Late)> wishes = new();
    private static readonly List<Component> starting = new();
    private static readonly List<Component> updating = new();
    private static readonly List<Component> updatingLate = new();

    internal static void Add(Component component)
    {
        var (any, update, late) = WishesOf(component.GetType());
        // A class with only OnUpdate is queued too, since Start alone sets the flag that Walk asks
        // for. Enabled twice before Start, a component stands here twice; the second entry is
        // skipped there.
        if (any && !component.Started)
        {
            starting.Add(component);
        }

        if (update && !component.InUpdates)
        {
            component.InUpdates = true;
            updating.Add(component);
        }

        if (late && !component.InLateUpdates)
        {
            component.InLateUpdates = true;
            updatingLate.Add(component);
        }
    }

    internal static void Start()
    {
        // Whoever comes to life in a started hook starts in the same frame, before the updates.
        for (var i = 0; i < starting.Count; i++)
        {
            var component = starting[i];
            if (component.Started || !component.Working)
            {
                // Dropped by the Clear below; it needs another Add to start.
                continue;
            }

            component.Started = true;
            Frame.Guard(component, static component => component.OnStarted());
        }

        starting.Clear();
    }

    internal static void Run()
    {
        Walk(updating, static component => component.OnUpdate());
        updating.RemoveAll(static component =>
        {
            // Flag and list entry go together, or Add would refuse the component later. One
            // switched off and on again before this sweep keeps its place.
            component.InUpdates &= component.Working;
            return !component.InUpdates;
        });
    }

    internal static void RunLate()
    {
        Walk(updatingLate, static component => component.OnLateUpdate());
        updatingLate.RemoveAll(static component =>
        {
            component.InLateUpdates &= component.Working;
            return !component.InLateUpdates;
        });
    }

    private static void Walk(List<Component> components, Action<Component> hook)
    {
        // Hooks may append to the list; what they add waits for the next walk.
        var count = components.Count;
        for (var i = 0; i < count; i++)
        {
            var component = components[i];
            if (component.Working && component.Started)
            {
                Frame.Guard(component, hook);
            }
        }
    }

    private static (bool Any, bool Update, bool Late) WishesOf(Type type)
    {
        if (!wishes.TryGetValue(type, out var wish))
        {
            var update = Overrides(type, nameof(Component.OnUpdate));
            var late = Overrides(type, nameof(Component.OnLateUpdate));
            wish = (update || late || Overrides(type, nameof(Component.OnStarted)), update, late);
            wishes.Add(type, wish);
        }

        return wish;
    }

    /// <summary>
    /// DeclaringType is the most derived class that overrides the hook, so an override inherited
    /// from a middle class counts.
    /// </summary>
    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes)!
            .DeclaringType != typeof(Component);
}
