/*
 * Keeps a single player behind static methods, which do nothing until initTipsAudioPlayer() has
 * created it and again after finiTipsAudioPlayer(). A hint is dropped, not queued, when another is
 * sounding or isAllowed says no. Otherwise its clip comes from the cache, or is loaded, cached and
 * played on arrival.
 */
namespace Ostrel.Game;

/// <summary>Speaks the hints of a battle, one at a time: whoever comes while another one speaks is not heard.</summary>
public sealed class TipsAudioPlayer : IDisposable
{
    private static TipsAudioPlayer? tips_player_;

    private readonly SceneObject audio_mounter_;
    private readonly SoundSource audio_player_;
    private readonly Dictionary<string, SoundClip> audio_clips_ = [];

    /// <summary>Counts the ends, so that a clip that arrives after one stays silent.</summary>
    private int stops;

    private TipsAudioPlayer()
    {
        audio_mounter_ = new SceneObject(nameof(TipsAudioPlayer)) { Parent = AudioManager.getRoot() };
        audio_player_ = audio_mounter_.Add<SoundSource>();
    }

    public static bool isPlaying => tips_player_ is { } tips && tips.audio_player_.Alive() && tips.audio_player_.IsPlaying;

    /// <summary>
    /// Asked before a hint is taken and again when its clip arrives, since a voice message may have
    /// begun during the load.
    /// </summary>
    private static bool isAllowed => !AudioMessageDevice.isRecording && !AudioMessageDevice.isPlaying && AudioManager.isVolumeEnable
        && AppConfigurator.isSoundEnable() && UIManager.novicePacksStateInLogin;

    public static TipsAudioPlayer initTipsAudioPlayer() => tips_player_ ??= new TipsAudioPlayer();

    public static void finiTipsAudioPlayer()
    {
        tips_player_?.Dispose();
        tips_player_ = null;
    }

    public static void play(int idx) => play(AudioManager.getAudioName(idx));

    /// <param name="name">The clip's.</param>
    public static void play(string name) => tips_player_?.play_i(name);

    public static void stop()
    {
        if (tips_player_ is { } tips)
        {
            tips.stops++;
            tips.audio_player_.Stop();
        }
    }

    public static void cleanup()
    {
        // The stop() that follows also outdates loads under way, so they can't refill the emptied
        // cache.
        tips_player_?.audio_clips_.Clear();
        stop();
    }

    public void Dispose()
    {
        audio_clips_.Clear();
        audio_mounter_.release();
    }

    private void play_i(string name)
    {
        if (string.IsNullOrEmpty(name) || isPlaying || !isAllowed)
        {
            return;
        }

        if (audio_clips_.TryGetValue(name, out var known))
        {
            audio_player_.PlayOnce(known);
            return;
        }

        // A stop() during the load makes this copy differ from the field, and the clip is then
        // dropped without being cached.
        var stops = this.stops;
        AudioProtoManager.loadAudioWithAsync(name, clip =>
        {
            if (clip != null && stops == this.stops && isAllowed && audio_player_.Alive())
            {
                audio_clips_[name] = clip;
                audio_player_.PlayOnce(clip);
            }
        });
    }
}
