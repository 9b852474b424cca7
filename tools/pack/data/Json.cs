using System.Globalization;
using System.Reflection;

namespace Ostrel.Pack;

/// <summary>Short ways to the values of a source entry.</summary>
public static class Json
{
    public static string Text(this JsonObject entry, string key) => (string?)entry[key] ?? "";

    public static double Number(this JsonObject entry, string key, double otherwise = 0) => entry[key] is { } value ? value.Number() : otherwise;

    /// <summary>A node that code made holds a whole number as such, one that was read as a piece of text.</summary>
    public static double Number(this JsonNode value) => double.Parse(value.ToJsonString(), CultureInfo.InvariantCulture);

    public static int Whole(this JsonObject entry, string key, int otherwise = 0) => (int)entry.Number(key, otherwise);

    public static IEnumerable<string> Texts(this JsonObject entry, string key) => entry[key] is JsonArray list ? list.Select(item => (string)item!) : [];

    public static IEnumerable<JsonObject> Objects(this JsonObject entry, string key) => entry[key] is JsonArray list ? list.Select(item => item!.AsObject()) : [];

    /// <summary>Copies every field but the given ones.</summary>
    public static void CopyTo(this JsonObject entry, JsonObject target, params string[] except)
    {
        foreach (var (key, value) in entry)
        {
            if (!except.Contains(key))
            {
                target[key] = value?.DeepClone();
            }
        }
    }

    /// <summary>What the game's table reader can fill in a record.</summary>
    public static HashSet<string> FieldsOf(Type record) =>
    [
        .. record.GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => field.Name),
        .. record.GetProperties(BindingFlags.Public | BindingFlags.Instance).Where(property => property.SetMethod is { IsPublic: true }).Select(property => property.Name),
    ];
}
