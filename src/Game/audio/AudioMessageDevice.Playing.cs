namespace Ostrel.Game;

// From the server to the loudspeakers.
public sealed partial class AudioMessageDevice
{
    /// <summary>The oldest of more are dropped.</summary>
    private const int kMaxBufferLength = 30;

    private readonly Queue<(float[] speech, byte[]? message)> messages_ = new();
    private bool is_playing_;
    private byte[]? heard_;

    /// <summary>The message that one hears now.</summary>
    public static byte[]? heard => isPlaying ? kInstance_?.heard_ : null;

    public void StopCurrentClip() => source_.Stop();

    /// <summary>Lets a message be heard after those that wait already.</summary>
    public static void play(byte[] message) => kInstance_?._addRunner(() =>
    {
        if (OpusCodecWapper.decode(message) is { } speech)
        {
            kInstance_?.addLast(speech, message);
        }
    });

    /// <summary>A decoded message waits for its turn. Called on the thread that decodes.</summary>
    public void addLast(float[] speech, byte[]? message = null)
    {
        lock (messages_)
        {
            while (messages_.Count >= kMaxBufferLength)
            {
                messages_.Dequeue();
            }

            messages_.Enqueue((speech, message));
        }
    }

    private void _onFromServerMessage(long playerID, byte contextType, byte[]? data, byte toWhomType)
    {
        if (contextType == ChatContent.kAudio && data != null)
        {
            play(data);
        }
    }

    private void onUpdate()
    {
        sendEncoded();
        if (source_.IsPlaying)
        {
            return;
        }

        if (is_playing_)
        {
            AudioManager.resumeAll();
        }

        is_playing_ = false;
        (float[] speech, byte[]? message) next;
        lock (messages_)
        {
            if (!messages_.TryDequeue(out next))
            {
                return;
            }
        }

        if (next.speech.Length == 0 || !AppConfigurator.isVOIPEnable())
        {
            return;
        }

        AudioManager.muteAll();
        source_.Muted = false;
        source_.PlayOnce(new SoundClip(next.speech) { Name = SourceName });
        (is_playing_, heard_) = (source_.IsPlaying, next.message);
    }
}
