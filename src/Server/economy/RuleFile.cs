using System.Text.Json;
using System.Text.Json.Serialization;
using Ostrel.Engine;

namespace Ostrel.Server;

/// <summary>The numbers that the server goes by: files below "server/" among the assets. Each must say all, and nothing else.</summary>
internal static class RuleFile
{
    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        RespectRequiredConstructorParameters = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public static T Read<T>(string name)
    {
        var file = $"server/{name}.json";
        return JsonSerializer.Deserialize<T>(Files.ReadAsset(file) ?? throw new InvalidDataException($"{file} is missing"), options);
    }
}
