namespace Ostrel;

/// <summary>
/// A unit's place in the two queues of its seat. It is live in at most one of them; a removed entry
/// stays linked until it reaches the head.
/// </summary>
public class AstarDblQueueItem
{
    private readonly AstarDblQueueObj obj_;
    public bool inDQ1;
    public bool inDQ2;
    public bool toRemove1;
    public bool toRemove2;

    /// <summary>Logic frame in which the item entered queue 2; 0 once it entered queue 1.</summary>
    public int lastOPFrame;
    public AstarDblQueueItem? nextDQItem1;
    public AstarDblQueueItem? nextDQItem2;

    public AstarDblQueueItem(AstarDblQueueObj obj) => obj_ = obj;

    public AstarDblQueueObj obj => obj_;
    public int id => obj_.id;
    public byte sendToPlayerPos => obj_.m.monster.sendToPlayerPos;

    public void resetQueInfo()
    {
        inDQ1 = false;
        inDQ2 = false;
        toRemove1 = false;
        toRemove2 = false;
        lastOPFrame = 0;
        nextDQItem1 = null;
        nextDQItem2 = null;
    }
}
