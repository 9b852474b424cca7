/*
 * Checks what App decides around a battle and at the start: the version of the rules, the view for
 * a seat, the files of an older version, and events that come before the battle's screen listens.
 * Most tests change App.Instance or other state shared by the whole run, so Dispose puts the
 * version, the players and the scene back. The two tests on battle events use an App of their own,
 * but still meet in UIDelegate and LogicEventListener.
 */
namespace Ostrel.Game.Tests;

public sealed class AppTests : IDisposable
{
    public void Dispose()
    {
        App.Instance.leaveLoadingBattle("test");
        App.Instance.logicVerFromServer = 0;
        App.Instance.players = [];
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
    }

    [Theory]
    [InlineData(0, 11)]
    [InlineData(5, 5)]
    [InlineData(10, 9)]
    [InlineData(12, 11)]
    public void The_server_chooses_among_the_known_rules(int announced, int used)
    {
        // In these cases an unknown number falls to the next known one below it, 10 to 9 and 12 to
        // 11, while 0 gives 11.
        App.Instance.logicVerFromServer = announced;
        Assert.Equal(used, App.Instance.logicVersion);
    }

    [Fact]
    public void Every_seat_finds_its_view()
    {
        App.Instance.players = [.. Enumerable.Range(0, 8).Select(_ => new PlayerController())];
        SceneSwitcher.change(SceneSwitcher.k4V4, null, null);
        // Seats count from 1 and the array from 0, so seat 1 is players[0] and seat 8 is
        // players[7]. Seat 0 belongs to nobody.
        Assert.Equal([.. App.Instance.players], Enumerable.Range(1, 8).Select(App.Instance.getPlayer));
        Assert.Null(App.Instance.getPlayer(0));

        App.Instance.players = App.Instance.players[..2];
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
        Assert.Same(App.Instance.players[0], App.Instance.getPlayer(1));
        // With two players the seat is no index: seat 7 is the second player's and leads to
        // players[1].
        Assert.Same(App.Instance.players[1], App.Instance.getPlayer(7));
    }

    [Fact]
    public void Whoever_never_reached_his_table_looks_for_it_no_longer()
    {
        NetPerference.Instance.computeNodeID_ = "C00001";
        App.Instance.leaveLoadingBattle("test");
        Assert.Null(NetPerference.Instance.computeNodeID_);
    }

    /// <summary>The rest of the start stands behind it.</summary>
    [Fact]
    public void A_folder_that_takes_no_files_keeps_nobody_from_playing()
    {
        var mark = Path.Combine(Device.DataFolder, ".version");
        File.Delete(mark);
        // A folder with the name of the mark makes writing the mark fail. cacheCheck has to report
        // that and return, as an exception would end the test here.
        Directory.CreateDirectory(mark);
        Faults.Expect(mark);
        App.cacheCheck();
        Directory.Delete(mark);
    }

    [Fact]
    public void The_package_of_a_version_that_runs_is_not_kept()
    {
        // The first call leaves the mark of the running version, so the second finds nothing
        // changed and keeps the package. With "older" in the mark, the third deletes it.
        App.cacheCheck();
        var package = PathManager.getPersistentPathName("upgrader/upgrader.zip");
        Directory.CreateDirectory(Path.GetDirectoryName(package).Found());
        File.WriteAllText(package, "new");
        App.cacheCheck();
        Assert.True(File.Exists(package));

        File.WriteAllText(Path.Combine(Device.DataFolder, ".version"), "older");
        App.cacheCheck();
        Assert.False(File.Exists(package));
    }

    [Fact]
    public void A_picture_that_finds_no_place_is_not_called_saved()
    {
        const string Pictures = "XDG_PICTURES_DIR";
        var file = Path.GetTempFileName();
        var before = Environment.GetEnvironmentVariable(Pictures);
        // The path leads through a file, so no folder can be made there, whatever rights the user
        // has.
        Environment.SetEnvironmentVariable(Pictures, Path.Combine(file, "none"));
        Faults.Expect("The picture can't be saved");
        Assert.False(AndroidShare.insertBarcodeToAlbum([1], 1));
        // The variable holds for the whole process, so its former value goes back.
        Environment.SetEnvironmentVariable(Pictures, before);
        File.Delete(file);
    }

    [Fact]
    public void What_a_battle_tells_while_the_game_still_loads_reaches_its_screen()
    {
        new App().onBeginBattleEvent(new LevelInfo { level = 1 }, 3);
        LinkedList<string>? dealt = null;
        // Nobody observes yet, so the names have to be held until addObserver, which hands them
        // over.
        UIDelegate.Instance.showProphesyResult(new(["1_xueren"]), 0);
        LogicEventListener.addObserver((names, _) => dealt = names, null, null, null, null);
        LogicEventListener.finiListener();
        Assert.Equal(["1_xueren"], dealt);
    }

    [Fact]
    public void What_a_battle_tells_that_is_left_while_it_loads_reaches_no_later_one()
    {
        var app = new App();
        app.onBeginBattleEvent(new LevelInfo { level = 1 }, 3);
        // This report is held in the same way, but gameOverLogic must drop it. Otherwise the
        // observer of the second battle would be told at once that it is over.
        UIDelegate.Instance.battleReport_.Found().Invoke([], 0, 0, null);
        app.gameOverLogic("left", App.QuitMode.BattleEnd);

        app.onBeginBattleEvent(new LevelInfo { level = 1 }, 3);
        var isOver = false;
        LogicEventListener.addObserver(null, (_, _, _, _) => isOver = true, null, null, null);
        app.gameOverLogic("left", App.QuitMode.BattleEnd);
        Assert.False(isOver);
    }
}
