namespace Ostrel.Game;

/// <summary>The aura of a hero who comes into sight: he says who he is, one hears what he brings with him, and the music is silent while he speaks.</summary>
public class HeroUnCompressTexture : Component
{
    /// <summary>A voice that hasn't begun by then doesn't come.</summary>
    private const float Patience = 3;

    private SoundProvider? sound_provider_;
    private bool isPalyingHeroAudio, isPlayingHeroAudioStart;
    private float waited;
    private int voice, aura;

    /// <summary>His voice.</summary>
    /// <returns>The number of the sound; 0 without one.</returns>
    public int PlayNormalSound() => play(sound_provider_?.NormalID, sound_provider_?.NormalDelay);

    /// <summary>What he brings with him.</summary>
    /// <returns>The number of the sound; 0 without one.</returns>
    public int playEffectSound() => play(sound_provider_?.BornID, sound_provider_?.BornDelay);

    protected override void OnStarted()
    {
        sound_provider_ = Get<SoundProvider>();
        (voice, aura) = (PlayNormalSound(), playEffectSound());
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
        AudioManager.stopAudio(voice);
        AudioManager.stopAudio(aura);
        if (isPalyingHeroAudio)
        {
            finish();
        }
    }

    private static int play(int? sound, float? delay)
    {
        if (sound is not { } known || known is AudioManager.kInvalidAudioID or 0)
        {
            return 0;
        }

        AudioManager.stopAudio(known);
        AudioManager.playAudio2d(known, delay ?? 0);
        return known;
    }

    private void finish()
    {
        isPalyingHeroAudio = isPlayingHeroAudioStart = false;
        AudioManager.muteBackground(false);
    }
}
