using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine;

/// <summary>
/// Records one voice at a time, always with <see cref="SoundClip.CommonRate"/>. It belongs to the main thread. Where there is no
/// microphone, or no sound at all, it records nothing and complains about nothing.
/// </summary>
public static unsafe class Microphone
{
    private static SDL_AudioStream* stream;
    private static SoundClip? recording;
    private static bool loops;
    private static int position;

    public static IReadOnlyList<string> Devices
    {
        get
        {
            if (!SoundDevice.Ready)
            {
                return [];
            }

            using var found = SDL_GetAudioRecordingDevices();
            var names = new string[found?.Count ?? 0];
            for (var i = 0; i < names.Length; i++)
            {
                names[i] = SDL_GetAudioDeviceName(found![i]) ?? "";
            }

            return names;
        }
    }

    /// <summary>Ends by itself when the clip is full, unless it loops.</summary>
    public static bool IsRecording
    {
        get
        {
            Take();
            return stream != null;
        }
    }

    /// <summary>Where in the clip the next sample comes.</summary>
    public static int Position
    {
        get
        {
            Take();
            return position;
        }
    }

    static Microphone() => Frame.Polling += Take;

    /// <summary>
    /// Starts filling the clip that it returns, which is as long as asked for. A loop starts over at its end. Without a name it
    /// listens to the system's first choice.
    /// </summary>
    public static SoundClip? Start(float longest, bool loop = false, string? device = null)
    {
        End();
        (recording, position, loops) = (null, 0, loop);
        var length = (int)(longest * SoundClip.CommonRate);
        if (length <= 0 || !SoundDevice.Ready || FindDevice(device) is not { } found)
        {
            return null;
        }

        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = SoundClip.CommonRate };
        stream = SDL_OpenAudioDeviceStream(found, &form, null, 0);
        if (stream == null || !SDL_ResumeAudioStreamDevice(stream))
        {
            End();
            return null;
        }

        return recording = new SoundClip(length) { Name = "recording" };
    }

    public static void End()
    {
        if (stream == null)
        {
            return;
        }

        Take();
        Close();
    }

    /// <summary>Brings what was heard since the last time into the clip.</summary>
    private static void Take()
    {
        while (stream != null && recording != null)
        {
            var room = recording.Samples[position..];
            int taken;
            fixed (float* next = room)
            {
                taken = SDL_GetAudioStreamData(stream, (nint)next, room.Length * sizeof(float)) / sizeof(float);
            }

            if (taken <= 0)
            {
                return;
            }

            position += taken;
            if (position < recording.Length)
            {
                continue;
            }

            if (loops)
            {
                position = 0;
            }
            else
            {
                Close();
            }
        }
    }

    private static void Close()
    {
        if (stream != null)
        {
            SDL_DestroyAudioStream(stream);
        }

        stream = null;
    }

    private static SDL_AudioDeviceID? FindDevice(string? name)
    {
        using var found = SDL_GetAudioRecordingDevices();
        for (var i = 0; i < (found?.Count ?? 0); i++)
        {
            if (name == null)
            {
                return SDL_AUDIO_DEVICE_DEFAULT_RECORDING;
            }

            if (SDL_GetAudioDeviceName(found![i]) == name)
            {
                return found[i];
            }
        }

        return null;
    }
}
