using System.Text.Json;

namespace Ostrel;

/// <summary>Makes configuration files unreadable at a glance. No protection: the key lies beside the program.</summary>
public static class RC4Engine
{
    private static string? key_;

    /// <summary>
    /// The configuration files' key, from "settings.json" among the packaged files; none, with an error in the engine's
    /// log, when it stands nowhere. The tool that packs the files reads the same setting.
    /// </summary>
    public static string? kJosnKey => key_ ??= readKey();

    /// <summary>Enciphers or deciphers the data in place.</summary>
    public static void RC4(ref byte[] data, byte[] key)
    {
        Span<byte> state = stackalloc byte[256];
        for (var i = 0; i < 256; i++)
        {
            state[i] = (byte)i;
        }

        byte j = 0;
        for (var i = 0; i < 256; i++)
        {
            j += (byte)(state[i] + key[i % key.Length]);
            (state[i], state[j]) = (state[j], state[i]);
        }

        byte position = 0;
        j = 0;
        for (var n = 0; n < data.Length; n++)
        {
            position++;
            j += state[position];
            (state[position], state[j]) = (state[j], state[position]);
            data[n] ^= state[(byte)(state[position] + state[j])];
        }
    }

    private static string? readKey()
    {
        const string file = "settings.json";
        const string setting = "configurationKey";
        try
        {
            if (Files.ReadAsset(file) is { } content)
            {
                using var settings = JsonDocument.Parse(content);
                if (settings.RootElement.TryGetProperty(setting, out var key) && key.GetString() is { Length: > 0 } text)
                {
                    return text;
                }
            }

            EngineLog.Error($"{file} has no \"{setting}\": configuration files can't be read");
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException)
        {
            EngineLog.Error($"{file}: {failure.Message}");
        }

        return null;
    }
}
