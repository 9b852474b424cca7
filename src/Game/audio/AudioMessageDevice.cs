using System.Collections.Concurrent;

namespace Ostrel.Game;

/// <summary>
/// Voice messages: records them, has a thread of its own encode and decode them, and plays what comes in, one after another. While
/// one is recorded or heard, everything else is silent. Works while the chat window is there.
/// </summary>
public sealed partial class AudioMessageDevice : IDisposable
{
    private const string SourceName = "__AUDIO_MESSAGE__", ThreadName = "__VOIP_CODEC__", PlayerName = "MessagePlayer";

    private static AudioMessageDevice? kInstance_;

    private readonly SceneObject source_owner_ = new(SourceName);
    private readonly SoundSource source_;
    private BlockingCollection<Action> runners_ = [];
    private Thread? messge_looper_;
    private volatile bool exit_;
    private SceneObject? message_updater_;

    private AudioMessageDevice() => source_ = source_owner_.Add<SoundSource>();

    public static AudioMessageDevice Instance => kInstance_ ??= new AudioMessageDevice();
    [NoCaller("for screens that may open before the microphone does")]
    public static bool isAlive => kInstance_ != null;
    public static bool isRecording => kInstance_ is { isWriting: true };
    public static bool isPlaying => kInstance_ is { is_playing_: true };

    /// <summary>The chat window is there.</summary>
    public static void initDevice() => kInstance_?._initializeLoop();

    /// <summary>It is gone: nothing is recorded or heard any more. Messages that still wait are heard in the next one.</summary>
    public static void cleanupDevice() => kInstance_?._cleanupLoop();

    public void Dispose()
    {
        _cleanupLoop();
        source_owner_.release();
        kInstance_ = null;
    }

    private void _initializeLoop()
    {
        if (messge_looper_ != null)
        {
            return;
        }

        exit_ = false;
        runners_ = [];
        UIDelegate.Instance.charResponse += _onFromServerMessage;
        message_updater_ = new SceneObject(PlayerName);
        message_updater_.Add<AudioMessagePlayer>().onUpdate = onUpdate;
        messge_looper_ = new Thread(work) { Name = ThreadName, IsBackground = true };
        messge_looper_.Start(runners_);
    }

    private void _cleanupLoop()
    {
        if (messge_looper_ == null)
        {
            return;
        }

        UIDelegate.Instance.charResponse -= _onFromServerMessage;
        message_updater_?.release();
        exit_ = true;
        runners_.CompleteAdding();
        messge_looper_.Join();
        messge_looper_ = null;
        sendEncoded();

        // Whoever logs out in the middle of a message must hear the game again.
        Microphone.End();
        (clip_, is_playing_) = (null, false);
        StopCurrentClip();
        AudioManager.resumeAll();
    }

    private void work(object? jobs)
    {
        foreach (var job in ((BlockingCollection<Action>)jobs!).GetConsumingEnumerable())
        {
            if (exit_)
            {
                return;
            }

            try
            {
                job();
            }
            catch (Exception failure)
            {
                Logger.LogError($"a voice message is lost: {failure}");
            }
        }
    }

    private void _addRunner(Action job)
    {
        if (messge_looper_ != null)
        {
            runners_.Add(job);
        }
    }

    private sealed class AudioMessagePlayer : Component
    {
        internal Action? onUpdate;

        protected override void OnUpdate() => onUpdate?.Invoke();
    }
}
