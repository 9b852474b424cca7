namespace Ostrel.Game;

// What is asked for sounds with the next frame, unless too much does already. Music is asked for once, when the moment changes, and nothing
// would bring it back: it always comes, and waits while somebody speaks.
public sealed partial class AudioManager
{
    private const int MostInFrame = 11;

    /// <summary>While more play, the field stays quiet.</summary>
    private const int MostPlaying = 10;

    private readonly Queue<AudioExecuter> audio_executers_ = new();
    private readonly List<(float time, AudioExecuter request)> delayed = [];
    private int total_audio_playing_;

    private static bool isSpeaking => AudioMessageDevice.isRecording || AudioMessageDevice.isPlaying;

    /// <summary>The same everywhere.</summary>
    public static void playAudio2d(int idx, float delayTime) => manager?.ask(new AudioExecuter(idx, null), delayTime);

    /// <summary>From a place in the world. Music asked for this way goes on until it is stopped.</summary>
    public static void playAudioAt(int idx, Vector3 position, float delayTime) => manager?.ask(new AudioExecuter(idx, position), delayTime);

    protected override void OnUpdate()
    {
        for (var i = 0; i < delayed.Count; i++)
        {
            if (delayed[i].time <= Frame.Time && !mustWait(delayed[i].request))
            {
                submit(delayed[i].request);
                delayed.RemoveAt(i--);
            }
        }

        if (audio_elements_ == null)
        {
            return;
        }

        total_audio_playing_ = 0;
        foreach (var player in audio_packets_.Values)
        {
            total_audio_playing_ += player is { isPlaying: true } ? 1 : 0;
        }

        for (var i = 0; audio_executers_.TryDequeue(out var request); i++)
        {
            if (i < MostInFrame || modeOf(request) == AudioPlayMode.kBackground)
            {
                execute(request);
            }
        }
    }

    private void ask(AudioExecuter request, float delay)
    {
        if (delay > 0 || mustWait(request))
        {
            delayed.Add((Frame.Time + delay, request));
        }
        else
        {
            submit(request);
        }
    }

    private void submit(AudioExecuter request)
    {
        var refused = isSpeaking || request.index is kInvalidAudioID or 0
            || (request.position != null && total_audio_playing_ > MostPlaying && modeOf(request) == AudioPlayMode.k3DAudio);
        if (!refused)
        {
            audio_executers_.Enqueue(request);
        }
    }

    /// <summary>What was to come must not play into whatever follows.</summary>
    private void takeBack(int idx)
    {
        delayed.RemoveAll(later => later.request.index == idx);
        for (var left = audio_executers_.Count; left > 0; left--)
        {
            if (audio_executers_.Dequeue() is var request && request.index != idx)
            {
                audio_executers_.Enqueue(request);
            }
        }
    }

    private bool mustWait(AudioExecuter request) => isSpeaking && modeOf(request) == AudioPlayMode.kBackground;

    private AudioPlayMode? modeOf(AudioExecuter request) => elementOf(request.index)?.PlayMode;

    private void execute(AudioExecuter request)
    {
        if (!audio_packets_.TryGetValue(request.index, out var player))
        {
            player = elementOf(request.index) is { } element ? PlayerFactory.createPlayer(element.PlayMode, element.Name, Object) : null;
            audio_packets_.Add(request.index, player);
        }

        if (player == null || !is_volume_enable_)
        {
            return;
        }

        var isMusic = player.getType() == AudioPlayMode.kBackground;
        if (isMusic && request.position != null ? !AppConfigurator.isBackgroundEnable() : !AppConfigurator.isSoundEnable())
        {
            return;
        }

        if (isMusic)
        {
            current_background_?.stop();
            current_background_ = player;
        }

        if (request.position is { } position)
        {
            player.playAt(position);
        }
        else
        {
            player.play();
        }

        previous_index_ = request.index;
    }

    /// <param name="index">The sound's number.</param>
    /// <param name="position">None for a sound without a place.</param>
    private readonly record struct AudioExecuter(int index, Vector3? position);
}
