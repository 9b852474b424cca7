/*
 * Checks what the friends' chat log keeps, refuses, separates and puts aside. A test writes lines
 * through say, often calls exit, after which they are expected on disk, and then asks the log
 * again or looks at the files themselves. The log is reached through static methods, so its state
 * is shared between tests, and both the constructor and Dispose call exit to part one test from
 * the next.
 */
namespace Ostrel.Game.Tests;

public sealed class FriendChartLogTests : IDisposable
{
    private const long Hazel = 42, Grimm = 43;
    private static readonly byte[] spoken = [1, 2, 3];

    private readonly TemporaryFolder folder = new();

    /// <summary>
    /// Worked out at each use, since a static field would hold on to the path of the first test for
    /// the whole class.
    /// </summary>
    private static string kept => PathManager.getPersistentPathName("friendchart");

    private static string file => Path.Combine(kept, "txt.log");

    /// <summary>Tests of the lobby log somebody in, who may still be there.</summary>
    public FriendChartLogTests() => FriendChartLog.exit();

    public void Dispose()
    {
        // Comes before the folder goes, because exit can still write lines that wait.
        FriendChartLog.exit();
        folder.Dispose();
    }

    [Fact]
    public void Talks_outlive_the_program_with_their_newest_hundred_lines()
    {
        say(Hazel, 1, null, spoken);
        for (var time = 2; time <= 102; time++)
        {
            say(Hazel, time, $"line {time}", null);
        }

        say(Grimm, 102, null, spoken);
        // The same line a second time is refused, or the count and the last line below would be
        // wrong.
        Assert.False(FriendChartLog.addNewChart(line(Hazel, 102, "line 102", null), false));
        FriendChartLog.exit();

        var talk = FriendChartLog.queryFriendChart(Hazel);
        Assert.Equal((100, "line 3", "line 102"), (talk.Count, talk[0].context_, talk[^1].context_));
        Assert.Equal(spoken, FriendChartLog.queryVoiceContent(FriendChartLog.queryFriendChart(Grimm).Single()));
        // Hazel's voice would lie in 42-1.log, named by friend and time, and has to go with its
        // line. The names are sorted because GetFiles promises no order.
        Assert.Equal(["43-102.log", "txt.log"], Directory.GetFiles(kept).Select(Path.GetFileName).Order());

        // The mark has to outlast exit, too: afterwards only Grimm still counts as unread.
        FriendChartLog.markAllAsRead(Hazel);
        FriendChartLog.exit();
        Assert.Equal([Grimm], FriendChartLog.queryUnreadMsgCount().Keys);

        FriendChartLog.deleteFriend(Hazel);
        FriendChartLog.deleteFriend(Grimm);
        FriendChartLog.exit();
        Assert.Empty(Directory.GetFiles(kept));
    }

    [Fact]
    public void All_friends_together_may_have_said_a_lot()
    {
        // Each friend gets 100 lines, just what one talk may keep, so nothing drops out. 10,000
        // lines of 200 characters, at three bytes each in UTF-8, come to 6,000,000 bytes of words.
        const int Friends = 100, Each = 100;
        var words = new string('话', 200);
        for (var i = 0; i < Friends * Each; i++)
        {
            say(i % Friends, i, words, null);
        }

        FriendChartLog.exit();
        Assert.Equal(Friends, FriendChartLog.queryAllLastChart().Count);
        Assert.All(FriendChartLog.queryFriendChart(Friends - 1), line => Assert.Equal(words, line.context_));
    }

    [Fact]
    public void Two_friends_may_write_in_the_same_moment()
    {
        say(Hazel, 5, "hers", null);
        // Friend and time are the same as in the line before, but words, receiver and the second
        // argument differ, so this one must not be refused as a repetition.
        var own = line(Hazel, 5, "mine", null);
        own.receiver_ = 0;
        Assert.True(FriendChartLog.addNewChart(own, true));
        Assert.Equal(["hers", "mine"], FriendChartLog.queryFriendChart(Hazel).Select(static line => line.context_));
    }

    /// <summary>The first one to log in gets what was written before each had a log of his own.</summary>
    [Fact]
    public void Nobody_reads_what_another_account_of_this_device_wrote_to_the_same_friend()
    {
        const long Ann = 1, Bob = 2;
        say(Hazel, 1, null, spoken);
        FriendChartLog.exit();
        FriendChartLog.open(Ann, 1);
        Assert.Equal(spoken, FriendChartLog.queryVoiceContent(FriendChartLog.queryFriendChart(Hazel).Single()));

        FriendChartLog.open(Bob, 1);
        Assert.Empty(FriendChartLog.queryFriendChart(Hazel));
        // No exit comes between this line and Ann's return, so changing the account alone must
        // keep it out of her log. Single would fail if she had both.
        say(Hazel, 2, "from Bob", null);
        FriendChartLog.open(Ann, 1);
        Assert.Equal(1, FriendChartLog.queryFriendChart(Hazel).Single().sendtime_);
    }

    /// <summary>Her number there is the one that she has here, and so is that of a friend who is somebody else.</summary>
    [Fact]
    public void On_another_server_nobody_reads_what_friends_of_this_one_wrote()
    {
        const long Ann = 1;

        // A log from before servers were told apart.
        Directory.CreateDirectory(Path.Combine(kept, "1"));
        say(Hazel, 1, "from Hazel", null);
        // Brings the line to disk, so that there is a file to move into the folder named after
        // Ann's number.
        FriendChartLog.exit();
        File.Move(file, Path.Combine(kept, "1", "txt.log"));

        FriendChartLog.open(Ann, 100);
        Assert.Equal("from Hazel", FriendChartLog.queryFriendChart(Hazel).Single().context_);
        // Only the server differs now. The old log went to server 100, which was opened first, and
        // must neither show up here nor be missing when 100 is opened again.
        FriendChartLog.open(Ann, 200);
        Assert.Empty(FriendChartLog.queryFriendChart(Hazel));
        FriendChartLog.open(Ann, 100);
        Assert.Single(FriendChartLog.queryFriendChart(Hazel));
    }

    [Fact]
    public void A_damaged_file_is_put_aside_and_not_written_over()
    {
        Faults.Expect("the file is damaged");
        Directory.CreateDirectory(kept);
        File.WriteAllText(file, "no log at all");
        // This reading meets the damage, which has to move the file aside before the next line is
        // written under the same name.
        Assert.Empty(FriendChartLog.queryFriendChart(Hazel));
        say(Hazel, 1, "hello", null);
        FriendChartLog.exit();
        Assert.Equal("no log at all", File.ReadAllText(file + ".damaged"));
        Assert.Equal("hello", FriendChartLog.queryFriendChart(Hazel).Single().context_);
    }

    /// <summary>A folder in the way of a voice stands for a disk that has room for the lines only.</summary>
    [Fact]
    public void What_a_disk_refuses_waits_and_keeps_nothing_else_from_it()
    {
        Faults.Expect("writeAllMsg error");
        // This is the path where Hazel's voice of time 1 belongs, and no file can be written where
        // a folder stands. Parent steps back from "full" to that folder, which isn't empty and so
        // resists a plain delete.
        var inTheWay = Directory.CreateDirectory(Path.Combine(kept, "42-1.log", "full")).Parent;
        say(Hazel, 1, null, spoken);
        say(Hazel, 2, "hello", null);
        // The lines reach the disk although the voice before them could not, and isKept stays
        // false as long as something waits.
        Patience.Until(static () => File.Exists(file));
        Assert.False(FriendChartLog.isKept);
        Assert.Equal(spoken, FriendChartLog.queryVoiceContent(FriendChartLog.queryFriendChart(Hazel)[0]));

        inTheWay.Found().Delete(recursive: true);
        // With the way free, exit has to try the voice again, and it lands at the very path where
        // the folder was.
        FriendChartLog.exit();
        Assert.Equal(spoken, File.ReadAllBytes(inTheWay.FullName));
        Assert.Equal(2, FriendChartLog.queryFriendChart(Hazel).Count);
    }

    /// <summary>Other versions of the game read it.</summary>
    [Fact]
    public void The_file_is_a_list_under_the_first_key()
    {
        say(Hazel, 1700, "hi", null);
        FriendChartLog.exit();
        // Compared byte for byte, because a changed layout could still be read back by this
        // program and would slip through the other tests.
        Assert.Equal(
            "0000002D" + "4B564D" + "01" + "0C" + "0001" + "B87FF5C2" + "0000001E" + "04000000000000002A" + "0101" + "0500026869" + "00" + "0400000000000006A4" + "0101" + "0100",
            Convert.ToHexString(File.ReadAllBytes(file)));
    }

    /// <summary>
    /// Insists that the line is taken. Tests that expect a refusal or pass true as the second
    /// argument call addNewChart themselves.
    /// </summary>
    private static void say(long friend, long time, string? words, byte[]? voice) => Assert.True(FriendChartLog.addNewChart(line(friend, time, words, voice), false));

    /// <summary>
    /// The voice decides the type: without one it is 1, with one 2, and missing words become an
    /// empty text.
    /// </summary>
    private static FriendChartPack line(long friend, long time, string? words, byte[]? voice) =>
        new() { playerid_ = friend, sendtime_ = time, contexttype_ = (byte)(voice == null ? 1 : 2), context_ = words ?? "", audio_ = voice ?? [], receiver_ = 1 };
}
