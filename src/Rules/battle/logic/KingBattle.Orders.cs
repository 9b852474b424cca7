namespace Ostrel;

/// <summary>The orders that the server has confirmed, until their frame has come.</summary>
public sealed partial class KingBattle
{
    /// <summary>What the kings were told to do in this battle, and how much of it came too late to be the same for all.</summary>
    public int orderCount { get; private set; }
    public int lateOrderCount { get; private set; }

    /// <summary>Whoever hears orders later than half a second has lost his link for a moment, and waiting wouldn't help him.</summary>
    private const int MostLag = FrameManager.kFixedFrameCount / 2;

    /// <summary>An order that comes with less to spare was in time by luck.</summary>
    private const int SpareFrames = 2;

    /// <summary>So much later than he hears of them he begins fights, because his link has brought orders too late.</summary>
    private int lag, pause;

    /// <summary>How many frames the fight has lasted.</summary>
    private static int fightFrame => table is { } seated && seated.isFighting() ? LogicTime.frameCount - seated.lastDispatchFrame : 0;

    /// <summary>Whoever runs the frames waits for as many before the next one, and never makes up for them.</summary>
    public int takePause() => Interlocked.Exchange(ref pause, 0);

    internal void beginFight() => pause = lag;

    public void order(ChooseKingTarget.Notice notice) =>
        order((KingPos)notice.king, new KingOrder(notice.round, notice.frame, notice.monsterID, notice.monsterName));

    public void order(PerformKingSkill.Notice notice) => order((KingPos)notice.king, new KingOrder(
        notice.round, notice.frame, skill: notice.skill, direction: new AstarDef.V2(notice.x, notice.z), isMine: notice.playerID == myPlayerID));

    /// <summary>Only his strength makes a difference to a fight.</summary>
    public void order(UpgradeKing.Notice notice)
    {
        if ((KingMananger.UPKingType)notice.type == KingMananger.UPKingType.UpAttack)
        {
            order((KingPos)notice.king, new KingOrder(curround, notice.frame, attackLevel: notice.level));
        }
    }

    /// <summary>Whoever comes late to a fight hears of all its orders at once, and may hear them again.</summary>
    internal void order(KingPos p, KingOrder order)
    {
        if (p is not (KingPos.East or KingPos.West))
        {
            Logger.LogError($"an order for a king that doesn't exist: {p}");
            return;
        }

        var side = Battle.Current.side(p);
        var isKnown = order.frame != 0 && order.round == side.orderedRound && order.frame <= side.orderedFrame;
        if (order.round < curround || isKnown || side.orders.Contains(order))
        {
            return;
        }

        if (order.frame != 0 && order.round == curround)
        {
            keepBehind(fightFrame - order.frame);
        }

        orderCount++;
        side.orders.Add(order);
    }

    /// <summary>What came late makes this fight another one than the others see. The next order shall come in time.</summary>
    private void keepBehind(int late)
    {
        if (late > 0)
        {
            lateOrderCount++;
            Logger.Log($"an order for a king comes {late} frames late");
        }

        var missing = late + SpareFrames;
        if (missing > 0 && lag + missing <= MostLag)
        {
            lag += missing;
            Interlocked.Add(ref pause, missing);
        }
    }

    /// <summary>The next order whose frame has come; none before.</summary>
    internal KingOrder? takeOrder(KingPos p)
    {
        var side = Battle.Current.side(p);
        if (side.orders.Count == 0)
        {
            return null;
        }

        var (round, frame) = (curround, fightFrame);
        side.orders.RemoveAll(order => order.round < round);
        var next = side.orders.FindIndex(order => order.round == round && order.frame <= frame);
        if (next < 0)
        {
            return null;
        }

        var due = side.orders[next];
        side.orders.RemoveAt(next);
        (side.orderedRound, side.orderedFrame) = due.frame == 0 ? (side.orderedRound, side.orderedFrame) : (round, due.frame);
        return due;
    }
}
