/*
 * Checks how UI_PrefabMgr creates, shows, hides and destroys windows, and how a window hears of
 * clicks and errors. Windows are asked for by their WND value and one instance is kept for each
 * until it is released. Shop is a small window that notes what reaches it: clicks come up from a
 * UI_BtnEventLauncher below it, errors come through UIDelegate. Closing and button locks take
 * time, so many tests call TestInterface.Wait before they look.
 */
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game.Tests;

public sealed class WindowManagerTests : IDisposable
{
    private sealed class Shop : UI_Window
    {
        public readonly List<EM_UI_BTN_ID> Clicked = [];
        public readonly List<string> Heard = [];

        public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo) => Clicked.Add(evtInfo.btnTolvID);

        /// <summary>
        /// Listen gets a reference to the delegate field, so the window base can add the handler
        /// and take it out again when the window ends.
        /// </summary>
        protected override void OnCreated() => Listen(() => ref UIDelegate.Instance.errorResponse, OnError);

        private void OnError(int cmdID, int errorCode, string text) => Heard.Add(text);
    }

    private readonly TestInterface screen = new();

    /// <summary>
    /// Field initialisers run before this body, so the interface already exists when the script
    /// data are set.
    /// </summary>
    public WindowManagerTests() => ComputeContext.scriptDataManager = ScriptDataManagerTests.load();

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_refusal_stays_until_another_room_opens()
    {
        UI_PrefabMgr.setState(UISTATE.SHOPPINGCENTER, false);
        UIManager.ShowErrorCodeWnd("Not here");
        // Five seconds show that the refusal doesn't go by itself; the change of state below is
        // what removes it.
        TestInterface.Wait(5);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
    }

    [Fact]
    public void One_instance_lives_until_somebody_destroys_it()
    {
        UI_PrefabMgr.showWnd(WND.ERRORVALID);
        var first = UI_PrefabMgr.getWnd(WND.ERRORVALID);
        UI_PrefabMgr.hideWnd(WND.ERRORVALID);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
        UI_PrefabMgr.showWnd(WND.ERRORVALID);
        Assert.Same(first, UI_PrefabMgr.getWnd(WND.ERRORVALID));
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));

        // A window may go by itself.
        first.ReleaseNow();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
        // getWnd makes a new instance when the old one is gone, but leaves it hidden; showing it
        // is a step of its own.
        var next = UI_PrefabMgr.getWnd(WND.ERRORVALID);
        Assert.NotSame(first, next);
        Assert.False(next.Active);
    }

    /// <summary>
    /// The names without a file are compared with an empty list, so a failure tells which ones are
    /// missing.
    /// </summary>
    [Fact]
    public void Each_window_has_a_file() => Assert.Equal([], UI_PrefabMgr.namePrefabDic.Values.Where(static name => Templates.Find("ui", name) == null));

    [Fact]
    public void Two_requests_for_a_window_leave_one()
    {
        var arrived = new List<SceneObject>();
        UI_PrefabMgr.showWindowAsync(WND.CACHEROTATE, null, UI_Root.Instance.go, arrived.Add);
        UI_PrefabMgr.showWindowAsync(WND.CACHEROTATE, null, UI_Root.Instance.go, arrived.Add);
        Assert.Empty(arrived);
        // The windows come in later frames and not within the call. Each round gives them 5 ms of
        // real time and one frame, and the loop ends as soon as both are there.
        for (var i = 0; i < 200 && arrived.Count < 2; i++)
        {
            Thread.Sleep(5);
            Frame.Step(0.02f);
        }

        // Both callers are told, but the window of the first is released when the second arrives.
        Assert.Equal([false, true], arrived.Select(wnd => wnd.Alive()));
        Assert.Same(arrived[1], UI_PrefabMgr.getWnd(WND.CACHEROTATE));
    }

    [Fact]
    public void A_button_tells_its_window_once_in_half_a_second()
    {
        var shop = new SceneObject("Shop", screen.Root).Add<Shop>();
        var button = new SceneObject("Buy", new SceneObject("Row", shop.Object)).Add<UI_BtnEventLauncher>();
        button.tolv_id = EM_UI_BTN_ID.BTN_BUY_OK;
        var area = button.Object.Add<TouchArea>();
        area.Tap();
        // This tap falls into the half second after the first and must be dropped.
        area.Tap();

        // A row hides a button that has done its work.
        button.Object.Active = false;
        // The lock has to run out even while the button is hidden, or the third tap would be lost.
        // So three taps make two clicks.
        TestInterface.Wait(0.6f);
        button.Object.Active = true;
        area.Tap();
        Assert.Equal([EM_UI_BTN_ID.BTN_BUY_OK, EM_UI_BTN_ID.BTN_BUY_OK], shop.Clicked);
    }

    [Fact]
    public void What_a_window_listens_to_ends_with_it()
    {
        var shop = new SceneObject("Shop", screen.Root).Add<Shop>();
        UIDelegate.Instance.showErrorResponse(1, 2, "open");
        shop.Object.Active = false;
        UIDelegate.Instance.showErrorResponse(1, 2, "hidden");
        shop.Object.ReleaseNow();
        UIDelegate.Instance.showErrorResponse(1, 2, "closed");
        // Hiding doesn't end the listening, releasing does: "hidden" is heard and "closed" is not.
        Assert.Equal(["open", "hidden"], shop.Heard);
    }

    [Fact]
    public void A_window_that_is_closed_while_it_opens_closes()
    {
        UI_PrefabMgr.showWnd(WND.ERRORVALID);
        UI_PrefabMgr.getWndComponent<EffectBkgInAndOut>(WND.ERRORVALID).ShowEffectOut();
        // The way out is an effect that takes time, so the window is still visible right after the
        // call and gone within a second.
        Assert.True(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
        TestInterface.Wait(1);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ERRORVALID));
    }
    [Fact]
    public void The_cross_closes_a_window_for_good_and_a_part_of_one_for_now()
    {
        var room = new SceneObject("room", screen.Root);
        // Shop makes the room a window, so the copy below it is only a part and its cross hides
        // it. Directly below the root the same template is released instead.
        room.Add<Shop>();
        var details = Templates.Load("ui/parts/window").Copy(parent: room);
        TestInterface.Tap(details.Below("Close"));
        TestInterface.Wait(0.6f);
        Assert.True(details.Alive());
        Assert.False(details.Active);

        details = Templates.Load("ui/parts/window").Copy(parent: screen.Root);
        TestInterface.Tap(details.Below("Close"));
        TestInterface.Wait(0.6f);
        Assert.False(details.Alive());
    }
}
