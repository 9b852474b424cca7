/*
 * Checks the gallery tab of the fighters' centre, from the list of races down to a single
 * fighter's facts. The constructor opens the centre, taps the tab and answers with one fighter who
 * is owned and two races that are free to all; the tests start from that state. They then open
 * races on the gallery directly, or change the lists of won and tried fighters, and read the marks
 * and labels that result. What is shown thus comes from three sources: that answer, the won list
 * and the trials.
 */
namespace Ostrel.Game.Tests;

/// <summary>The gallery of fighters: its order, what is new, and what somebody can become.</summary>
public sealed class GalleryTests : LobbyScreenTest
{
    /// <summary>
    /// The numbers by which the fighters' data and OpenRace know a race. Elf is one of the two free
    /// races in the constructor's answer.
    /// </summary>
    private const int Arctic = 1, Elf = 5, Undead = 13;

    public GalleryTests()
    {
        open(UISTATE.MONSTERCENTER);
        stopWaiting();
        tap(UI_PrefabMgr.getWnd(WND.MONSTERCENTER).ChildByPath("Tabs/Gallery"));
        // The first list names the fighters he owns, the second the free races by number.
        tell(new GetActivatedFighters.Answer(new(["1_kulou"]), new([5, 9])));
        TestInterface.Wait(0.2f);
    }

    private static MonserShowManager gallery => UI_PrefabMgr.getWnd(WND.MONSTERCENTER).GetInTree<MonserShowManager>().Found();

    [Fact]
    public void Free_races_stand_first()
    {
        var first = Enumerable.Range(1, 4).Select(static place => text($"Races/Rows/{place}/Name"));
        // The two free races lead although their numbers are 5 and 9, ahead of Arctic with number
        // 1.
        Assert.Equal(["Elves", "Orcs", "Arctic", "Mech"], first);
        Assert.True(part("Races/Rows/2/Free").Active);
        Assert.False(part("Races/Rows/3/Free").Active);
    }

    [Fact]
    public void Whoever_was_won_is_new_until_his_race_has_been_looked_at()
    {
        var won = UI_TolvManager._instance.RewardMonsterList;
        won.Add(new() { monster = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.First(static kind => kind.ethnicID == Undead) });
        gallery.OpenRace(Arctic);
        // Looking at another race must leave the news of this one alone.
        Assert.Single(won);
        gallery.TurnRace(-1);
        gallery.OpenRace(Undead);
        // The mark is shown on this visit although the list is emptied by it. That is why the
        // second visit finds no mark.
        Assert.True(part("Race/Tiers/1/New").Active);
        Assert.Empty(won);
        gallery.OpenRace(Undead);
        Assert.False(part("Race/Tiers/1/New").Active);
    }

    [Fact]
    public void The_back_key_leads_from_a_race_to_all_of_them_and_then_out()
    {
        gallery.OpenRace(Arctic);
        TestInterface.Wait(1);
        // The first press is used up inside the window and goes back to the races; only the second
        // one leaves for the lobby.
        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(1);
        Assert.Equal((true, UISTATE.MONSTERCENTER), (part("Races").Active, UI_PrefabMgr.getCurState()));
        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(1);
        Assert.Equal(UISTATE.LOBBY, UI_PrefabMgr.getCurState());
    }

    [Fact]
    public void Who_was_on_trial_is_locked_as_soon_as_it_ends()
    {
        var kind = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Last(static kind => kind.ethnicID == Arctic && kind.level == 1);
        UI_TolvManager._instance.allTryMonsterList = [new FreeTryMonsterHelper(kind.mID, 60, 1)];
        gallery.OpenRace(Arctic);
        Assert.False(part("Race/Tiers/1/Lock").Active);
        // The trial ends while the race stays open, and nothing opens it again: the lock has to
        // come back by itself within the wait.
        UI_TolvManager._instance.allTryMonsterList = [];
        TestInterface.Wait(0.1f);
        Assert.True(part("Race/Tiers/1/Lock").Active);
    }

    /// <summary>It looked as if he would go again.</summary>
    [Fact]
    public void Who_was_won_during_his_trial_has_no_time_left_to_read()
    {
        // The trial is set up here, but that he is won comes from the constructor's answer.
        // Ownership must win over the trial, so the time stays empty.
        var kind = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Last(static kind => kind.ethnicID == Undead && kind.level == 1);
        UI_TolvManager._instance.allTryMonsterList = [new FreeTryMonsterHelper(kind.mID, 60, 1)];
        gallery.OpenRace(Undead);
        TestInterface.Wait(0.1f);
        Assert.Equal("", text("Race/Tiers/1/Time"));
    }

    /// <summary>The boulder over a head was cut off.</summary>
    [Fact]
    public void Everybody_fits_his_picture_with_all_that_he_lifts()
    {
        Assert.All(ComputeContext.scriptDataManager.scriptData.playerMonsterBasics, static kind =>
        {
            gallery.figure.Show(kind.name);
            var camera = Scenes.All<Camera>().Single(static camera => camera.Object.Name == "Fighter's camera");
            // Takes only what is drawn within 100 units of the gallery's camera, to leave out
            // models that stand elsewhere in the scene.
            var figure = Scenes.All<SkinnedRenderer>().Where(part => Vector3.Distance(part.WorldBounds.Centre, camera.Object.Position) < 100);
            // Takes the middle of each part's box, raised to its top, and asks where the camera
            // sees it. A height between 0 and 1 lies inside the picture, so anything above 1 would
            // be cut off.
            Assert.All(figure, part => Assert.InRange(camera.WorldToViewport(part.PosedBounds.Centre with { Y = part.PosedBounds.Max.Y }).Y, 0, 1));
        });
    }

    [Fact]
    public void Nobody_is_locked_whom_everybody_may_build()
    {
        gallery.OpenRace(Elf);
        Assert.False(part("Race/Tiers/1/Lock").Active);
        // Six are counted as unlocked though the answer names a single fighter, because the whole
        // race is free.
        Assert.Equal(string.Format(Texts.Get("gallery.unlocked"), 6), text("Race/Unlocked"));
        gallery.OpenRace(Arctic);
        Assert.True(part("Race/Tiers/1/Lock").Active);
    }

    [Fact]
    public void Who_looks_at_a_race_before_the_answer_comes_sees_then_whom_he_has()
    {
        // Going to the other tab and back asks for the fighters again, and this time the race is
        // opened before the answer.
        tap(UI_PrefabMgr.getWnd(WND.MONSTERCENTER).ChildByPath("Tabs/Draw"));
        stopWaiting();
        tap(UI_PrefabMgr.getWnd(WND.MONSTERCENTER).ChildByPath("Tabs/Gallery"));
        gallery.OpenRace(Arctic);
        Assert.True(part("Race/Tiers/1/Lock").Active);
        var first = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Last(static kind => kind.ethnicID == Arctic && kind.level == 1);
        tell(new GetActivatedFighters.Answer(new([first.name]), new([5, 9])));
        // The answer arrives while the race is open, and the lock must go without opening it anew.
        Assert.False(part("Race/Tiers/1/Lock").Active);
        gallery.TurnRace(1);
        // Turning follows the order of the list, where Mech comes after Arctic.
        Assert.Equal("Mech", text("Race/Title/Name"));
    }

    [Fact]
    public void A_fighter_stands_above_what_he_becomes()
    {
        gallery.OpenRace(Undead);
        // Keeps only the visible children that show a fighter, since the tree may hold other
        // things. Their order is that of the tree, so the one who becomes something stands before
        // what he becomes.
        var tree = part("Race/Tree").Children.Where(static node => node.Active && node.Get<ItemMonsterController>() != null).Select(static node => node.Name);
        Assert.Equal(["First", "SecondLeft", "SecondRight", "ThirdLeft", "ThirdRight"], tree);
        TestInterface.Tap(part("Race/Tree/ThirdRight"));
        Assert.Equal("Skeleton King", text("Race/Detail/Facts/Story"));
    }

    private static SceneObject part(string path) => gallery.Object.ChildByPath(path).Found();

    private static string text(string path) => part(path).Need<Label>().Text;
}
