using System.Reflection;

namespace Ostrel.Engine;

/// <summary>The component classes that files can name.</summary>
public static class ComponentTypes
{
    private static readonly Dictionary<string, Type> byName = new();

    static ComponentTypes() => Register(typeof(Component).Assembly);

    /// <summary>Makes the assembly's components known by their class names. Doing it again changes nothing.</summary>
    public static void Register(Assembly assembly)
    {
        lock (byName)
        {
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
}
