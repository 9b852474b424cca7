using System.Diagnostics;

namespace Ostrel.Server;

/// <summary>
/// What the server tells its clients, on its way there beside the command thread: nothing leaves before the changes behind it are on disk, and
/// changes that wait together share one sync. News for many go out in portions, between which the answers of others come first.
/// </summary>
internal sealed class Outbox : IDisposable
{
    private const int Portion = 250;

    /// <summary>Twenty thousand links that wake up together keep everybody's answers waiting: it takes them all longer than these pauses.</summary>
    private const int PauseMS = 5;

    private readonly Action sync;
    private readonly Thread thread;

    /// <summary>Guards what waits, and wakes the thread.</summary>
    private readonly object gate = new();
    private List<(Link Link, ServerFrame Frame)> waiting = [];
    private readonly List<(byte[] Content, Client[] Receivers)> waitingNews = [];
    private bool hasChanges, isClosed;

    /// <summary>They are safe to tell. Only the thread uses them.</summary>
    private readonly Queue<(byte[] Content, Client[] Receivers, int Told)> news = new();
    private long lastPortion;

    /// <param name="sync">Puts on disk what was committed before the call.</param>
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
        Precedence.Take();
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
            if (PauseLeftMS == 0)
            {
                SpreadNews();
            }
        }
    }

    /// <summary>Whoever ends doesn't wait.</summary>
    private int PauseLeftMS => isClosed ? 0 : Math.Max(0, PauseMS - (int)Stopwatch.GetElapsedTime(lastPortion).TotalMilliseconds);

    /// <summary>False when all is sent and nothing more will come.</summary>
    private bool Take(ref List<(Link Link, ServerFrame Frame)> frames, out bool mustSync)
    {
        lock (gate)
        {
            while (waiting.Count == 0 && waitingNews.Count == 0 && !hasChanges && !isClosed && (news.Count == 0 || PauseLeftMS > 0))
            {
                Monitor.Wait(gate, news.Count == 0 ? Timeout.Infinite : PauseLeftMS);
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

    /// <summary>A portion of each.</summary>
    private void SpreadNews()
    {
        for (var left = news.Count; left > 0; left--)
        {
            var (content, receivers, told) = news.Dequeue();
            var end = Math.Min(told + Portion, receivers.Length);
            foreach (var receiver in receivers.AsSpan(told, end - told))
            {
                receiver.Link?.Send(new ServerFrame(content, receiver.ID));
            }

            if (end < receivers.Length)
            {
                news.Enqueue((content, receivers, end));
            }
        }

        lastPortion = Stopwatch.GetTimestamp();
    }
}
