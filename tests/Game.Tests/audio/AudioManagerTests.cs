/*
 * Checks which sounds and tunes are heard, when they begin, and what silences them. Requests are
 * only noted at first and carried out by later frames, where a player appears among the manager's
 * children, named after its clip; it plays once the clip has been loaded. So tests step frames
 * before they look, and use WaitUntil where they depend on the loading. Manager and settings are
 * static, which is why the constructor and Dispose both clear them.
 */
using System.Reflection;

namespace Ostrel.Game.Tests;

public sealed class AudioManagerTests : IDisposable
{
    private const float FrameSeconds = 0.02f;

    /// <summary>Clips arrive whenever the machine finds time; no sound may end meanwhile.</summary>
    private const float WaitingSeconds = 0.0001f;

    private static readonly int click = AudioElement.idOf("ui_click");
    private static readonly int horn = AudioElement.idOf("event_horn");
    private static readonly int fight = AudioElement.idOf("music_fight");
    private static readonly int build = AudioElement.idOf("music_build");

    private readonly TemporaryFolder folder = new();
    private readonly AudioManager manager;

    public AudioManagerTests()
    {
        // An application that has ended keeps its manager for the next one.
        AudioManager.getRoot()?.ReleaseNow();
        // Comes before the new manager is made, so that no switch turned off by an earlier test
        // still holds.
        AudioConfigurator.forget();
        manager = AudioManager.createManager();
        AudioManager.resume();
        Frame.Step(FrameSeconds);
    }

    public void Dispose()
    {
        manager.Object.ReleaseNow();
        TaskManager.finiManager();
        folder.Dispose();
        AudioConfigurator.forget();
    }

    /// <summary>
    /// For what depends on real time, such as loading. A thousand turns move the game's clock by
    /// only a tenth of a second, so fades and delays stay almost where they were.
    /// </summary>
    private static void WaitUntil(Func<bool> reached)
    {
        Patience.Until(() =>
        {
            Frame.Step(WaitingSeconds);
            return reached();
        });
    }

    /// <summary>
    /// Returns only when the tune is heard, so the current background is then its player. Don't
    /// call it with the music switched off or while a message is spoken: the tune wouldn't start,
    /// and the wait would fail.
    /// </summary>
    private IAudioPlayer Start(int music)
    {
        AudioManager.playAudioAt(music, default, 0);
        WaitUntil(() => AudioManager.isPlaying(music));
        return manager.CurrentBackground.Found();
    }

    [Fact]
    public void One_frame_plays_eleven_sounds_and_forgets_the_rest()
    {
        // Children that the manager already has are counted, so that the check below can pass over
        // them.
        var attacks = manager.Object.Children.Count;
        string[] clips = ["hit_cloth", "hit_leather", "hit_mail", "hit_plate", "hit_fortified", "hit_divine", "attack_axe", "attack_bite", "attack_blade", "attack_bow", "attack_breath", "attack_cannon", "attack_claw"];
        foreach (var clip in clips)
        {
            AudioManager.playAudioAt(AudioElement.idOf(clip), default, 0);
        }

        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        // Thirteen were asked for in one frame. The first eleven get players, in the order of the
        // requests, and attack_cannon and attack_claw are dropped.
        Assert.Equal(clips[..11], manager.Object.Children.Skip(attacks).Select(player => player.Name));

        // With eleven players at work the field is quiet, but a button still sounds, and the tune of the moment comes.
        WaitUntil(() => clips[..11].All(clip => AudioManager.isPlaying(AudioElement.idOf(clip))));
        Frame.Step(WaitingSeconds);
        AudioManager.playAudioAt(AudioElement.idOf("attack_claw"), default, 0);
        AudioManager.playAudioAt(fight, default, 0);
        AudioManager.playAudioAt(click, default, 0);
        Frame.Step(FrameSeconds);
        // The eleventh sound stands directly before the tune, so the attack_claw asked for first
        // got no player, while tune and button did.
        Assert.Equal(["attack_breath", "music_fight", "ui_click"], manager.Object.Children.TakeLast(3).Select(static player => player.Name));
    }

    [Fact]
    public void A_delayed_sound_comes_when_its_time_has_come()
    {
        AudioManager.playAudio2d(horn, 0.05f);
        // Two frames make 0.04 seconds, short of the 0.05 asked for; the third makes 0.06, and the
        // sound is there.
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        Assert.DoesNotContain(manager.Object.Children, player => player.Name == "event_horn");
        Frame.Step(FrameSeconds);
        Assert.Contains(manager.Object.Children, player => player.Name == "event_horn");
    }

    [Fact]
    public void Music_fades_below_the_next_tune_and_comes_back_at_full_volume()
    {
        // A faded tune stays loaded, so that the next start takes only a frame.
        Start(build);
        AudioManager.stopAudioFade(build, FrameSeconds);
        var first = Start(fight);
        AudioManager.stopAudioFade(fight, 1);
        Assert.Equal(build, AudioElement.idOf(Start(build).source.Object.Name));
        Frame.Step(0.5f);
        // Half of the one-second fade is over. Full volume is 0.6, so an even fall gives about
        // 0.3.
        Assert.InRange(first.volume, 0.1f, 0.5f);

        // Back within the second: neither the old fade nor a second one may end what plays now.
        AudioManager.stopAudioFade(build, 1);
        AudioManager.stopAudioFade(fight, 1);
        Frame.Step(FrameSeconds);
        AudioManager.playAudioAt(fight, default, 0);
        // Six seconds are far more than either fade of one second, so a fade that still ran would
        // have ended the tune by now.
        for (var i = 0; i < 3; i++)
        {
            Frame.Step(2);
        }

        // The tune is back at its full volume, while the other one, whose fade nobody interrupted,
        // has ended.
        Assert.Equal((0.6f, true, false), (first.volume, first.isPlaying, AudioManager.isPlaying(build)));
    }

    [Fact]
    public void A_tune_that_was_stopped_while_it_loaded_stays_silent()
    {
        AudioManager.playAudioAt(fight, default, 0);
        // This frame turns the request into a player whose clip is on its way, so the stop meets a
        // tune that is loading and not one that is merely noted.
        Frame.Step(FrameSeconds);
        AudioManager.stopAudio(fight);
        Start(build);
        // The stopped tune keeps its player, so only the source can tell whether it is silent.
        var player = manager.Object.Children.Single(player => player.Name == "music_fight");

        // The older request has been answered as well by now, unless the machine is very busy.
        Thread.Sleep(100);
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        Assert.False(player.Need<SoundSource>().IsPlaying);
    }

    [Fact]
    public void The_switches_hold_for_what_they_name()
    {
        AudioConfigurator.Instance.Sound = false;
        AudioManager.playAudio2d(click, 0);
        // The tune has a switch of its own and starts all the same. Waiting for it also gives the
        // click the time in which it would have come.
        Start(fight);
        Assert.False(AudioManager.isPlaying(click));
        var source = new SceneObject("Hero").Add<SoundSource>();
        AudioManager.playSound(source, new SoundClip(SoundClip.CommonRate));
        Assert.False(source.IsPlaying);
        source.Object.ReleaseNow();

        // The running tune stops at once, without a frame in between.
        AudioConfigurator.Instance.Background = false;
        Assert.False(AudioManager.isPlaying(fight));
        AudioManager.playAudioAt(build, default, 0);
        Frame.Step(FrameSeconds);
        // The request for the other tune was refused, so the background is still the one that was
        // stopped.
        Assert.Equal("music_fight", manager.CurrentBackground.Found().source.Object.Name);
    }

    [Fact]
    public void Every_name_that_the_game_asks_for_is_in_the_description()
    {
        Assert.Equal("ui_need_gold", AudioManager.getAudioName(-1094177018));
        // A name may stand for an event instead of a clip; its number then leads to the clip that
        // is played for it.
        Assert.Equal("event_horn", AudioManager.getAudioName(AudioElement.idOf("round begins")));
        // An unknown number gives an empty name and no exception, and the check of all fields
        // below relies on that.
        Assert.Equal("", AudioManager.getAudioName(12345));
        // Holds fast how a name becomes its number: with the letters' codes 97, 98 and 99, (97 *
        // 31 + 98) * 31 + 99 is 96354.
        Assert.Equal(96354, AudioElement.idOf("abc"));

        // These keep nothing but sounds' numbers in fields of this kind.
        Type[] listeners = [typeof(BattleSounds), typeof(LobbySounds), typeof(UISoundManager), typeof(PlayersHelper), typeof(FellerSpawner), typeof(PortalMonitor)];
        var asked = listeners.SelectMany(type => type.GetFields(BindingFlags.NonPublic | BindingFlags.Static)).Where(field => field.IsInitOnly && field.FieldType == typeof(int)).ToArray();
        // A check of all passes on an empty list too. The count shows that the search still finds
        // the fields, which it wouldn't if they became public or constant.
        Assert.True(asked.Length > 20);
        Assert.All(asked, field => Assert.NotEqual("", AudioManager.getAudioName((int)field.GetValue(null).Found())));
    }

    [Fact]
    public void Of_a_fight_one_hears_what_one_sees()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        var seen = CameraHelper.getCurrentCenter();
        // Far beside the middle of the picture, so this sound must be left out, while the next
        // one, right in the middle, is heard.
        EffectSight.sound(AudioElement.idOf("hit_mail"), seen + new Vector3(300, 0, 0), 0);
        EffectSight.sound(AudioElement.idOf("hit_plate"), seen, 0);
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        // Fails as well if both are there, since exactly one child may bear either name.
        Assert.Equal("hit_plate", manager.Object.Children.Single(static player => player.Name is "hit_mail" or "hit_plate").Name);
    }

    /// <summary>The screen says it, not the field: in a far lane nobody would hear it.</summary>
    [Theory]
    [InlineData("up_farmer_success", "build_hire")]
    [InlineData("up_success", "build_upgrade")]
    public void A_purchase_is_heard_alike_in_all_lanes(string name, string clip)
    {
        UIManager.PlayAudioByName(name);
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        // A source without a position sounds equally loud wherever the camera stands.
        Assert.False(manager.Object.Children.Single(player => player.Name == clip).Need<SoundSource>().Positional);
    }

    [Fact]
    public void What_was_stopped_before_it_began_never_begins()
    {
        AudioManager.playAudioAt(fight, default, 0);
        // One request is due at once and one later, and a single stop has to take back both.
        AudioManager.playAudioAt(fight, default, 0.05f);
        AudioManager.stopAudio(fight);
        // Five frames make 0.1 seconds, twice the delay, so the later request would have shown
        // itself by now.
        for (var i = 0; i < 5; i++)
        {
            Frame.Step(FrameSeconds);
        }

        Assert.DoesNotContain(manager.Object.Children, player => player.Name == "music_fight");
    }

    [Fact]
    public void A_tune_waits_while_somebody_speaks()
    {
        using var device = AudioMessageDevice.Instance;
        AudioMessageDevice.initDevice();
        // A message of a tenth of a second, long enough to be noticed because the waiting moves
        // the clock so little.
        device.addLast(new float[SoundClip.CommonRate / 10]);
        WaitUntil(static () => AudioMessageDevice.isPlaying);
        AudioManager.playAudioAt(fight, default, 0);
        Frame.Step(FrameSeconds);
        Assert.DoesNotContain(manager.Object.Children, static player => player.Name == "music_fight");

        // The message is over after this second. The tune isn't asked for again, so it must have
        // been kept and not dropped.
        Frame.Step(1);
        WaitUntil(static () => AudioManager.isPlaying(fight));
    }

    /// <summary>A hero who has greeted the player gives the tune back.</summary>
    [Fact]
    public void A_tune_that_comes_back_stays_silent_until_a_message_has_been_heard()
    {
        var tune = Start(fight);
        using var device = AudioMessageDevice.Instance;
        AudioMessageDevice.initDevice();
        AudioManager.muteBackground(true);
        device.addLast(new float[SoundClip.CommonRate / 10]);
        WaitUntil(static () => AudioMessageDevice.isPlaying);
        AudioManager.muteBackground(false);
        // The tune is silent for two reasons at once, and lifting the one leaves it muted as long
        // as the message lasts.
        Assert.True(tune.source.Muted);
        Frame.Step(1);
        WaitUntil(() => !tune.source.Muted);
    }

    [Fact]
    public void Below_a_hero_who_says_who_he_is_the_tune_is_silent()
    {
        // The name is put together from the hero's own, so a hero added to the tables without a
        // clip of his own fails here.
        Assert.All(ScriptDataManagerTests.load().scriptData.heroBasics, static hero => Assert.NotEqual("", AudioManager.getAudioName(AudioElement.idOf(hero.name + " speaks"))));

        var tune = Start(fight);
        var camp = new SceneObject("Camp");
        HeroLobbyController.makeHero("h_fengbaozhiling", camp);
        WaitUntil(static () => AudioManager.isPlaying(AudioElement.idOf("h_fengbaozhiling speaks")));
        Frame.Step(WaitingSeconds);
        Assert.True(tune.source.Muted);
        // The hero goes with the camp in the middle of his words, and the tune must be heard again
        // without another frame.
        camp.ReleaseNow();
        Assert.False(tune.source.Muted);
    }

    [Fact]
    public void After_a_logout_the_camp_has_its_tune_again()
    {
        using var battle = new TestBattle();
        var tune = AudioElement.idOf("music of the lobby");
        var lobby = new SceneObject("Lobby").Add<LobbySounds>();
        WaitUntil(() => AudioManager.isPlaying(tune));
        AudioManager.releaseAll();
        Assert.False(AudioManager.isPlaying(tune));
        // Nobody asks for the tune here, so the lobby's sounds have to notice by themselves that
        // it has gone and start it again.
        WaitUntil(() => AudioManager.isPlaying(tune));
        lobby.Object.ReleaseNow();
    }

    [Fact]
    public void A_button_that_takes_its_window_down_is_still_heard()
    {
        // The sounds live on an object of their own, which outlasts the button.
        var sounds = new SceneObject("Sounds").Add<UISoundManager>();
        var cross = new SceneObject("Close");
        cross.Add<SoundProvider>().NormalID = click;
        cross.Add<Closer>();
        cross.Add<Button>().Tap();
        // The button has gone within the tap itself, before any frame could start the click.
        Assert.False(cross.Alive());
        WaitUntil(() => AudioManager.isPlaying(click));
        sounds.Object.ReleaseNow();
    }

    /// <summary>
    /// Takes its own object down during the tap, as a button does that closes its window.
    /// </summary>
    private sealed class Closer : Component, ITouchListener
    {
        void ITouchListener.OnTap() => Object.ReleaseNow();
    }
}
