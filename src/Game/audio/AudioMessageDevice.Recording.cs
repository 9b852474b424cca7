using System.Collections.Concurrent;

namespace Ostrel.Game;

// From the microphone to the server.
public sealed partial class AudioMessageDevice
{
    /// <summary>A shorter message was a slip of the finger.</summary>
    public const float ShortestSeconds = 1;

    /// <summary>The microphone ends by itself; then the last second may be cut off in the middle of a word.</summary>
    private const float kMaxTime = 11, LongestSentSeconds = 10;

    /// <summary>Encoded messages on their way back to the main thread, which sends them.</summary>
    private readonly ConcurrentQueue<(byte[] message, Action<byte[]> send)> encoded = new();

    private SoundClip? clip_;
    private float last_timer_;

    /// <summary>How long the one who speaks has been heard; whoever shows or judges it asks here.</summary>
    public static float recordedSeconds => kInstance_ is { clip_: not null } device ? Frame.RealTime - device.last_timer_ : 0;

    public bool isWriting => clip_ != null && Microphone.IsRecording;

    /// <returns>Whether anything listens. A system may name a microphone that isn't there.</returns>
    public static bool startRecord() => AppConfigurator.isVOIPEnable() && kInstance_?.start() == true;

    /// <param name="send">Gets the message when it is encoded; an empty one when nothing was said.</param>
    public static void stopRecord(Action<byte[]>? send) => kInstance_?.end(send);

    /// <summary>Forgets what was said.</summary>
    public static void cancelRecord() => kInstance_?.stopListening();

    public bool start()
    {
        if (!isWriting && (clip_ = Microphone.Start(kMaxTime)) != null)
        {
            AudioManager.muteAll();
            last_timer_ = Frame.RealTime;
        }

        return clip_ != null;
    }

    public void end(Action<byte[]>? send)
    {
        var (recording, seconds) = (clip_, recordedSeconds);
        stopListening();

        // Voices may have been switched off meanwhile: then nobody hears what was said.
        if (!AppConfigurator.isVOIPEnable())
        {
            return;
        }

        if (seconds < ShortestSeconds)
        {
            UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + Texts.Get("VoiceRecordLengthLimit"));
        }
        else if (recording != null && send != null)
        {
            var length = (int)((seconds >= kMaxTime ? LongestSentSeconds : seconds) * SoundClip.CommonRate);
            _addRunner(() => encoded.Enqueue((OpusCodecWapper.encode(recording.Samples[..length]), send)));
        }
    }

    private void stopListening()
    {
        Microphone.End();
        AudioManager.resumeAll();
        clip_ = null;
    }

    private void sendEncoded()
    {
        while (encoded.TryDequeue(out var voice))
        {
            voice.send(voice.message);
        }
    }
}
