/*
 * Keeps two singly linked lists per seat, threaded through the units' own AstarDblQueueItem
 * records, so an item can be linked once in each. enqeue and remove don't take an entry out of a
 * list: they set or clear its removal mark, and dequeue drops marked entries when they reach the
 * head. dequeue also counts what it hands out per seat and logic frame, and the two return
 * methods, called after it, take one such count back. resetOrderBeforeBattleStart and popAllItems
 * walk the lists instead and reset each linked item.
 */
namespace Ostrel;

/// <summary>
/// Hands out waiting units, seat by seat and with a limit for each seat and frame, in an order that all clients share.
/// Queue 1 holds units that need work now, queue 2 those to be looked at again after a while.
/// </summary>
public class AstarDblQueue
{
    public const int Size = 9;
    public const int OPPerFrame1 = 30;
    public const int OPPerFrame2 = 4;
    private const int WaitFrames = 16;

    /// <summary>
    /// Indexed by sendToPlayerPos, which must stay below Size. Head and tail of a lane are both
    /// null or both set.
    /// </summary>
    private readonly AstarDblQueueItem?[] head1_ = new AstarDblQueueItem[Size];
    private readonly AstarDblQueueItem?[] tail1_ = new AstarDblQueueItem[Size];
    private readonly AstarDblQueueItem?[] head2_ = new AstarDblQueueItem[Size];
    private readonly AstarDblQueueItem?[] tail2_ = new AstarDblQueueItem[Size];
    private int lastFrame_ = int.MaxValue;
    private readonly int[] lastDCount1_ = new int[Size];
    private readonly int[] lastDCount2_ = new int[Size];
    private readonly bool forLeaked_;

    public AstarDblQueue(bool forLeaked) => forLeaked_ = forLeaked;

    /// <summary>
    /// leakItem stays null until the unit's leaked getter has once returned true, so in a leaked
    /// queue that must come before enqeue or a return; remove alone copes with null.
    /// </summary>
    private AstarDblQueueItem itemOf(AstarDblQueueObj obj) => forLeaked_ ? obj.leakItem! : obj.normalItem;

    /// <summary>A unit that already waits in that queue keeps its place.</summary>
    public void enqeue(AstarDblQueueObj obj, bool queue1)
    {
        var item = itemOf(obj);
        if (queue1)
        {
            if (item.inDQ2)
            {
                item.toRemove2 = true;
            }

            // Cleared before the early return, so that a unit marked as removed but still linked
            // comes back to life at its old place. For a new entry it wipes a mark that
            // unlinkHead1 left set.
            item.toRemove1 = false;
            if (item.inDQ1)
            {
                return;
            }

            append1(item, item.sendToPlayerPos);
            item.lastOPFrame = 0;
        }
        else
        {
            if (item.inDQ1)
            {
                item.toRemove1 = true;
            }

            item.toRemove2 = false;
            if (item.inDQ2)
            {
                // lastOPFrame stays as it is, so asking again doesn't prolong the wait.
                return;
            }

            append2(item, item.sendToPlayerPos);
            item.lastOPFrame = LogicTime.frameCount;
        }
    }

    public void remove(AstarDblQueueObj obj)
    {
        var item = itemOf(obj);
        // AstarDblQueue11 passes each removed unit to its leaked queue as well, and one that never
        // leaked has no item there.
        if (item == null)
        {
            return;
        }

        if (item.inDQ1)
        {
            item.toRemove1 = true;
        }

        if (item.inDQ2)
        {
            item.toRemove2 = true;
        }
    }

    /// <summary>The next unit that may work in this frame, or none.</summary>
    public AstarDblQueueObj? dequeue(out bool fromDQ1)
    {
        var frame = LogicTime.frameCount;
        if (frame != lastFrame_)
        {
            Array.Clear(lastDCount1_);
            Array.Clear(lastDCount2_);
            lastFrame_ = frame;
        }

        fromDQ1 = false;
        // Each call starts again at seat 0, so a higher seat gets its turn only when the lower
        // ones have used up their shares or have nothing ready.
        for (var position = 0; position < Size; position++)
        {
            if (head1_[position] != null && lastDCount1_[position] < OPPerFrame1)
            {
                // Dropping marked entries costs nothing of the share; a lane at its limit isn't
                // cleaned while it stays there.
                while (head1_[position] is { toRemove1: true })
                {
                    unlinkHead1(position);
                }

                if (head1_[position] != null)
                {
                    lastDCount1_[position]++;
                    fromDQ1 = true;
                    return unlinkHead1(position).obj;
                }
            }

            if (head2_[position] != null && lastDCount2_[position] < OPPerFrame2)
            {
                while (head2_[position] is { toRemove2: true })
                {
                    unlinkHead2(position);
                }

                // Only the head is tested, so entries behind it wait for it. The comparison is
                // strict: with lastOPFrame 100 a unit comes out in frame 117 at the earliest, as
                // 100 + 16 < 116 is false. In an empty lane the sum is null and the test false.
                if (head2_[position]?.lastOPFrame + WaitFrames < frame)
                {
                    lastDCount2_[position]++;
                    return unlinkHead2(position).obj;
                }
            }
        }

        return null;
    }

    /// <summary>A unit that needed no real work doesn't use up its seat's share.</summary>
    public void returnDQ1Placeholder(AstarDblQueueObj obj) => giveBack(lastDCount1_, obj);

    public void returnDQ2Placeholder(AstarDblQueueObj obj) => giveBack(lastDCount2_, obj);

    private void giveBack(int[] counts, AstarDblQueueObj obj)
    {
        ref var count = ref counts[itemOf(obj).sendToPlayerPos];
        // The count may have been cleared for a new frame since the unit was handed out; below
        // zero it would grant the seat more than its limit.
        if (count >= 1)
        {
            count--;
        }
    }

    /// <summary>All clients start a battle step with the waiting units in the order of their ids.</summary>
    public void resetOrderBeforeBattleStart()
    {
        var linked = new List<AstarDblQueueItem>();
        var waiting = new SortedList<int, AstarDblQueueItem>();
        for (var position = 0; position < Size; position++)
        {
            linked.Clear();
            waiting.Clear();
            for (var item = head1_[position]; item != null; item = item.nextDQItem1)
            {
                linked.Add(item);
                if (!item.toRemove1)
                {
                    waiting[item.id] = item;
                }
            }

            for (var item = head2_[position]; item != null; item = item.nextDQItem2)
            {
                linked.Add(item);
                if (!item.toRemove2)
                {
                    // Both lists feed one set, so units from queue 2 move to queue 1 and lose the
                    // rest of their wait.
                    waiting[item.id] = item;
                }
            }

            head1_[position] = tail1_[position] = head2_[position] = tail2_[position] = null;
            foreach (var item in linked)
            {
                // Must follow both walks, since it clears the links they go by, and precede
                // append1, which sets inDQ1 and the new links.
                item.resetQueInfo();
            }

            foreach (var item in waiting.Values)
            {
                append1(item, position);
                if (AstarPathBehaviour.pathDetailLog)
                {
                    Logger.Log($"AstarDblQueue resetOrder, item:{item.id} i:{position}");
                }
            }
        }
    }

    /// <summary>Empties all queues; entries marked as removed come out, too.</summary>
    public List<AstarDblQueueItem> popAllItems()
    {
        var items = new List<AstarDblQueueItem>();
        for (var position = 0; position < Size; position++)
        {
            for (var item = head1_[position]; item != null; item = item.nextDQItem1)
            {
                items.Add(item);
            }

            for (var item = head2_[position]; item != null; item = item.nextDQItem2)
            {
                // An item linked in both lists, live in one and marked in the other, is added
                // twice, so callers must bear repeats.
                items.Add(item);
            }

            head1_[position] = tail1_[position] = head2_[position] = tail2_[position] = null;
        }

        foreach (var item in items)
        {
            item.resetQueInfo();
        }

        return items;
    }

    /// <summary>
    /// The item must not be linked in queue 1 already: clearing its link would cut off those behind
    /// it.
    /// </summary>
    private void append1(AstarDblQueueItem item, int position)
    {
        item.nextDQItem1 = null;
        if (head1_[position] == null)
        {
            head1_[position] = item;
        }
        else
        {
            tail1_[position]!.nextDQItem1 = item;
        }

        tail1_[position] = item;
        item.inDQ1 = true;
    }

    private void append2(AstarDblQueueItem item, int position)
    {
        item.nextDQItem2 = null;
        if (head2_[position] == null)
        {
            head2_[position] = item;
        }
        else
        {
            tail2_[position]!.nextDQItem2 = item;
        }

        tail2_[position] = item;
        item.inDQ2 = true;
    }

    /// <summary>
    /// Needs a lane that isn't empty. Counting is left to dequeue, because dropped entries pass
    /// through here too.
    /// </summary>
    private AstarDblQueueItem unlinkHead1(int position)
    {
        var item = head1_[position]!;
        head1_[position] = item.nextDQItem1;
        if (head1_[position] == null)
        {
            tail1_[position] = null;
        }

        item.nextDQItem1 = null;
        item.inDQ1 = false;
        return item;
    }

    private AstarDblQueueItem unlinkHead2(int position)
    {
        var item = head2_[position]!;
        head2_[position] = item.nextDQItem2;
        if (head2_[position] == null)
        {
            tail2_[position] = null;
        }

        item.nextDQItem2 = null;
        item.inDQ2 = false;
        return item;
    }
}
