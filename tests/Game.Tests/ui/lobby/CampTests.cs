/*
 * Checks the hero's camp, the scene with its own camera that stands behind the lobby and other
 * rooms. The constructor first answers the question which heroes there are and then makes a copy
 * of the camp, which the test owns and releases. Some tests work on that copy alone; those about
 * changing rooms put it into Lobby_HeroGo first, so that the screens find it as their camp. The
 * last one leaves the copy aside and has the game load a camp itself.
 */
namespace Ostrel.Game.Tests;

/// <summary>The hero in his camp behind the lobby.</summary>
public sealed class CampTests : LobbyScreenTest
{
    private const string Hero = "h_dafashi";

    private readonly SceneObject camp;

    public CampTests()
    {
        answers.heroEquipmentList(new([new HeroEquipmentPack { heroname_ = Hero }]));
        camp = UI_PrefabMgr.getPrefabWithName(UI_PrefabMgr.path3DLobbyScene).Found().Copy();
    }

    /// <summary>
    /// Looked up at each use.
    /// </summary>
    private HeroLobbyController heroes => camp.Need<HeroLobbyController>();

    public override void Dispose()
    {
        // The copy belongs to the test, so it goes before the base class clears up the rest.
        camp.ReleaseNow();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void Whoever_comes_greets_first_and_only_once()
    {
        // What opens the lobby asks for that at once.
        heroes.PlayHeroIdle();
        TestInterface.Wait(1);
        Assert.True(isPlaying("wait"));

        // The daily gift came in between.
        heroes.HeroRotateReset();
        heroes.PlayHeroIdle();
        TestInterface.Wait(1);
        Assert.True(isPlaying("wait"));
        // Three seconds after the first call the greeting is over. Had the second call started it
        // anew, it would still be playing, as it was after one second above.
        TestInterface.Wait(2);
        Assert.False(isPlaying("wait"));

        heroes.HeroRotateReset();
        heroes.PlayHeroIdle();
        TestInterface.Wait(0.5f);
        // A third call, after the greeting has ended, goes straight to the idle clip.
        Assert.Equal((false, true), (isPlaying("wait"), isPlaying("idle")));

        bool isPlaying(string clip) => heroes.HeroRootTrans.GetInTree<ModelAnimation>().Found().IsPlaying(clip);
    }

    /// <summary>Each server counts its players from 1.</summary>
    [Fact]
    public void A_hero_chosen_on_another_server_doesn_t_stand_in_for_the_player_s_own()
    {
        // The choice is written while the camp is switched off, so that it is read when the camp
        // comes to life again.
        camp.Active = false;
        Preferences.SetText(PlayerManager.myPlayer.playerID + HeroLobbyController.ChosenHero, "h_siwangqishi");
        camp.Active = true;
        // The stored hero is not among those the server listed, so the one who is listed must
        // stand there, and alone.
        Assert.Equal(Hero, heroes.HeroRootTrans.Children.Single().Name);
    }

    [Fact]
    public void A_drag_turns_him_as_far_on_a_slow_machine_as_on_a_fast_one()
    {
        // The same drag of 100 after a frame of 0.01 s and one of 0.1 s. If the turn were
        // multiplied by the frame time, the second would be ten times as far.
        var turned = Array.ConvertAll([0.01f, 0.1f], seconds =>
        {
            heroes.HeroRotateReset();
            Frame.Step(seconds);
            heroes.OnHeroDrag(default, new Vector2(100, 0));
            return heroes.HeroRootTrans.LocalRotation;
        });
        Assert.Equal(turned[0], turned[1]);
    }

    /// <summary>His guild has expelled him, say.</summary>
    [Fact]
    public void Who_is_called_away_while_he_chooses_a_battle_finds_the_camp_at_its_usual_distance()
    {
        UI_TolvManager.Lobby_HeroGo = camp;
        var usual = heroes.CameraHeroTrans.LocalPosition;
        open(UISTATE.ENTER);
        UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER).ShowPage(1);
        TestInterface.Wait(1);
        // Makes sure the camera did move; otherwise the comparison at the end would prove nothing.
        Assert.NotEqual(usual, heroes.CameraHeroTrans.LocalPosition);
        open(UISTATE.LOBBY);
        TestInterface.Wait(1);
        Assert.Equal(usual, heroes.CameraHeroTrans.LocalPosition);
    }

    /// <summary>The same camp stands behind most rooms, so black would flash up between two pictures of it.</summary>
    [Fact]
    public void A_room_closes_through_its_own_ground()
    {
        UI_TolvManager.Lobby_HeroGo = camp;
        open(UISTATE.LOBBY);
        open(UISTATE.SETTINGS);
        // The cover is looked at right after this call, before a frame has passed. Its colour is
        // one in all four parts, which is white and not black.
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        var cover = UI_SaveUIRootGameObject.ins!.cover;
        Assert.Equal((true, Vector4.One), (cover.Active, cover.Need<Widget>().Colour));
    }

    /// <summary>His battle was over as soon as it had begun, and the camp was about to go.</summary>
    [Fact]
    public void Who_is_back_at_once_finds_the_camp_still_there()
    {
        UI_TolvManager.Lobby_HeroGo = camp;
        // Stands for a removal already under way, which opening the lobby has to call off.
        UI_PrefabMgr.delayDestroy3DLobbySceneIdx = 3;
        open(UISTATE.LOBBY);
        Assert.True(camp is { ActiveInTree: true });
    }

    /// <summary>On a busy machine that takes seconds.</summary>
    [Fact]
    public void Who_goes_to_the_smithy_before_the_camp_is_loaded_doesn_t_find_it_there()
    {
        // Both changes come without a frame between them, so the lobby's wish for a camp is still
        // open when the smithy is entered.
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        UI_PrefabMgr.setState(UISTATE.EQUIPMENT, false);
        // Steps frames until the same template is loaded; without them the load might not be taken
        // up.
        for (var loaded = Templates.LoadLater("ui/lobby/" + UI_PrefabMgr.path3DLobbyScene); !loaded.Done;)
        {
            Frame.Step(0.01f);
        }

        // Leaves time for whoever waited for the template to set up the camp, which must not
        // happen in the smithy.
        TestInterface.Wait(0.5f);
        Assert.False(UI_TolvManager.Lobby_HeroGo.Alive());

        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        // Loading takes as long as the machine needs, so this steps and looks again until the camp
        // stands there, for 30 seconds at most.
        Assert.True(SpinWait.SpinUntil(
            static () =>
            {
                Frame.Step(0.01f);
                return UI_TolvManager.Lobby_HeroGo is { ActiveInTree: true };
            },
            TimeSpan.FromSeconds(30)));
    }
}
