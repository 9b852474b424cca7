/*
 * Puts red packets into the queue of UI_TolvManager and follows them through their window. A tap
 * on the icon asks for the packet at the head of the queue, and an answer or a refusal takes that
 * one out. The other tests check when the window may be seen: not during a battle, and above
 * windows that were opened later.
 */
namespace Ostrel.Game.Tests;

/// <summary>Red packets come one after another, and none is lost to the answer for another one.</summary>
public sealed class RedPacketTests : LobbyScreenTest
{
    private const int Package = 900;

    [Fact]
    public void Each_answer_takes_its_own_packet_and_the_last_one_the_window()
    {
        var waiting = UI_TolvManager._instance.RedPacketQueue;
        waiting.Enqueue(new(1, "Ann", Package));
        waiting.Enqueue(new(2, "Bob", Package));
        UI_PrefabMgr.showWnd(WND.ACTIVITY_REDPACKET);
        TestInterface.Wait(0.1f);
        tap(window.GoIcon);
        // Two packets wait, and the request must name the first.
        Assert.Equal(new GrabRedPacket(Lobby.Me, Package, 1), asked<GrabRedPacket>().Single());

        var share = new GoodsPack { type_ = 6, id_ = 1, quantity_ = 5 };
        tell(new GrabRedPacket.Answer(Package, 1, share, null, new RedPackagePack()));
        // The answer for packet 1 leaves packet 2 in the queue.
        Assert.Equal(2, Assert.Single(waiting).redPacketId);
        Assert.Equal("x 5", window.LabelDiamondCount.Text);

        TestInterface.Wait(0.5f);
        tap(window.OpenRedPacketRoot.Below("Close"));
        TestInterface.Wait(1);
        tap(window.GoIcon);
        // The last request is taken, because the one for the first packet is still on record.
        Assert.Equal(new GrabRedPacket(Lobby.Me, Package, 2), asked<GrabRedPacket>()[^1]);
        // A refusal uses up the packet as an answer does. It was the last one, so the window goes
        // too.
        refuse(GrabRedPacket.ID, ErrorCodes.Ec_Already_Handled);
        TestInterface.Wait(1);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ACTIVITY_REDPACKET));
    }

    [Fact]
    public void Packets_wait_until_the_battle_is_over()
    {
        open(UISTATE.LOBBY);
        UI_PrefabMgr.showWnd(WND.ACTIVITY_REDPACKET);
        // The battle comes first and the lobby after it, so the icon has to vanish and then return
        // in the same window.
        foreach (var state in new[] { UISTATE.BATTLE, UISTATE.LOBBY })
        {
            UI_PrefabMgr.setState(state, false);
            TestInterface.Wait(0.1f);
            Assert.Equal(state == UISTATE.LOBBY, window.GoIcon.Active);
        }
    }

    [Fact]
    public void An_open_packet_does_not_stay_over_a_battle_that_begins()
    {
        open(UISTATE.LOBBY);
        UI_TolvManager._instance.RedPacketQueue.Enqueue(new(1, "Ann", Package));
        UI_PrefabMgr.showWnd(WND.ACTIVITY_REDPACKET);
        // Opened directly, without a tap on the icon, as only the open packet matters here.
        window.ShowRedPacketRootUI();
        tell(new GrabRedPacket.Answer(Package, 1, null, null, new RedPackagePack()));
        Assert.True(window.OpenRedPacketRoot.Active);

        UI_PrefabMgr.setState(UISTATE.BATTLE, false);
        TestInterface.Wait(0.1f);
        Assert.False(window.OpenRedPacketRoot.Active);
    }

    /// <summary>It lay behind the window, in its shade.</summary>
    [Fact]
    public void A_packet_can_be_taken_while_a_window_is_open_that_came_after_it()
    {
        open(UISTATE.LOBBY);
        UI_TolvManager._instance.RedPacketQueue.Enqueue(new(1, "Ann", Package));
        UI_PrefabMgr.showWnd(WND.ACTIVITY_REDPACKET);
        TestInterface.Wait(0.1f);
        // Shown after the packet's window, so it would lie above it if the order of opening
        // decided. The tap below must still reach the icon.
        UI_PrefabMgr.showWnd(WND.SETTINGS);
        TestInterface.Wait(1);
        tap(window.GoIcon);
        Assert.Single(asked<GrabRedPacket>());
    }

    private static UI_OpenRedPacketController window => UI_PrefabMgr.getWndComponent<UI_OpenRedPacketController>(WND.ACTIVITY_REDPACKET);
}
