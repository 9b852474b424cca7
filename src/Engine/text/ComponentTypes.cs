using System.Reflection;

namespace Ostrel.Engine;

/// <summary>The component classes that files can name.</summary>
public static class ComponentTypes
{
    private static readonly Dictionary<string, Type> byName = new();
    private static readonly List<Assembly> assemblies = new();

    static ComponentTypes()
    {
        Register(typeof(Component).Assembly);
        Register(typeof(Texts).Assembly);
    }

    /// <summary>Makes the assembly's components known by their class names. Doing it again changes nothing.</summary>
    public static void Register(Assembly assembly)
    {
        lock (byName)
        {
            if (!assemblies.Contains(assembly))
            {
                assemblies.Add(assembly);
            }

            foreach (var type in assembly.GetTypes())
            {
                if (!type.IsAbstract && type.IsAssignableTo(typeof(Component)))
                {
                    byName[type.Name] = type;
                }
            }
        }
    }

    internal static Type? Find(string name)
    {
        lock (byName)
        {
            return byName.GetValueOrDefault(name);
        }
    }

    /// <summary>Any class of these assemblies; of those with one name the one that stands nearest to the root.</summary>
    internal static Type? FindClass(string name)
    {
        lock (byName)
        {
            return assemblies.SelectMany(static assembly => assembly.GetTypes())
                .Where(type => type.Name == name && !type.IsNested)
                .MinBy(static type => type.Namespace?.Length ?? 0);
        }
    }
}
