namespace Ostrel.Game;

/// <summary>
/// Steps routines once a frame, the newest first. A routine yields a whole number of frames (nothing means one), a
/// number of seconds as a float, or the node of another routine to wait for. Main thread only.
/// </summary>
public class CoroutineScheduler : Component
{
    private readonly List<CoroutineNode> pass = new();
    private CoroutineNode? first;
    private int currentFrame;
    private float currentTime;

    /// <summary>The routine's first step runs with the next update.</summary>
    public CoroutineNode StartCoroutine(IEnumerator fiber)
    {
        var node = new CoroutineNode(fiber);
        AddCoroutine(node);
        return node;
    }

    public void AddCoroutine(CoroutineNode node)
    {
        node.listNext = first;
        if (first != null)
        {
            first.listPrevious = node;
        }

        first = node;
        node.listed = true;
    }

    public void StopCoroutine(CoroutineNode node)
    {
        node.finished = true;
        RemoveCoroutine(node);
    }

    public void RemoveCoroutine(CoroutineNode node)
    {
        if (node == first)
        {
            first = node.listNext;
        }

        if (node.listPrevious != null)
        {
            node.listPrevious.listNext = node.listNext;
        }

        if (node.listNext != null)
        {
            node.listNext.listPrevious = node.listPrevious;
        }

        node.listPrevious = null;
        node.listNext = null;
        node.listed = false;
    }

    /// <summary>Drops every routine. They don't count as finished: one that waits for a dropped one waits for ever.</summary>
    [NoCaller("for schedulers that end before their work does")]
    public void StopAllCoroutines()
    {
        while (first != null)
        {
            RemoveCoroutine(first);
        }
    }

    [NoCaller("for schedulers that end before their work does")]
    public bool HasCoroutines() => first != null;

    public void UpdateAllCoroutines(int frame, float time)
    {
        currentFrame = frame;
        currentTime = time;

        // Routines start and stop others on their way; who was stopped must not run again.
        pass.Clear();
        for (var node = first; node != null; node = node.listNext)
        {
            pass.Add(node);
        }

        foreach (var node in pass)
        {
            if (node.listed && isDue(node))
            {
                UpdateCoroutine(node);
            }
        }
    }

    public void UpdateCoroutine(CoroutineNode node)
    {
        if (!node.fiber.MoveNext())
        {
            StopCoroutine(node);
            return;
        }

        switch (node.fiber.Current ?? 1)
        {
            case int frames:
                node.waitForFrame = currentFrame + frames;
                break;
            case float seconds:
                node.waitForTime = currentTime + seconds;
                break;
            case CoroutineNode other:
                node.waitForCoroutine = other;
                break;
            case var unexpected:
                throw new ArgumentException("CoroutineScheduler: Unexpected coroutine yield type: " + unexpected.GetType());
        }
    }

    private bool isDue(CoroutineNode node)
    {
        if (node.waitForFrame >= 1 && node.waitForFrame <= currentFrame)
        {
            node.waitForFrame = -1;
        }
        else if (node.waitForTime > 0 && node.waitForTime <= currentTime)
        {
            node.waitForTime = -1;
        }
        else if (node.waitForCoroutine is { finished: true })
        {
            node.waitForCoroutine = null;
        }
        else
        {
            return node.waitForTime == -1 && node.waitForFrame == -1 && node.waitForCoroutine == null;
        }

        return true;
    }
}
