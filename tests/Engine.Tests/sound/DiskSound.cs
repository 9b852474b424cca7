/*
 * Runs the engine's sound through SDL's disk driver, so that tests can feed a microphone from a
 * file and examine the output as numbers. Construct it, play and wait, then call Hear, which
 * closes the device.
 */
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Ostrel.Engine.Tests;

/// <summary>Loudspeakers and a microphone that are files, in real time.</summary>
internal sealed class DiskSound : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private float[]? heard;

    private string Output => Path.Combine(folder, "out.raw");

    internal DiskSound(float[]? spoken = null)
    {
        var input = Path.Combine(folder, "in.raw");
        // Null becomes an empty span and so an empty input file.
        File.WriteAllBytes(input, MemoryMarshal.AsBytes<float>(spoken).ToArray());
        // The hints must be set before the device is opened, as SDL reads them then.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, Output);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_INPUT_FILE, input);
        SoundDevice.Open();
    }

    public void Dispose()
    {
        SoundDevice.Close();
        SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        Directory.Delete(folder, recursive: true);
    }

    internal static void Wait(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += 0.01f)
        {
            // Real time and engine time advance together, since the driver works by the clock.
            Thread.Sleep(10);
            Frame.Step(0.01f);
        }
    }

    internal static void WaitUntil(Func<bool> done)
    {
        for (var i = 0; !done(); i++)
        {
            Assert.True(i < 500, "Nothing happens");
            Wait(0.01f);
        }
    }

    /// <summary>Ends the playing and gives what reached one ear, from the first sound to the last.</summary>
    internal float[] Hear(bool right = false)
    {
        SoundDevice.Close();
        heard ??= MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(Output)).ToArray();
        // Samples alternate left and right, so index / 2 is the frame. In silence -1 / 2 gives 0,
        // which yields an empty array.
        var first = Array.FindIndex(heard, static level => level != 0) / 2;
        var last = Array.FindLastIndex(heard, static level => level != 0) / 2;
        return last <= 0 ? [] : Enumerable.Range(first, last - first + 1).Select(i => heard[i * 2 + (right ? 1 : 0)]).ToArray();
    }
}
