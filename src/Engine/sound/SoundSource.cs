namespace Ostrel.Engine;

/// <summary>
/// Plays clips at its place. It has one clip of its own, which can loop, and plays others once on top of each other. A source
/// that is switched off falls silent and forgets what it played.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>How much less the ear hears that is turned away from the source.</summary>
    private const float HeadShadow = 0.7f;

    private static readonly List<SoundSource> working = new();

    private readonly List<Voice> voices = new();
    private Voice? own;
    private SoundClip? clip;
    private bool loop;
    private bool paused;
    private float volume = 1;

    /// <summary>Another one ends the one that plays.</summary>
    [Authored]
    public SoundClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            clip = value;
            EndOwn();
        }
    }

    /// <summary>Whether the own clip starts again at its end.</summary>
    [Authored]
    public bool Loop
    {
        get => loop;
        set
        {
            loop = value;
            own?.Loops = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    [Authored]
    public float Volume { get => volume; set => volume = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); }

    /// <summary>Plays on unheard.</summary>
    public bool Muted;

    /// <summary>Heard from its place in the world. A flat one sounds the same everywhere.</summary>
    public bool Positional;

    /// <summary>Within this distance a positional source is heard at its full volume, ...</summary>
    public float FullWithin = 7;

    /// <summary>... and from this one on not at all.</summary>
    public float SilentFrom = 300;

    /// <summary>Starts the own clip whenever the source is switched on.</summary>
    public bool PlaysAtOnce;

    /// <summary>Whether anything sounds, muted or not, but not while it is paused.</summary>
    public bool IsPlaying => !paused && voices.Exists(static voice => !voice.Ended);

    /// <summary>Holds everything that plays where it is.</summary>
    public bool Paused
    {
        get => paused;
        set
        {
            paused = value;
            foreach (var voice in voices)
                voice.Held = value;
        }
    }

    static SoundSource() => Frame.Animating += static () =>
    {
        foreach (var source in working)
            source.Follow();
        Mixer.PassFrame();
    };

    /// <summary>Starts the own clip from its beginning.</summary>
    public void Play()
    {
        EndOwn();
        if (clip != null)
            own = Start(clip, loop);
    }

    /// <summary>Plays a clip once, on top of whatever sounds.</summary>
    public void PlayOnce(SoundClip? other)
    {
        if (other != null)
            Start(other, loops: false);
    }

    public void Stop()
    {
        foreach (var voice in voices)
            voice.Leaving = true;
        voices.Clear();
        own = null;
        paused = false;
    }

    /// <summary>
    /// What it played just now, the latest sample last: the first channel, as loud as the source is set. Zeros where nothing was.
    /// </summary>
    public void ReadPlayed(Span<float> latest)
    {
        latest.Clear();
        if (paused)
            return;
        foreach (var voice in voices)
            voice.AddPlayed(latest, volume);
    }

    protected internal override void OnEnabled()
    {
        working.Add(this);
        if (PlaysAtOnce)
            Play();
    }

    protected internal override void OnDisabled()
    {
        working.Remove(this);
        Stop();
    }

    private Voice? Start(SoundClip started, bool loops)
    {
        if (!Working || started.Length == 0)
            return null;
        Paused = false;
        var voice = new Voice(started, loops, Positional);
        (voice.Left, voice.Right) = Loudness();
        voices.Add(voice);
        Mixer.Add(voice);
        return voice;
    }

    private void EndOwn()
    {
        if (own == null)
            return;
        own.Leaving = true;
        voices.Remove(own);
        own = null;
    }

    private void Follow()
    {
        if (voices.Count == 0)
            return;
        voices.RemoveAll(static voice => voice.Ended);
        var (left, right) = Loudness();
        foreach (var voice in voices)
            (voice.Left, voice.Right) = (left, right);
    }

    /// <summary>For the two ears.</summary>
    private (float Left, float Right) Loudness()
    {
        if (Muted || SoundListener.Current is not { } listener)
            return default;
        if (!Positional)
            return (volume, volume);

        var away = Object.Position - listener.Object.Position;
        var distance = away.Length();
        var far = distance <= FullWithin ? 0 : distance >= SilentFrom ? 1 : (distance - FullWithin) / (SilentFrom - FullWithin);
        var loudness = volume * (1 - far) * (1 - far);

        // What passes right by the listener must not jump from ear to ear.
        var side = distance == 0 ? 0 : Space.Dot(away, listener.Object.Right) / Math.Max(distance, FullWithin);
        return (loudness * (1 - HeadShadow * Math.Max(0, side)), loudness * (1 - HeadShadow * Math.Max(0, -side)));
    }
}
