namespace Ostrel.Game;

/// <summary>The aura of a hero who comes into sight: he is heard, and the music is silent for as long.</summary>
public class HeroUnCompressTexture : Component
{
    /// <summary>A voice that hasn't begun by then doesn't come.</summary>
    private const float Patience = 3;

    private SoundProvider? sound_provider_;
    private bool isPalyingHeroAudio, isPlayingHeroAudioStart;
    private float waited;
    private int voice;

    /// <returns>The number of the sound; 0 without one.</returns>
    public int playEffectSound()
    {
        if (sound_provider_ is not { BornID: not (AudioManager.kInvalidAudioID or 0) and var voice })
        {
            return 0;
        }

        AudioManager.stopAudio(voice);
        AudioManager.playAudio2d(voice, sound_provider_.BornDelay);
        return voice;
    }

    protected override void OnStarted()
    {
        sound_provider_ = Object.GetInAncestors<SoundProvider>();
        voice = playEffectSound();
        isPalyingHeroAudio = voice != 0 && AppConfigurator.isSoundEnable();
    }

    protected override void OnUpdate()
    {
        if (!isPalyingHeroAudio)
        {
            return;
        }

        var isHeard = AudioManager.isPlaying(voice);
        if (isPlayingHeroAudioStart ? !isHeard : (waited += Frame.RealDelta) > Patience)
        {
            finish();
            return;
        }

        isPlayingHeroAudioStart |= isHeard;
        AudioManager.muteBackground(true);
    }

    protected override void OnDisabled()
    {
        if (isPalyingHeroAudio)
        {
            AudioManager.stopAudio(voice);
            finish();
        }
    }

    private void finish()
    {
        isPalyingHeroAudio = isPlayingHeroAudioStart = false;
        AudioManager.muteBackground(false);
    }
}
