/*
 * Builds request objects by reflection, with random values from a small set of awkward ones. The
 * caller's choose comes first for each constructor parameter, and any fills whatever it leaves
 * open, going down into lists and records until the depth is used up. A fixed seed gives the same
 * values only as long as the calls come in the same order.
 */
using System.Reflection;

namespace Ostrel.Game.Tests;

/// <summary>Requests with values that no honest client sends.</summary>
internal sealed class StrangeValues(int seed)
{
    private readonly Random random = new(seed);

    /// <summary>All of the catalogue.</summary>
    public static Type[] requests { get; } =
    [
        .. typeof(Request<>).Assembly.GetTypes()
            .Where(type => type.IsClass && type.GetInterfaces().Any(part => part.IsGenericType && part.GetGenericTypeDefinition() == typeof(Request<>)))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    /// <param name="choose">A value by its name and type; none for any.</param>
    public Message request(Type type, Func<string, Type, object?> choose)
    {
        // The longest constructor leaves the fewest values at their defaults.
        var constructor = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length);
        return (Message)constructor.Found().Invoke([.. constructor.GetParameters().Select(parameter => choose(parameter.Name.Found(), parameter.ParameterType) ?? any(parameter.ParameterType, 2))]);
    }

    public object? any(Type type, int depth)
    {
        if (type == typeof(string))
        {
            return pick<string?>(null, "", "x", new string('y', 300), "%'\n[");
        }

        if (type.IsPrimitive)
        {
            var number = pick(0L, 1L, 2L, 3L, 10L, -1L, 71L, 101L, 200L, long.MaxValue);
            // The casts cut off the upper bits: long.MaxValue becomes -1 as an int or a short and
            // 255 as a byte.
            return Convert.ChangeType(type == typeof(byte) ? (byte)number : type == typeof(short) ? (short)number : type == typeof(int) ? (int)number : number, type);
        }

        if (type == typeof(byte[]))
        {
            return pick<byte[]?>(null, [], [1, 2, 3]);
        }

        // Depth 0 ends the descent, also for types that contain themselves. Above it, one in four
        // is null.
        if (depth == 0 || random.Next(4) == 0)
        {
            return null;
        }

        if (type.IsGenericType)
        {
            var list = Activator.CreateInstance(type).Found();
            for (var i = random.Next(3); i > 0; i--)
            {
                // Null entries are dropped, so a list may come out shorter than the 0 to 2 drawn.
                if (any(type.GetGenericArguments()[0], depth - 1) is { } entry)
                {
                    type.GetMethod("AddLast", [type.GetGenericArguments()[0]]).Found().Invoke(list, [entry]);
                }
            }

            return list;
        }

        var record = Activator.CreateInstance(type).Found();
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            field.SetValue(record, any(field.FieldType, depth - 1));
        }

        return record;
    }

    public T pick<T>(params T[] values) => values[random.Next(values.Length)];
}
