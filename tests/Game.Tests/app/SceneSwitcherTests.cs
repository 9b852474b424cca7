/*
 * Checks that a map loads beside the running scenes, gives the players their places, and that the
 * wait for it ends when the map can't be read or is given up. Tests hand SceneSwitcher.change a
 * map, a living component and a callback for the progress, and then step frames in a bounded loop,
 * since reading a map takes real time. App, Device and the scenes are shared by the whole process,
 * hence the cleaning up at the end of the tests.
 */
namespace Ostrel.Game.Tests;

public class SceneSwitcherTests
{
    /// <summary>
    /// Has no behaviour of its own; change just needs a component on a living object.
    /// </summary>
    private sealed class Waiter : Component;

    [Theory]
    [InlineData(SceneSwitcher.k1V1, new byte[] { 1, 7 })]
    [InlineData(SceneSwitcher.k4V4, new byte[] { 1, 2, 3, 4, 5, 6, 7, 8 })]
    public void A_map_loads_beside_the_rest_and_has_a_place_for_everybody(int map, byte[] seats)
    {
        using var battle = new TestBattle(TestBattle.BuildStep);
        battle.data.levelInfoDic[1] = new LevelInfo { level = 1, bulidSec = 30 };
        // Seat 5 is emptied because the smaller map expects the players of seats 1 and 7 and
        // nobody else.
        battle.table.players[5] = null;
        var waiter = new SceneObject("waiter").Add<Waiter>();
        List<float> progress = [];

        SceneSwitcher.change(map, waiter, progress.Add);
        // The pause gives the reading real time and the step lets its result arrive. A progress of
        // 1 ends the loop early, and after 1000 turns the assert below fails instead of the test
        // hanging.
        for (var frame = 0; frame < 1000 && !progress.Contains(1); frame++)
        {
            Thread.Sleep(1);
            Frame.Step(0.01f);
        }

        Frame.Step(0.01f);
        // One frame more has passed, so an end that was reported twice would show here.
        Assert.Single(progress, part => part == 1);

        foreach (var seat in seats)
        {
            battle.seat(seat);
        }

        // The person is the player of seat 1, which is why the first view has to be the current
        // player below.
        PlayerManager.player = battle.table.players[1].Found();
        App.Instance.seatPlayers(battle.table);
        Assert.Equal(seats, App.Instance.players.Select(view => view.Data.Found().position));
        Assert.All(App.Instance.players, view =>
        {
            // Odd seats have direction 0 and even ones 180: seats 1 and 7 both give 0, seat 8
            // gives 180.
            Assert.Equal(view.Data.Found().position % 2 == 1 ? 0 : 180, view.Logic.Found().normalFighterDir);
            Assert.NotNull(view.Logic.fellerSpawnerLogic.spawn(view.ID, new Sprite(1, view.Data)));
        });
        Assert.Same(App.Instance.players[0], View.PlayerManager.Instance.CurrentPlayer);

        App.Instance.gameOverUI("test");
        Assert.Null(Participant.getInstance);
        Assert.Equal(0, View.PlayerManager.Instance.CurrentPlayerID);
        waiter.Object.ReleaseNow();
    }

    /// <summary>Otherwise nothing would lead out of the picture in front, and no other battle could begin.</summary>
    [Fact]
    public void A_map_that_can_not_be_read_ends_the_wait_for_its_battle()
    {
        Faults.Expect("ostrel_1v1.scene doesn't exist");
        var (assets, waiter) = (Device.AssetFolder, new SceneObject("waiter").Add<Waiter>());
        App.Instance.onBeginBattleEvent(new LevelInfo { level = 1 }, 3);

        // Only the maps are missing: another test's battle may still be loading its kings.
        var mapless = Directory.CreateDirectory(Path.Combine(Device.DataFolder, "mapless")).FullName;
        foreach (var part in Directory.GetFileSystemEntries(assets).Where(static part => Path.GetFileName(part) != "maps"))
        {
            // Links make a folder that has everything but the maps without copying it. Deleting
            // that folder later removes the links and not what they lead to.
            File.CreateSymbolicLink(Path.Combine(mapless, Path.GetFileName(part)), part);
        }

        Device.AssetFolder = mapless;
        SceneSwitcher.change(SceneSwitcher.k1V1, waiter, static _ => { });
        // The outcome is kept and asserted last, so that the asset folder is restored even if the
        // ten seconds run out.
        var hasEnded = SpinWait.SpinUntil(
            static () =>
            {
                Frame.Step(0.01f);
                return !App.isBattleLoading;
            },
            10_000);
        Device.AssetFolder = assets;
        Directory.Delete(mapless, recursive: true);
        waiter.Object.ReleaseNow();
        App.Instance.leaveLoadingBattle("test");
        Assert.True(hasEnded);
    }

    [Fact]
    public void Whoever_leaves_while_the_map_loads_never_gets_it()
    {
        var waiter = new SceneObject("waiter").Add<Waiter>();
        List<float> progress = [];
        SceneSwitcher.change(SceneSwitcher.k1V1, waiter, progress.Add);
        // Given up before a single frame has passed, while the map is still on its way.
        SceneSwitcher.cleanup();

        // As long as the same map takes for somebody who waits for it.
        var others = Scenes.LoadLater("ostrel_1v1");
        for (var frame = 0; frame < 1000 && !others.Done; frame++)
        {
            Thread.Sleep(1);
            Frame.Step(0.01f);
        }

        // The map used as a measure goes first, so that anything the search below finds can only
        // come from the one given up.
        Scenes.Unload(others.Result.Found());
        Frame.Step(0.01f);
        Frame.Step(0.01f);
        Assert.DoesNotContain(1, progress);
        // Hidden objects are searched too, since a map could be loaded without being shown.
        Assert.Empty(Scenes.All<Participant>(hiddenToo: true));
        waiter.Object.ReleaseNow();
    }
}
