namespace Ostrel.Engine;

/// <summary>A value of a component that a person sets in a scene or template file.</summary>
internal sealed class AuthoredMember(string name, Type type, Func<object, object?> get, Action<object, object?> set)
{
    internal string Name => name;
    internal Type Type => type;
    internal object? Get(object owner) => get(owner);
    internal void Set(object owner, object? value) => set(owner, value);
}
