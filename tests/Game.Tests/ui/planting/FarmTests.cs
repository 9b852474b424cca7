/*
 * Tests the farm window from both sides: show and the inherited helpers tell it what the server
 * says, taps and direct handler calls act for the player, and asked reads which requests went out.
 * xUnit builds the class anew for each test, so the constructor opens the window each time, and
 * window and bed look it up again at each use. A typical test tells the beds first, acts, and
 * counts requests, clearing sent.calls where earlier ones would spoil the count.
 * TestInterface.Wait lets the time pass on which ripening, timeouts and effects depend.
 */
using FIELD_STATE = Ostrel.Game.UI_Controler_Planting.FIELD_STATE;
using GoodsType = Ostrel.Goods.GoodsType;

namespace Ostrel.Game.Tests;

/// <summary>The farm: what a bed shows, what a touch sends, and that nothing leaves it locked.</summary>
public sealed class FarmTests : LobbyScreenTest
{
    /// <summary>
    /// The shift binds tighter than the or, so BloodTree is 65536 + 2 = 65538.
    /// </summary>
    private const int BloodTree = 1 << 16 | 2, Fertilizer = 2;

    private readonly Seed seed = new ScriptDataManager().getSeed(BloodTree).Found();

    public FarmTests()
    {
        PlayerManager.player.level = 1;
        open(UISTATE.EQUIPMENT);
    }

    [Theory]
    [InlineData(0, 0.7f, FIELD_STATE.SEED)]
    [InlineData(0, 0.5f, FIELD_STATE.GROWING1)]
    [InlineData(0, 0.2f, FIELD_STATE.GROWING2)]
    [InlineData(1, 0.9f, FIELD_STATE.GROWING2)]
    [InlineData(1, 0, FIELD_STATE.FRUIT_OK)]
    [InlineData(3, 0, FIELD_STATE.NEEDREMOVE)]
    public void A_plant_looks_as_old_as_it_is(int harvests, float left, FIELD_STATE stage)
    {
        // A row gives the harvests already taken, but the server tells those still left, hence the
        // subtraction. The remaining share of growsec is cut to whole seconds. A plant harvested
        // once shows GROWING2 even with 0.9 of its time left, where a new one at 0.7 still shows
        // SEED.
        show(plant(seed.harvesttimes - harvests, (int)(seed.growsec * left)));
        Assert.Equal(stage, bed(1).level);
        Assert.Equal(1, bed(1).spls.Count(static picture => picture.Object.Active));
        // The answer named bed 1 alone, and a bed missing from it stays locked.
        Assert.Equal(FIELD_STATE.LOCKED, bed(2).level);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_refused_or_lost_order_can_be_given_again(bool isRefused)
    {
        show(plant(1, 0));
        tap(bed(1).Object);
        // The first order is still unanswered here. This overload checks that the spinner is up
        // before it taps, and the Single below proves that the second tap sent nothing.
        tap(bed(1).Object, spinner: true);
        Assert.Equal(1, asked<HarvestField>().Single().field);

        sent.calls.Clear();
        if (isRefused)
        {
            refuse(HarvestField.ID, 400);
        }
        else
        {
            // Waiting 0.2 s beyond the limit makes the order count as lost. The error window is
            // then closed and the beds are told again before the next try.
            TestInterface.Wait(UI_TolvManager._instance.timeOfOut + 0.2f);
            UI_PrefabMgr.destroyWnd(WND.WND_ERRORVALIDTIMEOUT);
            show(plant(1, 0));
        }

        tap(bed(1).Object);
        Assert.Single(asked<HarvestField>());
    }

    /// <summary>The fruits hang there. But a seed goes to the bed behind them.</summary>
    [Fact]
    public void A_ripe_tree_is_harvested_where_it_looks_out_above_its_bed()
    {
        show(plant(3, 0));
        window.carriedSeed = new SceneObject("Seed");
        TestInterface.Wait(0.1f);
        Assert.False(bed(1).crown.Enabled);

        // The field keeps its reference, so the window has to take a released seed for none and
        // let the crown be touched again.
        window.carriedSeed.ReleaseNow();
        tap(bed(1).crown.Object);
        Assert.Equal(1, asked<HarvestField>().Single().field);
    }

    [Fact]
    public void What_ripens_while_an_order_waits_is_asked_for_afterwards()
    {
        show(plant(3, 1), new FarmPack { clno_ = 2 });
        window.OnEndDrag_Seeds(bed(2), new Goods(GoodsType.Seed, BloodTree, 1));
        Assert.Equal(new PlantSeed(Lobby.Me, BloodTree, 2), asked<PlantSeed>().Single());
        sent.calls.Clear();
        // Bed 1 had one second left, so it ripens during this wait while the planting order is
        // still open. The question about it has to be held back until the answer below arrives.
        TestInterface.Wait(1.5f);
        Assert.Empty(asked<GetFarms>());

        tell(new PlantSeed.Answer(new FarmPack { clno_ = 2, seedid_ = BloodTree, remaintimes_ = 3, remainsec_ = seed.growsec }, BloodTree, 0, 90));
        Assert.Single(asked<GetFarms>());
    }

    [Fact]
    public void The_last_fertilizer_is_used_once()
    {
        give((GoodsType.Prop, Fertilizer, 1));
        show(plant(3, seed.growsec));
        tap(bed(1).Object);
        tap(window.goCtxR);
        Assert.Equal(new SpeedUpField(Lobby.Me, 1, Fertilizer), asked<SpeedUpField>().Single());

        tell(new SpeedUpField.Answer(plant(3, seed.growsec - 600), 0, Fertilizer));
        // Called with nothing, this leaves the player without goods, so the label falls to 0 and
        // the next tap brings a message box instead of a request.
        give();
        TestInterface.Wait(1);
        Assert.Equal("0", window.ctxRlabel.Text);
        sent.calls.Clear();
        tap(window.goCtxR);
        Assert.Empty(asked<SpeedUpField>());
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>());
    }

    [Fact]
    public void What_has_ripened_before_the_fertilizer_came_is_harvested()
    {
        give((GoodsType.Prop, Fertilizer, 1));
        show(plant(3, 1));
        tap(bed(1).Object);
        TestInterface.Wait(1.5f);
        show(plant(3, 0));
        tap(window.goCtxR);
        Assert.Equal(1, asked<HarvestField>().Single().field);
    }

    [Theory]
    [InlineData(2, 20, true)]
    [InlineData(2, 19, false)]
    [InlineData(3, 999, false)]
    public void Locked_beds_are_bought_one_after_another(int number, int diamonds, bool isSent)
    {
        PlayerManager.player.diamonds = diamonds;
        // Bed 1 alone is open. Bed 2 can be bought with 20 diamonds but not with 19, and bed 3 not
        // even with 999, because bed 2 comes first. The box appears in all three cases, so the
        // check comes after its OK.
        show(new FarmPack { clno_ = 1 });
        tap(bed(number).Object);
        Assert.Single(Scenes.All<UI_MessageBoxBtnHandler>()).OnMessageBoxWndOkBtnClicked();
        TestInterface.Wait(0.5f);
        Assert.Equal(isSent, asked<UnlockField>().Length > 0);
    }

    /// <summary>
    /// Leading units that are zero are dropped, later ones are kept: 86461 s is one day and 61 s,
    /// told as 1d 0h 1min 1s.
    /// </summary>
    [Theory]
    [InlineData(59, "59s")]
    [InlineData(3600, "1h 0min 0s")]
    [InlineData(86400 + 61, "1d 0h 1min 1s")]
    public void Times_are_told_from_the_first_unit_that_counts(int seconds, string text) => Assert.Equal(text, UI_Controler_Planting.getTimeResult(seconds));

    [Fact]
    public void An_effect_that_is_played_again_lasts_longer_and_ends()
    {
        var smoke = Assert.Single(bed(1).ani.particleSmoke);
        Assert.False(smoke.enableEmit);
        bed(1).ani.PlaySmoke();
        bed(1).ani.PlaySmoke();
        // Both calls fall on the same moment, and the smoke has to end between 1.1 and 1.3 s after
        // them.
        TestInterface.Wait(1.1f);
        Assert.True(smoke.enableEmit);
        TestInterface.Wait(0.2f);
        Assert.False(smoke.enableEmit);
    }

    [Fact]
    public void While_the_guide_shows_how_to_drag_a_seed_the_player_can_do_it()
    {
        show(new FarmPack { clno_ = 1 });
        UI_PrefabMgr.showWnd(WND.GUIDE_PLANTING);
        TestInterface.Wait(1);
        var area = bed(1).Object.Get<TouchArea>();
        // The touch is looked up on the screen at the middle of the bed's area, so a guide that
        // caught touches there would be found instead and fail the test.
        Assert.Same(area, Touches.At(InterfaceRoot.ToPixel(area.Found().Object.ToWorld(new Vector3(area.Area.Middle, 0)))));
    }

    [Fact]
    public void Whoever_leaves_the_farm_leaves_its_guide_there()
    {
        UI_PrefabMgr.showWnd(WND.GUIDE_PLANTING);
        open(UISTATE.LOBBY);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.GUIDE_PLANTING));
    }

    private static UI_Controler_Planting window => UI_PrefabMgr.getWnd(WND.EQUIPMENT).GetInTree<UI_Controler_Planting>().Found();

    /// <summary>
    /// Beds count from 1 and fieldBtns from 0, so bed(1) is fieldBtns[0].
    /// </summary>
    private static UI_PlantingField bed(int number) => window.fieldBtns[number - 1];

    private static FarmPack plant(int harvests, int seconds) => new() { clno_ = 1, seedid_ = BloodTree, remaintimes_ = harvests, remainsec_ = seconds };

    private static void tap(SceneObject thing, bool spinner)
    {
        Assert.Equal(spinner, UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
        thing.Need<TouchArea>().Tap();
    }

    private void show(params FarmPack[] beds) => tell(new GetFarms.Answer(new(beds)));
}
