namespace Ostrel;

/// <summary>
/// The scheduler of a battle: leaked units wait apart from the others, so that a crowd at a king
/// doesn't slow its seat's lane. Battles of older rules have one queue for all.
/// </summary>
public class AstarDblQueue11
{
    private const int LeakedApartVersion = 11;

    private readonly AstarDblQueue normal_ = new(false);
    private readonly AstarDblQueue leaked_ = new(true);

    private static bool leakedApart => BattleMode.logicVersion >= LeakedApartVersion;

    private AstarDblQueue queueOf(AstarDblQueueObj obj) => leakedApart && obj.leaked ? leaked_ : normal_;

    public void enqeue(AstarDblQueueObj obj, bool queue1) => queueOf(obj).enqeue(obj, queue1);

    public void remove(AstarDblQueueObj obj)
    {
        normal_.remove(obj);
        if (leakedApart)
        {
            leaked_.remove(obj);
        }
    }

    public void returnDQ1Placeholder(AstarDblQueueObj obj) => queueOf(obj).returnDQ1Placeholder(obj);

    public AstarDblQueueObj? dequeue(out bool fromDQ1)
    {
        if (!leakedApart)
        {
            return normal_.dequeue(out fromDQ1);
        }

        while (normal_.dequeue(out fromDQ1) is { } obj)
        {
            if (!obj.leaked)
            {
                return obj;
            }
            // It leaked while it waited.
            leaked_.enqeue(obj, true);
            if (fromDQ1)
            {
                normal_.returnDQ1Placeholder(obj);
            }
            else
            {
                normal_.returnDQ2Placeholder(obj);
            }
        }

        return leaked_.dequeue(out fromDQ1);
    }

    public void resetOrderBeforeBattleStart()
    {
        if (leakedApart)
        {
            foreach (var item in leaked_.popAllItems())
            {
                if (item.obj.isAliveBuildFighter)
                {
                    normal_.enqeue(item.obj, true);
                }
            }
        }

        normal_.resetOrderBeforeBattleStart();
    }
}
