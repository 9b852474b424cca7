/*
 * Exercises backups, logs, operator files and log uploads against real files. Tests of the store
 * and its backups work in a temporary data folder, which the helpers at the end fill and count by
 * opening a Store and closing it again, so that files can be swapped between the steps. Tests that
 * need players on a link mostly start a TestServer, which has a folder of its own, and put the
 * operator's JSON files there before a start or restart.
 */
using System.Text;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>What whoever runs a server relies on: backups, and a log that says what matters.</summary>
public sealed class OperatorTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so no test sees the files of another, and
    /// Dispose removes them even after a failure.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Lost_data_come_back_from_the_backup_with_one_command()
    {
        addPlayers(3);
        using (var store = new Store(folder))
        {
            store.BackUp();
        }

        // The fourth player comes after the backup. Counting 3 at the end therefore proves that
        // the data came from the backup.
        addPlayers(1);
        File.Delete(file("ostrel.db"));
        // SQLite keeps its write-ahead log under this name. One that belongs to the lost file must
        // not spoil the database that is restored beside it.
        File.WriteAllText(file("ostrel.db-wal"), "of the lost file");
        Assert.Contains("--restore backup.db", Assert.Throws<InvalidDataException>(() => new Store(folder)).Message);

        new Backups(folder).Restore(Backups.Latest);
        Assert.Equal(3, countPlayers());
        // A finished restore leaves no partial copy behind.
        Assert.False(File.Exists(file("ostrel.db.part")));
    }

    /// <summary>He has no command line to be sent to.</summary>
    [Fact]
    public void Who_plays_alone_goes_on_from_the_backup_when_his_data_are_damaged()
    {
        addPlayers(3);
        using (var store = new Store(folder))
        {
            store.BackUp();
        }

        // Ten thousand letters are no SQLite database, so the file is there but can't be opened.
        File.WriteAllText(file("ostrel.db"), new string('x', 10_000));
        Assert.Throws<InvalidDataException>(() => new Store(folder));
        // A Store only throws, while StartForOne restores the backup by itself. The host is
        // disposed at once to let go of the folder before the players are counted.
        ServerHost.StartForOne(folder).Dispose();
        Assert.Equal(3, countPlayers());
        // The damaged file is put aside under another name and not deleted, so something may still
        // be saved from it.
        Assert.True(File.Exists(file("ostrel.db.replaced")));
    }

    /// <summary>Each would pay from purses that the other has emptied.</summary>
    [Fact]
    public void Two_servers_never_work_with_the_same_data()
    {
        using (ServerHost.StartForOne(folder))
        {
            Assert.Throws<FolderInUseException>(() => ServerHost.StartForOne(folder));
        }

        // The hold on the folder must end with the host that had it, or nobody could start a
        // second time.
        ServerHost.StartForOne(folder).Dispose();
    }

    [Fact]
    public void A_backup_is_never_replaced_by_one_that_knows_fewer_players()
    {
        addPlayers(3);
        using (var store = new Store(folder))
        {
            store.BackUp();
        }

        File.Delete(file("ostrel.db"));
        // The backup of three players is put aside while a new database with one player begins,
        // and is then put back beside it.
        File.Move(file("backup.db"), file("elsewhere.db"));
        addPlayers(1);
        File.Move(file("elsewhere.db"), file("backup.db"));
        using (var store = new Store(folder))
        {
            // The store has 1 player and the backup 3, so BackUp must throw and leave the backup
            // as it was. The restore below finds all 3.
            Assert.Throws<InvalidDataException>(store.BackUp);
        }

        new Backups(folder).Restore(Backups.Latest);
        Assert.Equal(3, countPlayers());
    }

    /// <summary>Twice in a day, and the server has made a backup of the wrong data in between.</summary>
    [Fact]
    public void Whoever_restores_the_wrong_copy_still_has_the_right_one()
    {
        addPlayers(1);
        using (var store = new Store(folder))
        {
            store.BackUp();
        }

        // The copy with 1 player gets another name, so the next backup is a file of its own. It
        // holds 1 + 3 = 4 players.
        File.Move(file("backup.db"), file("old.db"));
        addPlayers(3);
        using (var store = new Store(folder))
        {
            store.BackUp();
        }

        for (var i = 0; i < 2; i++)
        {
            new Backups(folder).Restore("old.db");
            // After a restore BackUp accepts fewer players than the last backup had, here 1
            // against 4. The store is closed at the end of each round, because nothing can be
            // restored while one is open.
            using var store = new Store(folder);
            store.BackUp();
        }

        // The copy with 4 players must have been kept under today's date, and the second round
        // must not have overwritten it with one that has 1.
        new Backups(folder).Restore($"backup-{DateTime.UtcNow:yyyy-MM-dd}.db");
        Assert.Equal(4, countPlayers());
    }

    [Fact]
    public void The_last_backup_of_each_day_stays_for_a_week()
    {
        addPlayers(1);
        using var store = new Store(folder);
        // Ten backups pass for those of ten days, from nine days ago until today. Only the write
        // time of the file tells BackUp which day the last one belongs to, so it is set back after
        // each call.
        for (var day = 9; day >= 0; day--)
        {
            store.BackUp();
            File.SetLastWriteTimeUtc(file("backup.db"), DateTime.UtcNow.Date.AddDays(-day));
        }

        // This one follows a backup of the same day. Of the dated copies 7 may remain, and
        // yesterday's must be among them.
        store.BackUp();
        Assert.Equal(7, Directory.GetFiles(folder, "backup-*.db").Length);
        Assert.True(File.Exists(file($"backup-{DateTime.UtcNow.Date.AddDays(-1):yyyy-MM-dd}.db")));
    }

    [Fact]
    public void Nothing_is_restored_under_a_running_server_or_from_what_is_no_backup()
    {
        addPlayers(1);
        using var store = new Store(folder);
        store.BackUp();
        // The store above is still open, which alone makes the restore fail. The check after it
        // makes sure that the refused attempt left no partial copy.
        Assert.Throws<IOException>(() => new Backups(folder).Restore(Backups.Latest));
        Assert.False(File.Exists(file("ostrel.db.part")));
        File.WriteAllText(file("text.db"), "a text");
        // The store is open here, too, yet the exception is another one. What is to be restored is
        // thus examined before the running server gets in the way.
        Assert.Throws<InvalidDataException>(() => new Backups(folder).Restore("text.db"));
        Assert.Equal(1, store.Number("SELECT count(*) FROM player"));
    }

    [Fact]
    public void Whoever_makes_the_server_complain_fills_no_disk()
    {
        var text = new StringWriter();
        var log = new LogWriter(text);
        // The lines differ only in their numbers. Each is over 100,000 characters long and has a
        // line break in it, followed by what looks like a line of the log.
        for (var i = 0; i < 10_000; i++)
        {
            log.WriteLine($"Player {i} sent command {i % 7} as player 5.{new string('x', 100_000)}\n2030-01-01 00:00:00Z All is well.");
        }

        log.WriteLine("Something else.");
        // Lines that were held back are only counted, and this writes the counts. It has to come
        // before the text is read.
        log.TellCounts();
        var lines = text.ToString().Split('\n');
        // One line alone would break this limit if it weren't cut.
        Assert.InRange(text.ToString().Length, 100, 50_000);
        Assert.Contains(lines, line => line.EndsWith("Z Something else.", StringComparison.Ordinal));
        // Numbers don't make a line a new one: 5 of the 10,000 are written, and the other 9,995
        // are counted.
        Assert.Contains(lines, line => line.Contains("9995 more like", StringComparison.Ordinal));
        // The line break inside the message must not let a player begin a line with a time of his
        // choice.
        Assert.DoesNotContain(lines, line => line.StartsWith("2030", StringComparison.Ordinal));
    }

    [Fact]
    public void A_full_disk_costs_the_log_its_lines_and_nobody_else_anything()
    {
        var today = file($"{DateTime.UtcNow:yyyy-MM-dd}.log");
        // On Linux every write to this device fails as if the disk were full. DayLog finds the
        // link where it would put today's file.
        File.CreateSymbolicLink(today, "/dev/full");
        var console = new StringWriter();
        using var log = new DayLog(folder, console);
        log.WriteLine("one");
        log.WriteLine("two");
        // This deletes the link and not the device. The third line finds room again, so the log
        // must go on trying after a failure.
        File.Delete(today);
        log.WriteLine("three");
        // The console gets all three lines, whatever becomes of the file. The empty text at the
        // end is what follows the last line break.
        Assert.Equal(["one", "two", "three", ""], console.ToString().Split(Environment.NewLine));
        Assert.Equal(["three"], File.ReadAllLines(today));
    }

    /// <summary>Whoever gets hold of the data or a backup must not speak for the players in it.</summary>
    [Fact]
    public void Stored_data_hold_no_session_that_anybody_could_use()
    {
        using var server = new TestServer();
        var ann = server.Connect("ann");
        Assert.Equal(0, ann.Ask(new ChangeNameOrImage(ann.PlayerID, "Ann", "")).getErrorCode());
        // Latin1 turns each byte into one character, so binary files can be searched as text. The
        // pattern also takes in SQLite's files beside the database, where the latest changes may
        // still be.
        var stored = string.Concat(Directory.GetFiles(server.Folder, "ostrel.db*").Select(path => File.ReadAllText(path, Encoding.Latin1)));
        // The name must be found, or the search for the ID would prove nothing.
        Assert.Contains("Ann", stored);
        Assert.DoesNotContain(ann.ID, stored);

        server.Restart();
        // The same ID is still recognised after a restart, so what is stored must be enough to
        // check an ID without containing it.
        using var again = new Peer(server.Host.Gateway.Port, ann.ID);
        Assert.Equal(0, again.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
    }

    [Fact]
    public void A_time_that_names_its_zone_is_the_same_everywhere()
    {
        // Two o'clock at +02:00 is midnight in UTC. If it were converted to the local time of
        // Shanghai, 8 hours ahead, it would be read as 08:00.
        const string Zone = "TZ", Time = "\"2030-01-01T02:00+02:00\"";
        var before = Environment.GetEnvironmentVariable(Zone);
        moveTo("Asia/Shanghai");
        File.WriteAllText(file("codes.json"), $$"""{ "a": {{Time}} }""");
        File.WriteAllText(file("one.json"), Time);
        DateTime[] read = [new OperatorList<DateTime>(folder, "codes.json", static _ => { }).Read()["a"], new OperatorFile<DateTime>(folder, "one.json", default).Read(), RuleFile.Parse<DateTime>(Encoding.UTF8.GetBytes(Time))];
        // The zone belongs to the whole process, so it is put back before anything is asserted.
        moveTo(before);
        Assert.All(read, static time => Assert.Equal(new DateTime(2030, 1, 1), time));

        static void moveTo(string? zone)
        {
            // .NET remembers the local zone, so a new value counts only once the cache is cleared.
            // A null value removes the variable.
            Environment.SetEnvironmentVariable(Zone, zone);
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Fact]
    public void A_broken_package_keeps_no_other_from_the_players()
    {
        var whole = new Packages(folder).All();
        Assert.NotEmpty(whole);
        Directory.CreateDirectory(file("packages"));
        // The broken file bears the ID of a whole package, so it could push that one out if it
        // were listed before it is read.
        File.WriteAllText(file($"packages/{whole[0].ID}-broken.act"), "no package");
        // The link leads nowhere: it shows up in the folder but can't be opened.
        File.CreateSymbolicLink(file("packages/5-gone.act"), file("nothing"));
        Assert.Equal(whole.Select(static package => package.File), new Packages(folder).All().Select(static package => package.File));
    }

    [Fact]
    public void A_word_of_the_operator_reaches_everybody_once()
    {
        // Only "tonight" may arrive. "old" has run out, and "odd" asks for a kind of message that
        // doesn't exist.
        using var server = new TestServer(static data => File.WriteAllText(Path.Combine(data, "messages.json"), """
            { "old": { "text": "Old", "until": "2020-01-01" }, "tonight": { "text": "Good night!", "as": "notice", "until": "2090-01-01" }, "odd": { "text": "Odd", "as": "song", "until": "2090-01-01" } }
            """));
        var ann = server.Connect("ann");
        var told = ChannelChat.read(ann.Hear(static values => ChannelChat.read(values).messages?.First != null));
        Assert.Equal((6, "Good night!"), (told.messages.First.Found().Value.messagetype_, told.messages.First.Value.message_.First.Found().Value));

        server.Restart();
        var again = server.Connect("ann");
        // The question and its answer give a repeated message the chance to arrive before Heard is
        // searched.
        again.Ask(new GetBackpack(again.PlayerID));
        Assert.DoesNotContain(again.Heard, static packet => packet.getCommandID() == ChannelChat.ID);
    }

    /// <summary>He would never hear of it.</summary>
    [Fact]
    public void Nothing_is_told_to_one_whose_link_is_broken_until_he_is_back()
    {
        using var store = new Store(folder);
        using var server = new GameServer(store);
        // The parts are put together by hand, so that the services run only when give posts them.
        using var services = new Services(server, store, folder, "C00001", double.PositiveInfinity, null);
        var port = server.Open("G00001").Port;
        string client;
        using (var ann = new Peer(port))
        {
            client = ann.ID;
            ann.LogIn("ann");
            ann.Ask(new GetBackpack(ann.PlayerID));
        }

        // The server needs a moment to notice that the link is gone. The message is written only
        // then, so the first turn finds nobody to tell.
        Thread.Sleep(500);
        File.WriteAllText(file("messages.json"), """{ "tonight": { "text": "Good night!", "as": "notice", "until": "2090-01-01" } }""");
        give();

        // The same ID makes this the same client, now on a new link. If the first turn had counted
        // the message as told, Hear would wait in vain.
        using var again = new Peer(port, client);
        again.Ask(new GetGateways(0));
        give();
        again.Hear(static values => ChannelChat.read(values).messages?.First != null);

        void give()
        {
            // Post only hands the work to the server, so the pause after it lets both steps
            // finish.
            server.Post(services.KeepUp);
            server.Post(services.GiveToNext);
            Thread.Sleep(200);
        }
    }

    /// <summary>Who comes back before it ends would else know nothing of it.</summary>
    [Fact]
    public void What_runs_over_the_lobby_is_told_with_each_login()
    {
        // Of the three only "tonight" belongs in the answer to a login: "old" is over, and "once"
        // is a notice.
        using var server = new TestServer(static data => File.WriteAllText(Path.Combine(data, "messages.json"), """
            { "old": { "text": "Old", "until": "2020-01-01" }, "tonight": { "text": "The server rests at ten.", "until": "2090-01-01" }, "once": { "text": "Hello!", "as": "notice", "until": "2090-01-01" } }
            """));
        // Connect has logged her in once already. The message must be in the answer to the second
        // login as well.
        var again = server.Connect("ann").LogIn("ann");
        Assert.Equal("The server rests at ten.", Assert.Single(again.player.maintaincemessage_).message_.First.Found().Value);
    }

    [Fact]
    public async System.Threading.Tasks.Task Only_log_files_that_were_asked_for_are_taken()
    {
        using var server = new TestServer();
        var ann = server.Connect("ann");
        // The file names players as the store knows them, so she takes her name before the server
        // restarts and reads it.
        ann.Ask(new ChangeNameOrImage(ann.PlayerID, "Ann", ""));
        File.WriteAllText(Path.Combine(server.Folder, "logs.json"), """{ "crash": { "to": ["Ann"], "from": "2030-01-01T18:00", "until": "2030-01-01T20:00" } }""");
        server.Restart();
        ann = server.Connect("ann");
        var asked = ReportLog.Broadcast.read(ann.Hear(static values => values.getInt(NetBeanKVMap.KEY1) == ReportLog.ID));
        // From 18:00 to 20:00 is 2 hours, sent as 7,200,000 milliseconds.
        Assert.Equal(2 * 3600 * 1000, asked.to - asked.from);

        var logs = Path.Combine(App.persistentPath, "logger");
        Directory.CreateDirectory(logs);
        File.WriteAllText(Path.Combine(logs, "a.gz"), "what happened");
        await UploadFileHelper.HttpUploadFile(asked.address, "a.gz", asked.prefix, "1");
        Assert.Equal("what happened", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(server.Folder, "logs", "crash")))));

        // Sums of such lengths would begin anew below zero, and leave room for anything.
        foreach (var length in new[] { long.MaxValue, long.MaxValue, 100 << 20 })
        {
            // A plain link can announce a length and send nothing after it. The refusal must come
            // from the header alone, and the timeout ends a test that gets no answer.
            using var link = new System.Net.Sockets.TcpClient("127.0.0.1", new Uri(asked.address).Port) { ReceiveTimeout = 5000 };
            link.GetStream().Write(System.Text.Encoding.ASCII.GetBytes($"POST /logs?preFix={asked.prefix}&fileName=b HTTP/1.1\r\nContent-Length: {length}\r\n\r\n"));
            Assert.Contains("403", new StreamReader(link.GetStream()).ReadLine());
        }

        Faults.Expect("UploadFileHelper Error:");
        await UploadFileHelper.HttpUploadFile(asked.address, "a.gz", "guessed", "1");
        // The prefix was not given out by the server, so the only copy in its folder is that of
        // the first upload.
        Assert.Single(Directory.GetFiles(server.Folder, "*a.gz", SearchOption.AllDirectories));
        File.Delete(Path.Combine(logs, "a.gz"));
    }

    /// <summary>Whoever asked would wait for it in vain.</summary>
    [Fact]
    public async System.Threading.Tasks.Task A_log_file_that_finds_no_room_is_told_to_whoever_asked()
    {
        using var server = new TestServer(static data =>
        {
            // A file takes the name that the folder for logs needs, so no upload can be stored.
            File.WriteAllText(Path.Combine(data, "logs"), "no folder");
            File.WriteAllText(Path.Combine(data, "logs.json"), """{ "crash": { "to": ["Ann"], "from": "2030-01-01T18:00", "until": "2030-01-01T20:00" } }""");
        });
        var ann = server.Connect("ann");
        ann.Ask(new ChangeNameOrImage(ann.PlayerID, "Ann", ""));
        server.Restart();
        var asked = ReportLog.Broadcast.read(server.Connect("ann").Hear(static values => values.getInt(NetBeanKVMap.KEY1) == ReportLog.ID));

        var logs = Path.Combine(App.persistentPath, "logger");
        Directory.CreateDirectory(logs);
        File.WriteAllText(Path.Combine(logs, "c.gz"), "what happened");
        var said = new StringWriter();
        var console = Console.Error;
        // The server writes from threads of its own, so the writer has to be synchronized.
        Console.SetError(TextWriter.Synchronized(said));
        Faults.Expect("UploadFileHelper Error:");
        await UploadFileHelper.HttpUploadFile(asked.address, "c.gz", asked.prefix, "1");
        // The console is shared by the whole process and goes back before the assertion, which
        // might throw.
        Console.SetError(console);
        File.Delete(Path.Combine(logs, "c.gz"));
        Assert.Contains("log file can't be kept", said.ToString());
    }

    [Theory]
    [InlineData("no address")]
    [InlineData("ftp://127.0.0.1/logs")]
    [InlineData("http://127.0.0.1:1/logs")]
    public async System.Threading.Tasks.Task A_log_file_that_cannot_go_anywhere_is_told(string address)
    {
        // One address is no URL, one has a scheme other than HTTP, and one names a port where no
        // server is expected. In each case the upload must report an error and return without
        // throwing.
        Faults.Expect("UploadFileHelper Error:");
        var logs = Path.Combine(App.persistentPath, "logger");
        Directory.CreateDirectory(logs);
        File.WriteAllText(Path.Combine(logs, "b.gz"), "what happened");
        await UploadFileHelper.HttpUploadFile(address, "b.gz", "", "1");
        File.Delete(Path.Combine(logs, "b.gz"));
    }

    private string file(string name) => Path.Combine(folder, name);

    private void addPlayers(int count)
    {
        using var store = new Store(folder);
        for (var i = 0; i < count; i++)
        {
            // Random names keep players of repeated calls apart.
            store.Change("INSERT INTO player (name, registered) VALUES ($1, 0)", Guid.NewGuid().ToString());
        }

        store.Commit();
    }

    private long countPlayers()
    {
        using var store = new Store(folder);
        return store.Number("SELECT count(*) FROM player");
    }
}
