namespace Ostrel.Server;

/// <summary>One running game, whatever links it uses.</summary>
public sealed class Client
{
    private const int BroadcastCommand = 14;
    /// <summary>Of the latest, and once more of those that last.</summary>
    internal const int MostAnswers = 256;

    private const int MostAnswerBytes = 4 << 20;

    /// <summary>
    /// Whoever was cut off for longer has lost his table and his room. Only what he has bought or given must not happen again even then.
    /// </summary>
    private static readonly TimeSpan answerMemory = TimeSpan.FromMinutes(2);

    private readonly Dictionary<(int CommandID, long Etag), (AnswerShelf.Answer Answer, bool IsLasting)> answers = [];
    private readonly Queue<((int CommandID, long Etag) Key, DateTime Since)> order = new();
    private readonly Queue<((int CommandID, long Etag) Key, DateTime Since)> lasting = new();

    /// <summary>Those that wait for their next copy.</summary>
    private readonly HashSet<(int CommandID, long Etag)> postponed = [];
    private int answerBytes;
    private Link? spare;

    private readonly GameServer server;

    internal Client(GameServer server, string id)
    {
        this.server = server;
        ID = id;
    }

    /// <summary>The node id that the client gave itself. Nobody else may learn it: who knows it speaks as this client.</summary>
    public string ID { get; }

    /// <summary>What stands for the id in the store.</summary>
    internal string Key => field ??= Digest.Of(ID);

    /// <summary>Who has logged in; 0 for nobody.</summary>
    public long PlayerID { get; internal set; }

    /// <summary>Prices have changed since it logged in, and it still shows the old ones.</summary>
    internal bool IsOutdated { get; set; }

    /// <summary>Whether it has a link on which it may hear.</summary>
    public bool IsHere => Link?.IsOpen == true;

    internal DateTime LastSeen { get; set; }

    /// <summary>How many of its answers have been stored.</summary>
    internal int StoredAnswers { get; set; }

    internal Loudness Loudness { get; set; } = new();

    /// <summary>
    /// The link that last brought a command: the client surely listens there. When it ends, he listens on the one before: a late copy of a
    /// command may come from a battle's link that he has left.
    /// </summary>
    internal Link? Link
    {
        get => field is { IsOpen: false } && spare is { IsOpen: true } ? spare : field;
        set
        {
            if (value != field)
            {
                spare = field is { IsOpen: true } ? field : spare;
                field = value;
            }
        }
    }

    /// <summary>Tells the client something unasked. Key 1 of the values is taken by the command's id.</summary>
    [NoCaller("tests speak to a player by it")]
    public void Tell(string source, int commandID, NetBeanKVMap values)
    {
        values.setInt(NetBeanKVMap.KEY1, commandID);
        Send(ServerFrame.Request(source, BroadcastCommand, values));
    }

    /// <summary>Tells the client something of the catalogue unasked.</summary>
    public void Tell(string source, Message message) =>
        Send(ServerFrame.Request(source, message.frameID, message.toMap()));

    /// <summary>Tells the client that what it relied on is over.</summary>
    public void Refuse(string source, int errorCode, string comment)
    {
        var values = new NetBeanKVMap();
        values.setErrorCode(errorCode);
        values.setErrorComment(comment);
        Send(ServerFrame.Request(source, BroadcastCommand, values));
    }

    /// <summary>So many links were given up by the client before this server noticed it. What was last said there nobody has heard.</summary>
    internal int DeadLinks { get; private set; }

    /// <summary>So many links it has opened to play on. The goodbye of a dead one may come just before the next: news are lost all the same.</summary>
    internal int TableLinks { get; private set; }

    /// <summary>It has such a link.</summary>
    internal bool HasTableLink => new[] { Link, spare }.Any(static link => link is { IsOpen: true, Node.IsCompute: true });

    /// <summary>It has opened another link, and asked nothing there yet.</summary>
    internal void Greet(Link opened)
    {
        // It has one link to each node. The one before may look open for half a minute more, and would swallow all news.
        foreach (var old in new[] { Link, spare }.OfType<TcpLink>().Where(old => old.IsOpen && old != opened && old.Node == opened.Node))
        {
            old.Close();
            DeadLinks++;
        }

        TableLinks += opened.Node.IsCompute ? 1 : 0;

        if (IsHere)
        {
            spare = opened;
        }
        else
        {
            Link = opened;
        }
    }

    internal void Send(byte[] content) => server.Send(Link, new ServerFrame(content, ID));

    /// <summary>Whether the command has come before, and its answer if it has one. A tag of 0 never repeats.</summary>
    internal bool IsRepeated(int commandID, long etag, out byte[]? answer)
    {
        answer = null;
        if (etag == 0 || postponed.Remove((commandID, etag)))
        {
            return false;
        }

        if (answers.TryGetValue((commandID, etag), out var known))
        {
            answer = server.Answers.Read(known.Answer);
            return true;
        }

        var now = Clock.Steady;
        answers.Add((commandID, etag), default);
        order.Enqueue(((commandID, etag), now));
        while (order.Count > 1 && (order.Count > MostAnswers || answerBytes > MostAnswerBytes || now - order.Peek().Since > answerMemory))
        {
            ForgetOldest();
        }

        while (lasting.Count > 0 && (lasting.Count > MostAnswers || answerBytes > MostAnswerBytes || now - lasting.Peek().Since > Sessions.AnswerMemory))
        {
            Forget(lasting.Dequeue().Key);
        }

        return false;
    }

    /// <param name="isLasting">The command has changed what is stored.</param>
    internal void Remember(int commandID, long etag, byte[]? answer, bool isLasting = false)
    {
        if (answers.TryGetValue((commandID, etag), out var before))
        {
            server.Answers.Clear(before.Answer);
            var kept = answer == null ? default : server.Answers.Put(answer);
            answers[(commandID, etag)] = (kept, isLasting || before.IsLasting);
            answerBytes += kept.Length - before.Answer.Length;
        }
    }

    internal void Postpone(int commandID, long etag) => postponed.Add((commandID, etag));

    internal byte[]? Recall(int commandID, long etag) => server.Answers.Read(answers.GetValueOrDefault((commandID, etag)).Answer);

    /// <summary>All but what it has bought or given, and the latest, which is still being answered.</summary>
    internal void ForgetAsked()
    {
        while (order.Count > 1)
        {
            ForgetOldest();
        }
    }

    /// <summary>The server has forgotten the client. Nobody else makes room for others where its answers lie.</summary>
    internal void ForgetAnswers()
    {
        foreach (var (answer, _) in answers.Values)
        {
            server.Answers.Clear(answer);
        }

        answers.Clear();
        postponed.Clear();
        order.Clear();
        lasting.Clear();
        answerBytes = 0;
    }

    /// <summary>Unless it lasts.</summary>
    private void ForgetOldest()
    {
        var (old, since) = order.Dequeue();
        if (answers[old].IsLasting)
        {
            lasting.Enqueue((old, since));
        }
        else
        {
            Forget(old);
        }
    }

    private void Forget((int CommandID, long Etag) command)
    {
        answers.Remove(command, out var old);
        postponed.Remove(command);
        server.Answers.Clear(old.Answer);
        answerBytes -= old.Answer.Length;
    }
}
