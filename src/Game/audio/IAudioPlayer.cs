namespace Ostrel.Game;

/// <summary>Plays one sound of the description.</summary>
public interface IAudioPlayer : IDisposable
{
    /// <summary>Once, the same everywhere.</summary>
    void play();

    void playAt(Vector3 position);
    void onUpdateEvent();
    void stop();
    void stopFade(float fadeTime);
    AudioPlayMode getType();
    float volume { get; set; }

    /// <summary>None until it is loaded.</summary>
    SoundClip? clip { get; }
    SoundSource source { get; }
    bool isPlaying { get; }

    /// <summary>Only what plays now falls silent.</summary>
    void mute();

    void resume();
}
