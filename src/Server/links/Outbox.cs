namespace Ostrel.Server;

/// <summary>
/// What the server tells its clients, on its way there beside the command thread: nothing leaves before the changes behind it are on disk, and
/// changes that wait together share one sync. News for many go out in portions, between which the answers of others come first.
/// </summary>
/// <param name="sync">Puts on disk what was committed before the call.</param>
internal sealed class Outbox : IDisposable
{
    private const int Portion = 250;

    private readonly Action sync;
    private readonly Thread thread;

    /// <summary>Guards what waits, and wakes the thread.</summary>
    private readonly object gate = new();
    private List<(Link Link, ServerFrame Frame)> waiting = [];
    private readonly List<(byte[] Content, Client[] Receivers)> waitingNews = [];
    private bool hasChanges, isClosed;

    /// <summary>They are safe to tell. Only the thread uses them.</summary>
    private readonly Queue<(byte[] Content, Client[] Receivers, int Told)> news = new();

    public Outbox(Action sync)
    {
        this.sync = sync;
        thread = new Thread(Run) { IsBackground = true, Name = "outbox" };
        thread.Start();
    }

    /// <summary>Takes what an action tells, in the order of the actions.</summary>
    /// <param name="hasChanged">The action has changed what is stored.</param>
    public void Add(List<(Link Link, ServerFrame Frame)> frames, List<(byte[] Content, Client[] Receivers)> forMany, bool hasChanged)
    {
        lock (gate)
        {
            waiting.AddRange(frames);
            waitingNews.AddRange(forMany);
            hasChanges |= hasChanged;
            Monitor.Pulse(gate);
        }
    }

    /// <summary>Sends what is there.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            isClosed = true;
            Monitor.Pulse(gate);
        }

        thread.Join();
    }

    private void Run()
    {
        List<(Link Link, ServerFrame Frame)> frames = [];
        while (Take(ref frames, out var mustSync))
        {
            if (mustSync)
            {
                sync();
            }

            foreach (var (link, frame) in frames)
            {
                link.Send(frame);
            }

            frames.Clear();
            SpreadNews();
        }
    }

    /// <summary>False when all is sent and nothing more will come.</summary>
    private bool Take(ref List<(Link Link, ServerFrame Frame)> frames, out bool mustSync)
    {
        lock (gate)
        {
            while (waiting.Count == 0 && waitingNews.Count == 0 && !hasChanges && news.Count == 0 && !isClosed)
            {
                Monitor.Wait(gate);
            }

            mustSync = hasChanges;
            hasChanges = false;
            (frames, waiting) = (waiting, frames);
            foreach (var (content, receivers) in waitingNews)
            {
                news.Enqueue((content, receivers, 0));
            }

            waitingNews.Clear();
            return frames.Count > 0 || news.Count > 0 || mustSync || !isClosed;
        }
    }

    private void SpreadNews()
    {
        if (news.TryDequeue(out var next))
        {
            var end = Math.Min(next.Told + Portion, next.Receivers.Length);
            for (var i = next.Told; i < end; i++)
            {
                var receiver = next.Receivers[i];
                receiver.Link?.Send(new ServerFrame(next.Content, receiver.ID));
            }

            if (end < next.Receivers.Length)
            {
                news.Enqueue((next.Content, next.Receivers, end));
            }
        }
    }
}
