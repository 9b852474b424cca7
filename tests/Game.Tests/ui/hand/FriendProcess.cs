using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Threading.Tasks;

namespace Ostrel.Game.Tests;

/// <summary>A <see cref="Friend"/> as those see him who sent for him.</summary>
internal sealed class FriendProcess : IDisposable
{
    private const int SecondsOfVoice = 60;

    private readonly Process process;
    private readonly Task<string> trouble;

    /// <param name="folder">Keeps what his game keeps. Whoever comes again finds it there.</param>
    internal FriendProcess(string who, int port, string folder)
    {
        var start = new ProcessStartInfo("dotnet")
        {
            ArgumentList = { typeof(Friend).Assembly.Location, who, port.ToString(CultureInfo.InvariantCulture), Directory.CreateDirectory(folder).FullName },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };

        // A microphone into which somebody hums, and loudspeakers that nobody hears.
        var voice = Path.Combine(folder, "voice.raw");
        File.WriteAllBytes(voice, MemoryMarshal.AsBytes<float>([.. Enumerable.Range(0, SecondsOfVoice * SoundClip.CommonRate).Select(static i => MathF.Sin(i * 0.03f) / 2)]));
        start.Environment["SDL_AUDIO_DRIVER"] = "disk";
        start.Environment["SDL_AUDIO_DISK_INPUT_FILE"] = voice;
        start.Environment["SDL_AUDIO_DISK_OUTPUT_FILE"] = "/dev/null";
        process = Process.Start(start).Found();
        trouble = process.StandardError.ReadToEndAsync();
    }

    /// <summary>Ends his display too.</summary>
    public void Dispose()
    {
        process.Kill(entireProcessTree: true);
        process.WaitForExit();
        process.Dispose();
    }

    /// <returns>The first of these words that he says.</returns>
    internal async Task<string> Says(params string[] words)
    {
        while (await process.StandardOutput.ReadLineAsync() is { } said)
        {
            if (words.Contains(said))
            {
                return said;
            }
        }

        throw new InvalidOperationException(await trouble);
    }
}
