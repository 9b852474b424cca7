using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrel.Server;

/// <summary>Times in files are in UTC, as the server counts. One that names its distance from UTC is taken at its word, wherever the server stands.</summary>
internal sealed class UniversalTimes : JsonConverter<DateTime>
{
    public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.GetDateTime() is { Kind: DateTimeKind.Local } time ? time.ToUniversalTime() : reader.GetDateTime();

    public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) => throw new NotSupportedException();
}
