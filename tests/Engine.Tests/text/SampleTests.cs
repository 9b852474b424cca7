/*
 * Exercises sample scripts, which put a program into a named state by setting members, raising
 * events and calling methods. Post plays the program: its handlers and Send write to the static
 * Heard list, which the tests compare after Run has played a state to its end. A second test
 * parses a faulty script and checks the lines reported.
 */
namespace Ostrel.Engine.Tests;

public sealed class Parcel
{
    public int weight_;
    public string? label_;
    public LinkedList<string>? stamps_;
}

/// <summary>What a program is to a sample.</summary>
public sealed class Post
{
    public static readonly List<string> Heard = new();

    public Action<LinkedList<Parcel>, byte>? delivered;
    public event Action<string>? Closed;
    public int open;

    public static Post Instance { get; } = new();
    public static Parcel? Last { get; set; }
    public static void Send(Parcel? parcel, int times = 1) => Heard.Add($"sent {parcel?.weight_} {times}");

    /// <summary>
    /// Assigns the handlers instead of adding them: Instance is shared by the tests, and a second
    /// handler would record each event twice.
    /// </summary>
    public void Listen()
    {
        delivered = static (parcels, van) => Heard.Add(
            $"{van}: {string.Join(", ", parcels.Select(static parcel => $"{parcel.label_} {parcel.weight_} {string.Join('+', parcel.stamps_ ?? [])}"))}");
        Closed = static why => Heard.Add(why);
    }
}

public sealed class SampleTests : IDisposable
{
    private readonly SceneObject window = new("Window");

    public SampleTests()
    {
        ComponentTypes.Register(typeof(Post).Assembly);
        Post.Instance.Listen();
        Post.Heard.Clear();
        window.Add<Panel>();
        new SceneObject("Box", window);
    }

    public void Dispose() => window.ReleaseNow();

    [Fact]
    public void AStateRaisesEventsWithRecordsCallsAndSets()
    {
        var sample = Sample.Parse("""
            given
                Post.open 7
            state one
                Post.delivered
                    -
                        -
                            weight_ 3
                            label_ "a box"
                            stamps_ red, blue
                        2 times
                            -
                                label_ "no. {n}"
                    5
                Box Object.Active no
            state "two and more"
                like one
                Post.Last
                    weight_ 9
                Post.Closed "for ever"
                wait 0.1
                Post.Send Post.Last 2
                / Panel.Depth -3
            """, "post.sample");
        Assert.Equal(["one", "two and more"], sample.States);
        sample.Prepare("one");
        Run(sample, "one");
        Assert.Equal(7, Post.Instance.open);
        // "2 times" repeats its record with {n} as 1 and 2. Those leave the weight at 0 and the
        // stamps null, hence the space at the end of each.
        Assert.Equal(["5: a box 3 red+blue, no. 1 0 , no. 2 0 "], Post.Heard);
        Assert.False(window.Child("Box").Found().Active);

        Post.Heard.Clear();
        Run(sample, "two and more");
        // Entry 0 is the delivery, raised again through "like one". "sent 9 2" shows that
        // Post.Last was set before it was passed on.
        Assert.Equal(["for ever", "sent 9 2"], Post.Heard[1..]);
        // The path "/" stands for the window given to Play.
        Assert.Equal(-3, window.Need<Panel>().Depth);
    }

    [Fact]
    public void EveryFaultIsToldWithItsLine()
    {
        var failure = Assert.Throws<SceneFileException>(() => Sample.Parse("""
            state one
                Store.delivered
                Post.sent
                Post.open many
                Post.delivered 3
                Post.Last
                    height_ 3
                like two
            nonsense
            """, "post.sample"));
        Assert.Equal([2, 3, 4, 5, 7, 8, 9], failure.Problems.Select(problem => int.Parse(problem.Split(':')[1])).Order());
    }

    private void Run(Sample sample, string state)
    {
        // The state runs as a routine of the panel, so its waits pass only as frames are stepped.
        var routine = window.Need<Panel>().StartRoutine(sample.Play(state, window));
        while (!routine.Done)
        {
            Frame.Step(0.05f);
        }
    }
}
