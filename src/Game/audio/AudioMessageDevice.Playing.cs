namespace Ostrel.Game;

// From the server to the loudspeakers.
public sealed partial class AudioMessageDevice
{
    /// <summary>The oldest of more are dropped.</summary>
    private const int kMaxBufferLength = 30;

    /// <summary>The player has asked for a message to be played again.</summary>
    public static bool IsBtnPlayVoice;

    private readonly Queue<float[]> messages_ = new();
    private bool is_playing_;

    public void StopCurrentClip() => source_.Stop();

    /// <summary>A decoded message waits for its turn. Called on the thread that decodes.</summary>
    public void addLast(float[] speech)
    {
        lock (messages_)
        {
            while (messages_.Count >= kMaxBufferLength)
            {
                messages_.Dequeue();
            }

            messages_.Enqueue(speech);
        }
    }

    private void _onFromServerMessage(long playerID, byte contextType, byte[] data, byte toWhomType)
    {
        if (contextType != kAudio || data == null)
        {
            return;
        }

        _addRunner(() =>
        {
            if (OpusCodecWapper.decode(data) is { } speech)
            {
                addLast(speech);
            }
        });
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
            if (UI_Chat_Manager.instance is { } chat)
            {
                chat.isVoicePlayTween = false;
            }

            AudioManager.resumeAll();
        }

        IsBtnPlayVoice = is_playing_ = false;
        float[] speech;
        lock (messages_)
        {
            if (!messages_.TryDequeue(out speech))
            {
                return;
            }
        }

        if (speech.Length == 0 || !AudioConfigurator.isVOIPEnable())
        {
            return;
        }

        AudioManager.muteAll();
        source_.Muted = false;
        source_.PlayOnce(new SoundClip(speech) { Name = SourceName });
        is_playing_ = source_.IsPlaying;
    }
}
