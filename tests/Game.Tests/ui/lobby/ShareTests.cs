/*
 * Feeds share answers to the lobby and to the share window and checks what reaches the player, the
 * diamonds in his purse and the picture of his code.
 */
namespace Ostrel.Game.Tests;

/// <summary>The player's link for his friends.</summary>
public sealed class ShareTests : LobbyScreenTest
{
    [Fact]
    public void What_friends_have_brought_is_in_the_purse_when_the_player_is_back_in_the_lobby()
    {
        UIManager.appShareEnabled = true;
        open(UISTATE.LOBBY);
        Assert.Single(asked<GetShareStatus>());
        // Of these numbers the first, 55, has to arrive in the purse.
        tell(new GetShareStatus.Answer(55, "", 5, 5, 5, 50, 200, 1500, 6, 100));
        Assert.Equal(55, PlayerManager.myPlayer.diamonds);
    }

    [Fact]
    public void The_window_s_paper_lies_between_the_code_s_squares()
    {
        open(UISTATE.ZOV_SHARE);
        tell(new GetShareStatus.Answer(0, "https://play.example/i/7f3k2", 20, 340, 5, 50, 200, 1500, 6, 100));
        var code = UI_PrefabMgr.getWndComponent<UI_ControlerZOVShare>(WND.ZOV_SHARE).QRCode.Texture.Found();
        // The picture's first four bytes must be zero, so nothing is painted where it begins.
        Assert.Equal(new byte[4], code.Pixels[..4].ToArray());
    }
}
