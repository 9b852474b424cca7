/*
 * Keeps one player per sound number in a table that fills as requests are carried out, and gives
 * the game static calls to stop, mute, fade and release those players. Each static call goes
 * through the live manager, and without one it does nothing or returns a neutral value. Creation
 * registers the manager; its start then loads the bundle of clips and reads the description, and
 * requests stay queued until that has worked. The music being played is remembered apart from the
 * table, so that the player's switch, the volume and the release after a battle can treat it
 * differently.
 */
using System.Text;

namespace Ostrel.Game;

/// <summary>
/// Plays the sounds of the description by their numbers, each through a player of its own. Without a manager, as in battles
/// that nobody sees, every call does nothing.
/// </summary>
public sealed partial class AudioManager : Component
{
    public const int kInvalidAudioID = -1;

    /// <summary>Tunes don't break off.</summary>
    public const float FadeSeconds = 1;

    private const string RootName = "__AUDIO_ROOT__";

    private static AudioManager? kAudioManager_;

    /// <summary>None for a number that the description doesn't know.</summary>
    private readonly Dictionary<int, IAudioPlayer?> audio_packets_ = [];

    /// <summary>
    /// Null until the description has been read; OnUpdate leaves the queue of requests untouched
    /// for as long as it is.
    /// </summary>
    private AudioElement[]? audio_elements_;
    /// <summary>
    /// Stays set when the music is merely stopped, so that switching music on can start it again;
    /// stopping it by its number or releasing everything clears it.
    /// </summary>
    private IAudioPlayer? current_background_;
    private int? previous_index_;
    private float volume_ = 1;
    private SoundListener? listener_;
    private bool is_volume_enable_ = true;
    private bool is_background_volume_enable_ = true;

    /// <summary>
    /// Destruction leaves the static field set, so every access has to ask here, where a destroyed
    /// manager counts as none.
    /// </summary>
    private static AudioManager? manager => kAudioManager_.Alive() ? kAudioManager_ : null;

    /// <summary>All sounds are gone, and whoever wants music asks for it anew.</summary>
    public static event Action? released;

    public SceneObject Root => Object;
    [NoCaller("for whoever turns the music down while something else sounds")]
    public IAudioPlayer? CurrentBackground => current_background_;

    /// <summary>The volume of the music that plays.</summary>
    [NoCaller("for whoever turns the music down while something else sounds")]
    public static float BackgroundVolume
    {
        // Reads 1 when no music is there; a value set then is lost, not kept for the next tune.
        get => manager?.current_background_?.volume ?? 1;
        set
        {
            if (manager?.current_background_ is { } music)
            {
                music.volume = Math.Clamp(value, 0, 1);
            }
        }
    }

    /// <summary>Only 0 makes a difference: then nothing is heard.</summary>
    public static float Volume
    {
        get => manager?.volume_ ?? 1;
        set
        {
            if (manager is not { } sounds)
            {
                return;
            }

            // Clamped first, so -0.2 becomes 0 and disables the listener, while 1.5 becomes 1 and
            // enables it.
            sounds.volume_ = Math.Clamp(value, 0, 1);
            if (sounds.listener_.Alive())
            {
                sounds.listener_.Enabled = sounds.volume_ > 0;
            }
        }
    }

    /// <summary>
    /// While false, a request still creates its player but doesn't sound; what already plays goes
    /// on.
    /// </summary>
    public static bool isVolumeEnable
    {
        get => manager is { is_volume_enable_: true };
        set
        {
            if (manager is { } sounds)
            {
                sounds.is_volume_enable_ = value;
            }
        }
    }

    [NoCaller("for whoever turns the music down while something else sounds")]
    public static bool isBackgroundVolumeEnable
    {
        get => manager is { is_background_volume_enable_: true };
        set
        {
            if (manager is { } sounds)
            {
                sounds.is_background_volume_enable_ = value;
            }
        }
    }

    /// <summary>Who hears; a battle's camera takes it over from the windows.</summary>
    public static SoundListener? currentListener
    {
        get => manager?.listener_;
        set
        {
            if (manager is { } sounds)
            {
                sounds.listener_ = value;
            }
        }
    }

    public static AudioManager createManager() => manager ?? new SceneObject(RootName).Add<AudioManager>();

    public static void stopAudio(int idx) => stopAudioFade(idx, 0);

    public static void stopAudioFade(int idx, float fadeTime)
    {
        if (manager is not { } sounds)
        {
            return;
        }

        // Comes before the look into the table: a sound asked for a moment ago may have no player
        // yet and would otherwise begin after it was stopped.
        sounds.takeBack(idx);
        if (!sounds.audio_packets_.TryGetValue(idx, out var player) || player == null)
        {
            return;
        }

        player.stopFade(fadeTime);
        // Forgotten here, or switching music on later would bring back a tune that was stopped on
        // purpose. The player itself stays in the table for the next request.
        if (sounds.current_background_ == player)
        {
            sounds.current_background_ = null;
        }

        sounds.previous_index_ = null;
    }

    [NoCaller("for music that ends without another")]
    public static void stopPrevious()
    {
        if (manager?.previous_index_ is { } previous)
        {
            stopAudio(previous);
        }
    }

    /// <summary>
    /// False also for a sound that is still queued or delayed.
    /// </summary>
    public static bool isPlaying(int idx) => manager is { } sounds && sounds.audio_packets_.TryGetValue(idx, out var player) && player is { isPlaying: true };

    /// <summary>The clip's name, empty for an unknown number.</summary>
    public static string getAudioName(int idx) => manager?.elementOf(idx)?.Name ?? "";

    public static SceneObject? getRoot() => manager?.Object;

    /// <summary>Plays a clip that is not in the description.</summary>
    public static void playSound(SoundSource source, SoundClip? clip)
    {
        if (manager != null && AppConfigurator.isSoundEnable() && source.Alive() && source.Enabled && clip != null)
        {
            source.Positional = false;
            source.PlayOnce(clip);
        }
    }

    /// <summary>Everything that plays now falls silent until <see cref="resumeAll"/>.</summary>
    public static void muteAll()
    {
        foreach (var player in players)
        {
            player?.mute();
        }
    }

    public static void resumeAll()
    {
        foreach (var player in players)
        {
            player?.resume();
        }
    }

    /// <summary>After a battle: its sounds and their clips are not kept.</summary>
    public static void releaseAll()
    {
        if (manager is not { } sounds)
        {
            return;
        }

        foreach (var player in players)
        {
            // Only music that still sounds fades, and only if a scheduler can run the fade;
            // everything else is disposed at once.
            if (player == sounds.current_background_ && player is { isPlaying: true } && TaskManager.scheduler() is { } scheduler)
            {
                scheduler.StartCoroutine(fadeOut(player));
            }
            else
            {
                player?.Dispose();
            }
        }

        // The table is emptied before the event is raised, so music asked for anew gets a fresh
        // player and not one that is fading or disposed.
        sounds.audio_packets_.Clear();
        sounds.current_background_ = null;
        TipsAudioPlayer.cleanup();
        released?.Invoke();
    }

    /// <summary>Silence until <see cref="resume"/>.</summary>
    public static void cleanupAll() => setActive(false);

    public static void resume() => setActive(true);

    /// <summary>
    /// The music remains the current one: setting the music switch to on starts it again.
    /// </summary>
    public static void stopBackground() => manager?.current_background_?.stop();

    /// <summary>Silent music goes on, and is heard again from where it is by then, but never below somebody who speaks.</summary>
    public static void muteBackground(bool isSilent)
    {
        if (isSilent)
        {
            // Unmuting is ignored during speech; the voice device calls resumeAll when a recording
            // or message ends.
            manager?.current_background_?.mute();
        }
        else if (!isSpeaking)
        {
            manager?.current_background_?.resume();
        }
    }

    /// <summary>From the beginning.</summary>
    [NoCaller("for music that begins with a scene")]
    public static void rewindBackground() => manager?.current_background_?.playAt(Vector3.Zero);

    protected override void OnCreated()
    {
        kAudioManager_ = this;
        TipsAudioPlayer.initTipsAudioPlayer();
    }

    protected override void OnStarted()
    {
        AudioConfigurator.Instance.onBackgroundEvent += switchBackground;
        // Precedes the description, because requests are carried out once that is there, and their
        // players take clips from this bundle.
        AssetManager.Instance.loadNow(MonsterDefine.kAudioTypeName);
        readDescription(AppDefine.getAudioConfiguratorName());
    }

    protected override void OnDestroyed()
    {
        TipsAudioPlayer.finiTipsAudioPlayer();
        // The configurator is static and outlives the manager; a handler left behind would keep a
        // destroyed manager reacting to the switch.
        AudioConfigurator.Instance.onBackgroundEvent -= switchBackground;
        AssetManager.Instance.unload(MonsterDefine.kAudioTypeName);
    }

    /// <summary>
    /// By now the table no longer holds the player, so this routine alone owns it and must dispose
    /// it, but not before the fade has ended.
    /// </summary>
    private static IEnumerator fadeOut(IAudioPlayer music)
    {
        music.stopFade(FadeSeconds);
        while (music.isPlaying)
        {
            yield return null;
        }

        music.Dispose();
    }

    /// <summary>
    /// An empty collection stands in for a missing manager, so callers loop without a check. It is
    /// a live view: adding a player during such a loop would make it throw.
    /// </summary>
    private static Dictionary<int, IAudioPlayer?>.ValueCollection players => manager?.audio_packets_.Values ?? new Dictionary<int, IAudioPlayer?>().Values;

    private static void setActive(bool active)
    {
        if (manager is { } sounds)
        {
            sounds.Object.Active = active;
        }
    }

    private void readDescription(string file)
    {
        try
        {
            // The exception is an IOException, so a missing file ends in the catch below: logged,
            // with the elements left null.
            var content = Files.ReadAsset(file) ?? throw new FileNotFoundException("there is no such file");
            audio_elements_ = JsonMapper.ToObject<AudioPacket>(Encoding.UTF8.GetString(content))?.Elements;
        }
        catch (Exception failure) when (failure is IOException or FormatException)
        {
            Logger.LogError($"failed load audio configurator. msg={failure.Message}, fileURL={file}");
        }
    }

    private void switchBackground(bool on)
    {
        if (current_background_ is not { } music)
        {
            return;
        }

        if (!on)
        {
            music.stop();
        }
        else if (!music.isPlaying)
        {
            music.play();
        }
    }

    /// <summary>
    /// Searches from the front, so the first of two elements with the same number wins; null before
    /// the description is read or for an unknown number.
    /// </summary>
    private AudioElement? elementOf(int idx) => Array.Find(audio_elements_ ?? [], element => element.ID == idx);
}
