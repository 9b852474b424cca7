/*
 * Checks how records are stored on the device: how many are kept, which go first, and what happens
 * when a file is damaged or locked. The constructor points App.persistentPath at a new temporary
 * folder and Dispose puts the old path back; xUnit makes an instance for each test, so none sees
 * another's files. ReplayFile handles single records in the folder replay, while OwnRecords also
 * keeps a list in battles.json.
 */
namespace Ostrel.Game.Tests;

public sealed class ReplayFileTests : IDisposable
{
    /// <summary>
    /// Read by the initializer, before the constructor replaces the path.
    /// </summary>
    private readonly string before = App.persistentPath;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("data.td");

    public ReplayFileTests() => App.persistentPath = folder.FullName;

    public void Dispose()
    {
        App.persistentPath = before;
        folder.Delete(true);
    }

    [Theory]
    [InlineData(50, "Rec-{0}.td", 51, true)]
    [InlineData(51, "Rec-{0}.td", 51, true)] // one of them made room
    [InlineData(51, "notes{0}.txt", 51, false)] // nothing that isn't a record is deleted
    public void The_records_on_the_device_stay_few(int files, string name, int left, bool kept)
    {
        var replays = folder.CreateSubdirectory("replay");
        for (var i = 1; i <= files; i++)
        {
            File.WriteAllText(Path.Combine(replays.FullName, string.Format(name, i)), "");
        }

        byte[] record = [.. Enumerable.Range(0, 2000).Select(i => (byte)i)];
        // With 50 records the new one is the 51st. With 51 an old one is deleted first, so 51
        // remain. With 51 other files nothing may go, and the new record isn't written.
        ReplayFile.writeReplay(-5, record);

        Assert.Equal(left, replays.GetFiles().Length);
        Assert.Equal(kept ? record : null, ReplayFile.readReplay(-5));
        Assert.Equal(kept, File.Exists(Path.Combine(replays.FullName, "Rec--5.td")));
    }

    /// <summary>Those can be had again.</summary>
    [Fact]
    public void Downloaded_records_make_room_before_own_ones()
    {
        // Own records have negative numbers. This one is the oldest, yet when number 51 needs
        // room, number 1 goes.
        ReplayFile.writeReplay(-1, [1]);
        for (var number = 1; number <= 51; number++)
        {
            ReplayFile.writeReplay(number, [1]);
        }

        Assert.Equal((true, false), (ReplayFile.exists(-1), ReplayFile.exists(1)));
    }

    [Fact]
    public void The_player_finds_his_last_battles_again()
    {
        Faults.Expect("the list of battles can't be read");
        for (var round = 1; round <= 22; round++)
        {
            OwnRecords.keep(new RecordPack { lastround_ = round, playermst_ = new LinkedList<short>([7]) }, [1, 2, 3]);
        }

        var replays = Path.Combine(folder.FullName, "replay");
        Assert.Equal(20, Directory.GetFiles(replays).Length);
        // Of 22 battles 3 to 22 are left. Index 1 is battle 21; without its file it vanishes from
        // the list, which then reads 22, 20, 19 down to 3.
        File.Delete(Path.Combine(replays, ReplayFile.getFileName(OwnRecords.list()[1].id_)));

        Assert.Equal([22, 20, .. Enumerable.Range(3, 17).Reverse()], OwnRecords.list().Select(battle => battle.lastround_));
        Assert.Equal([1, 2, 3], ReplayFile.readReplay(OwnRecords.list()[0].id_));

        File.WriteAllText(Path.Combine(folder.FullName, "battles.json"), "[{");
        Assert.Empty(OwnRecords.list());
    }

    [Fact]
    public void Battles_are_not_forgotten_because_another_program_holds_their_list()
    {
        Faults.Expect("the list of battles can't be read");
        OwnRecords.keep(new RecordPack { lastround_ = 1 }, [1]);
        using (File.Open(Path.Combine(folder.FullName, "battles.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // The list can't be read now. Writing one with battle 2 alone would lose battle 1, so
            // the list must stay as it was.
            OwnRecords.keep(new RecordPack { lastround_ = 2 }, [2]);
        }

        Assert.Equal([1], OwnRecords.list().Select(static battle => battle.lastround_));
    }

    [Fact]
    public void A_damaged_record_counts_as_missing()
    {
        ReplayFile.writeReplay(7, new byte[2000]);
        var path = Path.Combine(folder.FullName, "replay", ReplayFile.getFileName(7));
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..12]);

        Assert.Null(ReplayFile.readReplay(7));
    }
}
