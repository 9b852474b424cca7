/*
 * Values are built from text as their types demand: ReadAll deals out the words of the line, then
 * the lines below it, to the parameter types. Plain values go through Plain to Read; lists and
 * records go to Whole, which reaches deeper lines through One, Items and OfField. A "Class.Member"
 * goes to Known, which resolves it with a SampleCall of its own. With running false the same path
 * is taken to find faults, but such members aren't read and give null.
 */
using System.Globalization;
using System.Text;

namespace Ostrel.Engine;

/// <summary>
/// Makes the arguments of a sample's line. Plain ones stand behind the name; a record's fields and a list's items stand below it,
/// a line each. Several of these start with a dash each. "Class.Member" is what stands there when the program runs.
/// </summary>
internal sealed class SampleValues(SceneLine call, bool running)
{
    private const string Dash = "-";

    /// <summary>Stands for the number of the copy where a list repeats an item.</summary>
    private const string Counter = "{n}";

    /// <summary>
    /// The current round of a repeat, counted from 1, which Plain puts in for the counter; 0 before
    /// the first repeat.
    /// </summary>
    private int copy;

    internal object?[] ReadAll(string[] constants, Type[] types)
    {
        // What the words leave open must come from below. Two or more open types need a line each;
        // a single one may take the lines together, or have none if it is a list, which is then
        // empty. For (int, string, int[]) with 2 words, left is 1 and each line below is read for
        // the array.
        var left = types.Length - constants.Length;
        var below = call.Below;
        if (left < 0 || (left == 0 && below.Count > 0) || (left > 1 && below.Count != left) || (left == 1 && below.Count == 0 && !IsList(types[^1])))
        {
            throw new SampleFault(call, $"{types.Length} values are needed: {string.Join(", ", types.Select(static type => type.Name))}");
        }

        var values = new object?[types.Length];
        for (var i = 0; i < types.Length; i++)
        {
            values[i] = i < constants.Length ? Plain(call, constants[i], types[i])
                : left == 1 && !IsPlain(types[i]) ? Whole(call, below, types[i])
                : One(below[i - constants.Length], types[i]);
        }

        return values;
    }

    /// <summary>A value with a line of its own.</summary>
    private object? One(SceneLine line, Type type) => line.Word == Dash && line.Rest.Length == 0 ? Whole(line, line.Below, type) : Plain(line, line.Text, type);

    /// <summary>A list of items or a record of fields.</summary>
    private object? Whole(SceneLine line, List<SceneLine> parts, Type type)
    {
        if (parts is [{ Text: "none" }])
        {
            return null;
        }

        if (ItemOf(type) is { } item)
        {
            return Gather(type, item, parts.SelectMany(part => Items(part, item)).ToArray());
        }

        // Held as object so that a struct stays in its box, where SetValue can fill it. The
        // constructor may be private but must take no arguments; fields that no line names keep
        // what it gave them.
        object record;
        try
        {
            record = Activator.CreateInstance(type, nonPublic: true)!;
        }
        catch (MissingMethodException)
        {
            throw new SampleFault(line, $"a {type.Name} can't be written down");
        }

        foreach (var part in parts)
        {
            if (type.GetField(part.Word) is { } field)
            {
                field.SetValue(record, OfField(part, field.FieldType));
            }
            else if (type.GetProperty(part.Word) is { CanWrite: true } property)
            {
                property.SetValue(record, OfField(part, property.PropertyType));
            }
            else
            {
                throw new SampleFault(part, $"{type.Name} has no field '{part.Word}'; it has {string.Join(", ", type.GetFields().Select(static known => known.Name))}");
            }
        }

        return record;
    }

    /// <summary>
    /// The lines below a field count only when nothing stands behind its name and its type isn't
    /// plain.
    /// </summary>
    private object? OfField(SceneLine line, Type type) => line.Rest.Length > 0 || IsPlain(type) ? Plain(line, line.Rest, type) : Whole(line, line.Below, type);

    /// <summary>"20 times" repeats what stands below it.</summary>
    private IEnumerable<object?> Items(SceneLine line, Type item)
    {
        if (line.Rest != "times" || !int.TryParse(line.Word, out var times))
        {
            return [One(line, item)];
        }

        var all = new List<object?>();
        for (copy = 1; copy <= times; copy++)
        {
            // AddRange runs the Select at once, while copy still holds this round: "3 times" above
            // "Friend {n}" gives Friend 1, Friend 2 and Friend 3. A count of 0 gives no items.
            all.AddRange(line.Below.Select(part => One(part, item)));
        }

        return all;
    }

    internal object? Plain(string text, Type type) => Plain(call, text, type);

    private object? Plain(SceneLine line, string text, Type type)
    {
        text = Sample.Say(text).Replace(Counter, copy.ToString(CultureInfo.InvariantCulture));
        try
        {
            // Only types that aren't plain are looked up as members, for a dot is ordinary in a
            // number like 1.5 or in a sentence. "none" is null for reference types alone.
            return text == "none" && !type.IsValueType ? null
                : !IsPlain(type) && text.Split(' ')[0].Contains('.') && ItemOf(type) == null ? Known(line, TextValue.Unquote(text), type)
                : Read(text, Nullable.GetUnderlyingType(type) ?? type);
        }
        catch (FormatException failure)
        {
            throw new SampleFault(line, failure.Message);
        }
    }

    private object? Known(SceneLine line, string text, Type type)
    {
        var known = new SampleCall(line, text, isValue: true);
        // The declared type is compared, not the object's, so the check gives its answer before
        // the program runs.
        if (!known.Result.IsAssignableTo(type))
        {
            throw new SampleFault(line, $"{text} is no {type.Name}");
        }

        // Nothing is there yet while the file is only checked.
        return running ? known.Evaluate() : null;
    }

    private static object Read(string text, Type type)
    {
        const string now = "now";
        if (text.StartsWith(now) && (type == typeof(DateTime) || type == typeof(long)))
        {
            // Of "now-90" the part "-90" is read as seconds, which gives the time 90 seconds ago:
            // Unix milliseconds for a long, local time for a DateTime.
            var seconds = text.Length > now.Length ? (int)TextValue.Read(text[now.Length..], typeof(int)) : 0;
            return type == typeof(long) ? DateTimeOffset.UtcNow.AddSeconds(seconds).ToUnixTimeMilliseconds() : DateTime.Now.AddSeconds(seconds);
        }

        if (type == typeof(byte[]))
        {
            var numbers = text.Split(", ");
            // Bytes need at least two numbers from 0 to 255, parted by comma and space. Otherwise
            // the text is encoded, so a lone 7 is a character and not the byte 7.
            return numbers.Length > 1 && numbers.All(static number => byte.TryParse(number, out _))
                ? Array.ConvertAll(numbers, byte.Parse)
                : Encoding.UTF8.GetBytes(TextValue.Unquote(text));
        }

        if (type == typeof(object))
        {
            return TextValue.Unquote(text);
        }

        if (ItemOf(type) is { } item)
        {
            // Items go straight to Read, so "none" and "Class.Member" have no special meaning
            // between commas.
            return Gather(type, item, SceneLine.Split(text, ',').Select(part => Read(part, item)).ToArray());
        }

        // A type that guards a number takes the number.
        var wrapped = type.IsPrimitive ? null : type.GetMethods().FirstOrDefault(method => method.Name == "op_Implicit" && method.ReturnType == type);
        return wrapped == null ? TextValue.Read(text, type) : wrapped.Invoke(null, [TextValue.Read(text, wrapped.GetParameters()[0].ParameterType)])!;
    }

    private static object Gather(Type type, Type item, object?[] items)
    {
        var array = Array.CreateInstance(item, items.Length);
        for (var i = 0; i < items.Length; i++)
        {
            // A null becomes the default value where the item is a value type.
            array.SetValue(items[i], i);
        }

        // The array itself serves for array types and interfaces like IReadOnlyList<T>; another
        // type needs a constructor that takes the items, as List<T> has.
        return type.IsAssignableFrom(array.GetType()) ? array : Activator.CreateInstance(type, array)!;
    }

    private static bool IsList(Type type) => ItemOf(type) != null;

    /// <summary>
    /// Tells whether a value is written as text instead of as lines below. IFormattable brings in
    /// numbers, enums and dates.
    /// </summary>
    private static bool IsPlain(Type type) =>
        type == typeof(string) || type == typeof(bool) || type == typeof(byte[]) || type == typeof(object) || type.IsAssignableTo(typeof(IFormattable))
        || Nullable.GetUnderlyingType(type) != null || type.GetMethods().Any(method => method.Name == "op_Implicit" && method.ReturnType == type);

    private static Type? ItemOf(Type type)
    {
        if (type == typeof(string) || type == typeof(byte[]))
        {
            return null;
        }

        // A type with two arguments, such as Dictionary, is no list here, so Whole treats it as a
        // record.
        return type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) && type.GetGenericArguments() is [var only] ? only : null;
    }
}
