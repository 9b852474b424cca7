/*
 * Opens rooms of the lobby before the server's answers are in and checks that nothing invented is
 * shown meanwhile. The base class LobbyScreenTest brings the steps for opening, tapping and
 * answering. fillers looks through the visible interface for texts nobody has filled and bars that
 * already show a share, while the other tests look at single labels, a hint and the free seats.
 */
using Ostrel.Stage;
using ModelType = Ostrel.ModelType;

namespace Ostrel.Game.Tests;

/// <summary>On a slow link players look at each room for seconds before the server answers.</summary>
public sealed class SlowLinkTests : LobbyScreenTest
{
    /// <summary>Neither the words that its parts say until somebody fills them nor a share of what nobody knows.</summary>
    [Theory]
    [InlineData(UISTATE.OSTREL_CREATE)]
    [InlineData(UISTATE.OSTREL_MEMBER)]
    [InlineData(UISTATE.EQUIPMENT)]
    [InlineData(UISTATE.MONSTERCENTER)]
    [InlineData(UISTATE.SHOPPINGCENTER)]
    [InlineData(UISTATE.RANKLIST)]
    [InlineData(UISTATE.ACHIVEMENT)]
    [InlineData(UISTATE.ACTIVITY)]
    [InlineData(UISTATE.RECORD)]
    [InlineData(UISTATE.MAIL)]
    [InlineData(UISTATE.VIP)]
    public void Until_the_answer_a_room_shows_no_filler(UISTATE room)
    {
        // The members' room needs a group to belong to, and the other rooms are opened without
        // one.
        PlayerManager.Instance.group = room == UISTATE.OSTREL_MEMBER ? new OstrelPack { id_ = 7, name_ = "Night Watch", persons_ = 2, personsthr_ = 30 } : null;
        open(room);
        Assert.Empty(fillers());
        // The visible tabs are gathered first, because tapping one changes which are shown.
        foreach (var tab in Scenes.All<UI_Tab_BtnItem>().Where(static tab => tab.Object.ActiveInTree).ToArray())
        {
            stopWaiting();
            tap(tab.Object);
            Assert.Empty(fillers());
        }
    }

    [Theory]
    [InlineData(UISTATE.OSTREL_CREATE, "Card/Price/Number")]
    [InlineData(UISTATE.OSTREL_CREATE, "Card/Level/Number")]
    [InlineData(UISTATE.ACHIVEMENT, "TodayPage/Points")]
    public void What_only_the_answer_tells_isnt_said_before(UISTATE room, string place)
    {
        open(room);
        // The slash in front makes whole names match, so "Card" doesn't also find a longer name
        // ending in it. Single fails when the label is missing or found twice, so the check can't
        // pass for want of a label.
        var label = Assert.Single(InterfaceRoot.Main.Object.GetAllInTree<Label>(), label => pathOf(label.Object).EndsWith("/" + place, StringComparison.Ordinal));
        Assert.Equal("", label.Text);
    }

    [Fact]
    public void Nobody_reads_that_he_has_no_seeds_before_they_are_counted()
    {
        open(UISTATE.EQUIPMENT);
        var farm = Scenes.Any<UI_Controler_Planting>().Found();
        Assert.False(farm.goNoGoodsSeeds.Active);
        give();
        // Once the answer is there the hint must appear, which proves that it was held back before
        // and not just missing.
        Assert.True(farm.goNoGoodsSeeds.Active);
    }

    /// <summary>Guests would read that they may invite others, and the host that his own place is free.</summary>
    [Fact]
    public void Which_seats_are_free_comes_with_the_room()
    {
        open(UISTATE.READY);
        var room = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY);
        room.Setup(UI_Controler_Enter.RL_4V4, ModelType.Group, new TeamGroupPack());
        // The pack is still empty, as before the server has told who is in the room, so no seat
        // may be offered yet.
        Assert.Equal(0, free());
        var team = new TeamGroupPack { opseq_ = 1, creator_ = 1, playerinfolist_ = new([new PlayerInfoPack { playerid_ = 1, position_ = 1, name_ = "Ann", image_ = "" }]) };
        // Calls the game's own handler with the news that would come from the server. Ann takes
        // one of the four seats of her team, which leaves 3.
        TeamDelegate.Instance.teamInfo!(TeamAction.TeamActionType.JoinTeam, team, null);
        Assert.Equal(3, free());

        // Counts the signs for an empty seat that can really be seen, which needs their parents to
        // be active too.
        int free() => room.itemList.Count(static seat => seat.emptyGo!.ActiveInTree);
    }

    /// <summary>
    /// Goes up to the root and puts a slash before each name, so a thing without a parent gives "/"
    /// and its name.
    /// </summary>
    private static string pathOf(SceneObject? thing) => thing == null ? "" : $"{pathOf(thing.Parent)}/{thing.Name}";

    /// <summary>
    /// Gives texts rather than a count, so that a failing Assert.Empty names the label or bar at
    /// fault. A bar at 0 is allowed, since it claims nothing.
    /// </summary>
    private static IEnumerable<string> fillers() => Remarks.On(InterfaceRoot.Main.Object).Where(static remark => remark.Contains("hasn't been filled"))
        .Concat(Scenes.All<ProgressBar>().Where(static bar => bar.Object.ActiveInTree && bar.Value > 0).Select(static bar => $"{pathOf(bar.Object)}: {bar.Value}"));
}
