namespace Ostrel.Game;

/// <summary>Is heard whenever its object comes into sight, and falls silent with it.</summary>
public class HeroAudioController : Component
{
    public SoundClip clip_;

    /// <summary>One of its own when the file names none.</summary>
    public SoundSource source_;

    protected override void OnCreated()
    {
        source_ ??= Object.Add<SoundSource>();
        source_.Positional = false;
    }

    protected override void OnEnabled() => AudioManager.playSound(source_, clip_);

    protected override void OnDisabled() => source_.Stop();
}
