/*
 * Opens the profile and plays changes of picture, frame and name, paging through the parts below
 * its Content. A change goes out as a ChangeNameOrImage question, which changes reads back from
 * the recorder as a pair of name and image, with null for what stays. The player's own data
 * changes only when the test answers through tell. The constructor sets player and shop before it
 * opens the screen, so that the screen finds both.
 */
namespace Ostrel.Game.Tests;

/// <summary>The player's profile and what he changes there.</summary>
public sealed class ProfileTests : LobbyScreenTest
{
    public ProfileTests()
    {
        (PlayerManager.player.avatarName, PlayerManager.player.playerName) = ("default:h_dafashi", "Rowan");

        // Frames are for whoever has bought something, so they need a shop.
        ComputeContext.scriptDataManager.comData = new ComPack { productlist_ = new([new ProductPack()]) };
        open(UISTATE.IMAGE_PLAYER);
    }

    [Fact]
    public void Another_picture_keeps_the_frame()
    {
        tap("Profile/Me/Picture");
        // Saving without a new choice must ask nothing of the server.
        tap("Pictures/Save");
        Assert.Empty(asked<ChangeNameOrImage>());

        tap("Profile/Me/Picture");
        tap("Pictures/List/Rows/1");
        tap("Pictures/Save");
        var image = UIAction.Instance.getHeros()[0].name + ",frame:lobby_fream_vip";
        Assert.Equal([(null, image)], changes);
        tell(new ChangeNameOrImage.Answer(50, "", image));
        Assert.True(part("Profile").Active);
        Assert.Equal((50, image), (PlayerManager.player.diamonds, PlayerManager.player.avatarName));
    }

    /// <summary>He read his old numbers until the next login.</summary>
    [Fact]
    public void A_battle_that_he_has_left_counts_once_it_is_over()
    {
        (PlayerManager.player.wins, PlayerManager.player.losts) = (1, 0);
        // Half of two battles are won, so one is lost: the count of losses has to rise from 0 to 1
        // although the answer names only rate and total.
        tell(new RefreshPlayer.Answer(new PlayerInfoPack { name_ = "Rowan", image_ = "default:h_dafashi", winrate_ = 50, totalcount_ = 2 }, []));
        var profile = UI_PrefabMgr.getWndComponent<PlayerImageManager>(WND.IMAGEOFHERO);
        Assert.Equal(("50%", 1), (profile.winRate.Text, PlayerManager.player.losts));
        Assert.Contains("2", profile.totalBatLabel.Text);
    }

    [Fact]
    public void Each_page_opens_like_a_window()
    {
        // The order matters, as each button lies on the page to which the one before it has led.
        foreach (var button in (string[])["Profile/Me/Picture", "Pictures/Back", "Profile/Me/Name"])
        {
            TestInterface.Wait(0.5f);
            var content = UI_PrefabMgr.getWnd(WND.IMAGEOFHERO).Child("Content").Found();
            Assert.Equal(Vector3.One, content.LocalScale);
            TestInterface.Tap(part(button));
            // Read straight after the tap, without a wait, while the page is still growing.
            Assert.True(content.LocalScale.X < 1);

            // What lies behind would flash up.
            Assert.Equal(1, UI_PrefabMgr.getWnd(WND.IMAGEOFHERO).Need<Panel>().Alpha);
        }
    }

    [Theory]
    [InlineData("Profile/Me/Picture")]
    [InlineData("Profile/Me/Name")]
    public void The_back_key_goes_back_by_one_page(string button)
    {
        tap(button);
        TestInterface.Wait(0.5f);
        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(0.5f);
        Assert.True(part("Profile").ActiveInTree);
    }

    [Theory]
    [InlineData("  ", 100, false)]
    [InlineData("Mira*", 100, false)]
    [InlineData(" Mira ", 99, false)]
    [InlineData(" Mira ", 100, true)]
    public void A_name_is_sent_once_when_it_can_be_one_and_be_paid(string name, int diamonds, bool isSent)
    {
        // The price is 100, so 99 diamonds are too few and exactly 100 are enough. The spaces
        // around the name are cut off before it is sent.
        UI_TolvManager._instance.changenamediamond = 100;
        PlayerManager.player.diamonds = diamonds;
        tap("Profile/Me/Name");
        part("Name/Field").Need<InputField>().Text = name;
        var save = part("Name/Save").Get<Button>();
        save.Found().Tap();
        // The second tap follows at once, before any answer, and must not send the name again.
        save.Tap();
        Assert.Equal(isSent ? [("Mira", null)] : [], changes);
    }

    [Fact]
    public void Who_doesnt_wait_for_a_missing_answer_can_save_later()
    {
        tap("Profile/Me/Picture");
        tap("Pictures/List/Rows/1");
        tap("Pictures/Save");
        // Half a second past the limit, so that the box about the missing answer is there to be
        // refused.
        TestInterface.Wait(UI_TolvManager._instance.timeOfOut + 0.5f);
        tap(UI_PrefabMgr.getWnd(WND.WND_ERRORVALIDTIMEOUT).Below("No"));
        tap("Pictures/Save");
        Assert.Equal(2, changes.Count());
    }

    [Fact]
    public void Only_frames_of_the_own_level_can_be_chosen()
    {
        PlayerManager.player.vipLv = 1;
        tap("Profile/Me/Frame");
        Lobby.Tell(new GetVipInfo.Answer(new VipInfoPack { diamond_ = new([0, 1]), img_ = [0, 1], imghigh_ = [0, 0], imgexp_ = [0, 0] }));
        TestInterface.Wait(0.1f);
        tap("Frames/List/Rows/2");
        // The player has level 1, so this tap on the next frame must leave the choice of row 2 in
        // place.
        tap("Frames/List/Rows/3");
        tap("Frames/Save");
        Assert.Equal([(null, "h_dafashi,frame:VIPFrame1")], changes);
    }

    private IEnumerable<(string?, string?)> changes => asked<ChangeNameOrImage>().Select(static change => (change.name, change.image));

    private static SceneObject part(string path) => UI_PrefabMgr.getWnd(WND.IMAGEOFHERO).ChildByPath("Content/" + path).Found();

    private static void tap(string path) => tap(part(path));
}
