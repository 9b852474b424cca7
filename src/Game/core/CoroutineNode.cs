namespace Ostrel.Game;

/// <summary>One started routine and what it waits for.</summary>
public class CoroutineNode(IEnumerator fiber)
{
    public CoroutineNode? listPrevious;
    public CoroutineNode? listNext;
    public IEnumerator fiber = fiber;
    public bool finished;

    /// <summary>The frame to resume in; -1 for none.</summary>
    public int waitForFrame = -1;

    /// <summary>The game time to resume at; -1 for none.</summary>
    public float waitForTime = -1;
    public CoroutineNode? waitForCoroutine;

    internal bool listed;
}
