using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine;

/// <summary>The machine's loudspeakers. A window that is shown opens them; without them the game goes on silently.</summary>
public static unsafe class SoundDevice
{
    private static readonly float[] block = new float[Mixer.BlockLength * 2];
    private static SDL_AudioStream* stream;

    /// <summary>Whether the machine can be asked for loudspeakers and microphones.</summary>
    internal static bool Ready { get; private set; }

    public static void Open()
    {
        if (Ready)
        {
            return;
        }

        QuietLinux();
        Ready = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        if (!Ready || !Connect())
        {
            EngineLog.Warning($"There is no sound: {SDL_GetError()}");

            // What the system counts as loudspeakers now was just tried.
            SDL_PumpEvents();
            SDL_FlushEvent(SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED);
        }

        Frame.Suspended += Hold;
    }

    public static void Close()
    {
        Frame.Suspended -= Hold;
        if (!Ready)
        {
            return;
        }

        Microphone.End();
        Mixer.HasDevice = false;
        if (stream != null)
        {
            SDL_DestroyAudioStream(stream);
        }

        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        Ready = false;
    }

    /// <summary>Also for loudspeakers that are plugged in later. From then on the system changes between devices by itself.</summary>
    internal static bool Connect()
    {
        if (!Ready || stream != null)
        {
            return stream != null;
        }

        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundClip.CommonRate };
        Mixer.Start();
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Feed, 0);
        Mixer.HasDevice = stream != null && SDL_ResumeAudioStreamDevice(stream);
        return Mixer.HasDevice;
    }

    /// <summary>On a machine without a sound card the system's library fills the console with what it searched for.</summary>
    private static void QuietLinux()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var set))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    private static void Hold(bool suspended)
    {
        if (stream == null)
        {
            return;
        }

        if (suspended)
        {
            SDL_PauseAudioStreamDevice(stream);
        }
        else
        {
            SDL_ResumeAudioStreamDevice(stream);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint data, SDL_AudioStream* asking, int wanted, int total)
    {
        fixed (float* samples = block)
        {
            for (var length = block.Length * sizeof(float); wanted > 0; wanted -= length)
            {
                Mixer.Mix(block);
                SDL_PutAudioStreamData(asking, (nint)samples, length);
            }
        }
    }
}
