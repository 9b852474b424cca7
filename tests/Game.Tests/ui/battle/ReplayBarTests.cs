/*
 * Tests the bar that controls a record. The constructor sets the player and the replay flag before
 * it shows the bar, whose title begins with the player's name. Dispose sets the shared pause, drag
 * and player state back.
 */
namespace Ostrel.Game.Tests;

public sealed class ReplayBarTests : IDisposable
{
    private readonly TestInterface screen = new();
    private readonly UI_BtlReplay bar;

    public ReplayBarTests()
    {
        ComputeContext.getInstance().begin();
        PlayerManager.player = new Player { playerName = "Tobin the Bold", avatarName = "" };
        ComputeContext.battleManager._replay = true;
        UI_PrefabMgr.showWnd(WND.BTL_REPLAY);
        bar = UI_PrefabMgr.getWndComponent<UI_BtlReplay>(WND.BTL_REPLAY);
    }

    public void Dispose()
    {
        (ComputeContext.battleManager._replay, App._pvcPaused) = (false, false);
        UI_SceneCamCtl.pausDrag = false;
        PlayerManager.player = null!;
        screen.Dispose();
    }

    [Theory]
    [InlineData(75, 600, "01:15/10:00")]
    [InlineData(6000, 6000, "100:00/100:00")]
    public void Minutes_can_have_three_digits(int now, int all, string text) => Assert.Equal(text, UI_BtlReplay.ConvertToTime(now, all));

    [Fact]
    public void An_invitation_leaves_the_bar_free()
    {
        UI_PrefabMgr.showWnd(WND.INVITE_NOTICE);
        UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).Setup("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Group);
        TestInterface.Wait(1);
        // The taps are the check: they have to reach both buttons while the invitation is on show.
        TestInterface.Tap(bar.btnPlay.Object.Parent);
        TestInterface.Tap(bar.btnRate.Object.Parent);
    }

    [Fact]
    public void The_speed_goes_round_and_the_way_out_leaves_the_pause_as_it_was()
    {
        Assert.StartsWith("Tobin the Bold", Markup.Strip(bar.lblTitle.Text));
        // Starting from 1, four clicks go once round and end at normal speed again.
        foreach (var speed in new[] { 2, 3, 4, 1 })
        {
            bar.OnRateClicked();
            Assert.Equal(((FrameManager.PlaySpeed)speed, $"replay_x{speed}"), (FrameManager.playSpeed, bar.btnRate.Picture));
        }

        // Asking to leave halts the record, and declining restores what was there before. The play
        // button at the end of each pass flips the pause, which sets up the second pass and then
        // clears it.
        foreach (var halted in new[] { false, true })
        {
            Assert.Equal(halted, App._pvcPaused);
            bar.OnExitBtnClicked();
            Assert.True(App._pvcPaused);
            bar.ExitConfirmMsgBoxResult(false);
            Assert.Equal(halted, App._pvcPaused);
            bar.OnPlayBtnClicked();
        }
    }
}
