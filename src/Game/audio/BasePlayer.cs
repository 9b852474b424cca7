/*
 * Plays one named sound from a scene object that each player creates for itself under the given
 * parent. The first play finds no clip, so it starts a load whose callback stores the clip and
 * calls the same method again. Subclasses decide in sound() how playAt() is heard, while play()
 * does without it and turns positioning off. Starts and ends both cancel a running fade; ends also
 * raise stops, which makes loads begun earlier lapse.
 */
namespace Ostrel.Game;

/// <summary>What all players share: an object of their own with a source on it, a clip that is loaded when first heard, and the fade.</summary>
public abstract class BasePlayer : IAudioPlayer
{
    protected readonly string name_;
    protected readonly SceneObject owner_game_object_;
    protected readonly SoundSource source_;
    protected SoundClip? clip_;
    protected float default_volume_ = 1;

    private CoroutineNode? fade_handler_;

    /// <summary>Counts the ends, so that a clip that arrives after one stays silent.</summary>
    private int stops;

    protected BasePlayer(string audioName, SceneObject parent)
    {
        name_ = audioName;
        owner_game_object_ = new SceneObject(audioName) { Parent = parent, Position = Vector3.Zero, LocalPosition = Vector3.Zero };
        source_ = owner_game_object_.Add<SoundSource>();
        source_.Positional = true;
        // Read from the new source, this is the level that play() and endFade() go back to;
        // setting the volume property later doesn't change it.
        default_volume_ = source_.Volume;
    }

    public float volume
    {
        get => source_.Alive() ? source_.Volume : 0;
        set
        {
            if (source_.Alive())
            {
                source_.Volume = value;
            }
        }
    }

    public SoundClip? clip => clip_;
    public SoundSource source => source_;
    public bool isPlaying => source_.Alive() && source_.IsPlaying;

    public abstract AudioPlayMode getType();

    public void play()
    {
        if (clip_ == null)
        {
            loadThen(play);
            return;
        }

        endFade();
        owner_game_object_.Active = true;
        source_.Positional = false;
        source_.Volume = default_volume_;
        source_.PlayOnce(clip_);
    }

    public void playAt(Vector3 position)
    {
        if (clip_ == null)
        {
            loadThenPlayAt(position);
            return;
        }

        endFade();
        sound(position);
    }

    public void onUpdateEvent()
    {
    }

    public void stop()
    {
        stops++;
        endFade();
        silence();
    }

    public void stopFade(float fadeTime)
    {
        // Without time to fade the sound ends at once, which also keeps fade() from dividing by
        // zero.
        if (fadeTime <= 0)
        {
            stop();
            return;
        }

        stops++;
        endFade();
        fade_handler_ = TaskManager.scheduler().StartCoroutine(fade(fadeTime));
    }

    public void mute()
    {
        if (isPlaying)
        {
            source_.Muted = true;
        }
    }

    public void resume()
    {
        if (source_.Alive())
        {
            source_.Muted = false;
        }
    }

    public void setAudioClip(SoundClip audioClip)
    {
        clip_ = audioClip;
        if (source_.Alive())
        {
            source_.Clip = audioClip;
        }
    }

    public void Dispose()
    {
        // Raised before the release, so that a clip still on its way finds its count outdated.
        stops++;
        endFade();
        clip_ = null;
        owner_game_object_.release();
    }

    /// <summary>Plays the loaded clip as this kind does.</summary>
    protected abstract void sound(Vector3 position);

    protected virtual void silence()
    {
        if (isPlaying)
        {
            source_.Stop();
        }

        owner_game_object_.Active = false;
    }

    private void loadThenPlayAt(Vector3 position) => loadThen(() => playAt(position));

    private void loadThen(Action play)
    {
        // The local copy holds the count as it was at the request. If it was 2 and stop() comes
        // before the clip does, 2 meets 3 and the clip is neither kept nor played; the next play
        // asks for it again.
        var stops = this.stops;
        AudioProtoManager.loadAudioWithAsync(name_, loaded =>
        {
            if (loaded != null && stops == this.stops && source_.Alive())
            {
                setAudioClip(loaded);
                play();
            }
        });
    }

    /// <summary>Whoever plays or fades again begins at full volume: two fades at once would leave the source silent for good.</summary>
    private void endFade()
    {
        if (fade_handler_ is { finished: false })
        {
            TaskManager.scheduler().StopCoroutine(fade_handler_);
            volume = default_volume_;
        }

        fade_handler_ = null;
    }

    private IEnumerator fade(float fadeTime)
    {
        var (start, left) = (volume, fadeTime);
        // Volume falls in proportion to frame time: from 0.8 over 2 seconds, a frame of 0.5
        // seconds takes 0.2, so four such frames reach zero.
        while (source_.Alive() && (source_.Volume > 0 || left > 0))
        {
            left -= Frame.Delta;
            source_.Volume -= start * Frame.Delta / fadeTime;
            yield return null;
        }

        if (source_.Alive())
        {
            source_.Stop();
            // Put back after the stop, so that the end isn't heard loud and a later playAt() isn't
            // silent.
            source_.Volume = start;
        }
    }
}
