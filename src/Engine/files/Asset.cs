namespace Ostrel.Engine;

/// <summary>Something that is loaded once and shared: a mesh, a text, a material.</summary>
public abstract class Asset
{
    private static readonly Dictionary<Type, Func<string, Asset?>> finders = new();

    public string Name = "";

    /// <summary>Tells how files find assets of a kind by name.</summary>
    public static void Register<T>(Func<string, T?> find) where T : Asset
    {
        lock (finders)
        {
            finders[typeof(T)] = find;
        }
    }

    internal static Asset? Find(Type type, string name)
    {
        // The engine's own kinds register themselves when their class is first used.
        System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        lock (finders)
        {
            return finders.GetValueOrDefault(type)?.Invoke(name);
        }
    }
}
