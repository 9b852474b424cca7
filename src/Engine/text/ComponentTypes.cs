using System.Reflection;

namespace Ostrel.Engine;

/// <summary>The component classes that files can name.</summary>
public static class ComponentTypes
{
    private static readonly Dictionary<string, Type> byName = new();
    private static readonly List<Assembly> assemblies = new();

    /// <summary>So many of them have told their components.</summary>
    private static int read;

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
        }
    }

    internal static Type? Find(string name)
    {
        lock (byName)
        {
            ReadNew();
            return byName.GetValueOrDefault(name);
        }
    }

    /// <summary>Going through thousands of classes takes a while. The game's first picture doesn't wait for it.</summary>
    private static void ReadNew()
    {
        for (; read < assemblies.Count; read++)
        {
            foreach (var type in assemblies[read].GetTypes())
            {
                if (!type.IsAbstract && type.IsAssignableTo(typeof(Component)))
                {
                    byName[type.Name] = type;
                }
            }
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
