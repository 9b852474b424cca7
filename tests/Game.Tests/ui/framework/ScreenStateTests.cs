/*
 * Checks how UI_PrefabMgr moves between screens: the way back, the change event, and which windows
 * a change takes away. Each test gets a fresh TestInterface, begins at the login and uses go to
 * pass through the given states one after the other. State and windows are static, so the tests
 * read them back from UI_PrefabMgr itself.
 */
namespace Ostrel.Game.Tests;

public sealed class ScreenStateTests : IDisposable
{
    private readonly TestInterface screen = new();

    public void Dispose() => screen.Dispose();

    private static void go(params UISTATE[] states)
    {
        foreach (var state in states)
        {
            UI_PrefabMgr.setState(state, false);
        }
    }

    [Fact]
    public void The_way_back_leads_to_the_screen_before_and_then_to_the_lobby()
    {
        go(UISTATE.LOBBY, UISTATE.SETTINGS, UISTATE.RANKLIST);
        UI_PrefabMgr.WndReturn();
        Assert.Equal(UISTATE.SETTINGS, UI_PrefabMgr.getCurState());
        // The first return went from RANKLIST to SETTINGS. The second must go on to LOBBY and not
        // back to RANKLIST.
        UI_PrefabMgr.WndReturn();
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
    }

    [Fact]
    public void The_login_doesn_t_lead_into_a_battle()
    {
        var changes = 0;
        UI_PrefabMgr.onStateChangeEvent += () => changes++;
        go(UISTATE.BATTLE);
        // The event is raised once although the state stays LOGIN.
        Assert.Equal((UISTATE.LOGIN, 1), (UI_PrefabMgr.getCurState(), changes));
    }

    [Fact]
    public void Who_listens_still_sees_the_old_screen()
    {
        go(UISTATE.LOBBY);
        var seen = new List<UISTATE>();
        UI_PrefabMgr.onStateChangeEvent += () => seen.Add(UI_PrefabMgr.getCurState());
        // LOBBY is already open, so the first step raises no event. The step to BACK_PACK still
        // sees LOBBY and the step back still sees BACK_PACK, which makes two entries for three
        // calls.
        go(UISTATE.LOBBY, UISTATE.BACK_PACK, UISTATE.LOBBY);
        Assert.Equal([UISTATE.LOBBY, UISTATE.BACK_PACK], seen);
    }

    /// <summary>Of the screens only those whose files exist can be seen; a toast stands for what a screen opens itself.</summary>
    [Fact]
    public void A_hint_goes_with_its_screen()
    {
        go(UISTATE.LOBBY);
        UIManager.ShowTmpInfo("?");
        go(UISTATE.BACK_PACK);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.HINT_TEXT));
    }

    /// <summary>Somebody else logs in to the account while the player reads what he lacks.</summary>
    [Fact]
    public void A_dialog_doesn_t_stay_over_the_title()
    {
        go(UISTATE.LOBBY);
        UI_PrefabMgr.showWnd(WND.MSG_JINGPO_LACK);
        go(UISTATE.LOGIN);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.MSG_JINGPO_LACK));
    }

    [Theory]
    [InlineData(UISTATE.LOBBY, true)]
    [InlineData(UISTATE.RACE_MANAGE, true)]
    [InlineData(UISTATE.LOGIN, false)]
    [InlineData(UISTATE.FINAL, false)]
    [InlineData(UISTATE.HERO_WEAR, false)]
    public void The_camp_stays_behind_the_lobby_s_own_screens(UISTATE state, bool stays) => Assert.Equal(stays, UI_PrefabMgr.isStateGot3DLobbyObject(state));
}
