using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrel.Server;

/// <summary>The numbers that the server goes by: files below "server/" among the assets. Each must say all, and nothing else.</summary>
internal static class RuleFile
{
    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        RespectRequiredConstructorParameters = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new NumbersAsBytes(), new UniversalTimes() },
    };

    public static T Read<T>(string name)
    {
        var file = $"server/{name}.json";
        return Parse<T>(Files.ReadAsset(file) ?? throw new InvalidDataException($"{file} is missing"));
    }

    public static T Parse<T>(byte[] text) => JsonSerializer.Deserialize<T>(text, options) ?? throw new InvalidDataException("it says nothing");

    /// <summary>A list of small numbers; the format's own form would be no numbers.</summary>
    private sealed class NumbersAsBytes : JsonConverter<byte[]>
    {
        public override byte[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Array.ConvertAll(JsonSerializer.Deserialize<int[]>(ref reader, options) ?? [], number => checked((byte)number));

        public override void Write(Utf8JsonWriter writer, byte[] value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
