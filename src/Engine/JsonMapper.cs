/*
 * Turns JSON text into objects by recursion over the parsed document. ToObject parses the text and
 * hands the root to Read, which picks a way by the wanted type: primitives directly, arrays and
 * lists through ReadArray, other classes through ReadFields, and the latter two call Read again
 * for what they contain. A place string grows along the way, so that Misfit can name the spot.
 * What reflection finds for a type is kept in two concurrent dictionaries, so later reads of that
 * type skip the search.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;

namespace Ostrel.Engine;

/// <summary>
/// Reads JSON text into plain classes: each key fills the public field or writable property of exactly that name, inherited
/// ones included. Keys that name nothing are passed over, and what the text leaves out keeps the constructor's value.
/// </summary>
public static class JsonMapper
{
    private static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
    private static readonly ConcurrentDictionary<Type, Dictionary<string, Member>> members = new();
    private static readonly ConcurrentDictionary<Type, MethodInfo?> conversions = new();

    private sealed record Member(Type Type, Action<object, object?> Set);

    public static T ToObject<T>(string json) => (T)ToObject(typeof(T), json)!;

    /// <summary>A value that does not fit its place throws a <see cref="FormatException"/> that names the place.</summary>
    public static object? ToObject(Type type, string json)
    {
        // The elements are views into the document and end with it, so Read has to build the whole
        // result before this method returns. Malformed text throws a JsonException here, not a
        // FormatException.
        using var document = JsonDocument.Parse(json, options);
        return Read(document.RootElement, type, "");
    }

    private static object? Read(JsonElement value, Type type, string place)
    {
        // An explicit null overwrites what the constructor set, unlike a missing key: an int
        // becomes 0, a string or a class becomes null.
        if (value.ValueKind == JsonValueKind.Null)
        {
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        }

        // The getters throw on a wrong kind, a fraction for an integer or a number out of range.
        // Only these direct reads stand inside the try; nested reads stay outside, so their
        // failures keep the deeper place.
        try
        {
            if (type == typeof(string))
            {
                return value.GetString();
            }

            if (type.IsPrimitive)
            {
                return ReadPrimitive(value, type);
            }
        }
        catch (Exception exception) when (exception is InvalidOperationException or FormatException or OverflowException)
        {
            throw Misfit(value, type, place);
        }

        // Names are matched with their case. A string that is no name falls through to the int
        // read and fails there, so the message speaks of Int32.
        if (type.IsEnum)
        {
            return value.ValueKind == JsonValueKind.String && Enum.TryParse(type, value.GetString(), out var named) ? named
                : Enum.ToObject(type, Read(value, typeof(int), place)!);
        }

        if (type.IsArray)
        {
            return ReadArray(value, type.GetElementType()!, place);
        }

        // ReadArray returns the type Array, so the list's constructor gets it as one argument; an
        // object[] would be spread out as the argument list.
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            return Activator.CreateInstance(type, ReadArray(value, type.GetGenericArguments()[0], place));
        }

        // The number is read as the conversion's own parameter type, so for a holder made from a
        // float, 2.5 arrives as a float.
        if (value.ValueKind == JsonValueKind.Number && FromNumber(type) is { } conversion)
        {
            return conversion.Invoke(null, [Read(value, conversion.GetParameters()[0].ParameterType, place)]);
        }

        return ReadFields(value, type, place);
    }

    private static object ReadPrimitive(JsonElement value, Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => value.ValueKind == JsonValueKind.Number ? value.GetInt32() != 0 : value.GetBoolean(),
        TypeCode.Byte => value.GetByte(),
        TypeCode.SByte => value.GetSByte(),
        TypeCode.Int16 => value.GetInt16(),
        TypeCode.UInt16 => value.GetUInt16(),
        TypeCode.Int32 => value.GetInt32(),
        TypeCode.UInt32 => value.GetUInt32(),
        TypeCode.Int64 => value.GetInt64(),
        TypeCode.UInt64 => value.GetUInt64(),
        TypeCode.Single => value.GetSingle(),
        TypeCode.Double => value.GetDouble(),
        _ => throw new FormatException(),
    };

    private static Array ReadArray(JsonElement value, Type element, string place)
    {
        if (value.ValueKind != JsonValueKind.Array)
        {
            throw Misfit(value, element.MakeArrayType(), place);
        }

        var array = Array.CreateInstance(element, value.GetArrayLength());
        var index = 0;
        foreach (var entry in value.EnumerateArray())
        {
            // Arguments are evaluated from left to right, so the place and the slot both use the
            // index before it goes up.
            array.SetValue(Read(entry, element, $"{place}[{index}]"), index++);
        }

        return array;
    }

    private static object ReadFields(JsonElement value, Type type, string place)
    {
        if (value.ValueKind != JsonValueKind.Object)
        {
            throw Misfit(value, type, place);
        }

        // The instance stays boxed as an object, so the setters also change a struct in place. A
        // private parameterless constructor will do.
        var result = Activator.CreateInstance(type, nonPublic: true)!;
        var known = members.GetOrAdd(type, MembersOf);
        foreach (var entry in value.EnumerateObject())
        {
            if (known.TryGetValue(entry.Name, out var member))
            {
                // Places grow like "units[2].speed". A key that appears twice is set twice, and
                // the last one stays.
                member.Set(result, Read(entry.Value, member.Type, place == "" ? entry.Name : place + "." + entry.Name));
            }
        }

        return result;
    }

    private static Dictionary<string, Member> MembersOf(Type type)
    {
        var found = new Dictionary<string, Member>();
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            if (property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0)
            {
                // TryAdd, because a name can turn up twice when a derived class hides a member.
                // Properties go in first and so win over fields of the same name.
                found.TryAdd(property.Name, new Member(property.PropertyType, property.SetValue));
            }
        }

        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            if (!field.IsInitOnly)
            {
                found.TryAdd(field.Name, new Member(field.FieldType, field.SetValue));
            }
        }

        return found;
    }

    /// <summary>A value holder takes a plain number through its own conversion.</summary>
    private static MethodInfo? FromNumber(Type type) => conversions.GetOrAdd(type, holder => holder
        .GetMethods(BindingFlags.Public | BindingFlags.Static)
        .FirstOrDefault(method => method.Name == "op_Implicit" && method.ReturnType == holder && method.GetParameters()[0].ParameterType.IsPrimitive));

    private static FormatException Misfit(JsonElement value, Type type, string place) =>
        new($"{(place == "" ? "the text" : place)}: {value.GetRawText()} is no {type.Name}");
}
