using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>
/// What players have their kings do in a fight. Each order gets a frame in which everybody carries it out, also who gave it: a single
/// frame more or less, and each client sees another fight.
/// </summary>
internal sealed partial class BattleTable
{
    /// <summary>
    /// Clients begin a fight when they hear of it, so none of them is ahead of the server's own count, however long its link is. This
    /// is for news that takes longer than that did.
    /// </summary>
    private static readonly TimeSpan OrderLead = TimeSpan.FromSeconds(0.2);

    /// <summary>Several people can't have one king do more in a moment.</summary>
    private const int MostWaitingOrders = 8;

    /// <summary>
    /// For one king in one fight. Whoever comes back is told those of both at once: were they more than his link holds, he never would.
    /// </summary>
    private const int MostOrders = 450;

    /// <summary>Farther than any map.</summary>
    private const int LongestWay = 1_000_000;

    /// <summary>Of the running fight, for whoever comes late to it.</summary>
    private readonly List<(int Frame, Message Order)> kingOrders = [];

    /// <summary>How many orders each side has given its king.</summary>
    private readonly Dictionary<KingPos, int> ordersOf = [];

    /// <summary>As the fight found them: whoever comes late to it begins where it began.</summary>
    private KingSyncPack kingsAtFight = new();

    public void OrderTarget(Seat seat, ChooseKingTarget order)
    {
        if (order.monsterName == null || !data.monsterBasicDic.ContainsKey(order.monsterName))
        {
            throw new Refusal();
        }

        Order(seat, order.king, order.round, frame => new ChooseKingTarget.Notice(order.king, order.round, order.monsterID, order.monsterName, frame));
    }

    public void OrderSkill(Seat seat, PerformKingSkill order)
    {
        if (order.skill != KingSkill(seat.Side, order.round) || Math.Max(Math.Abs((long)order.x), Math.Abs((long)order.z)) > LongestWay
            || (order.skill == KingMananger.king_ShockWave && (order.x, order.z) == (0, 0)))
        {
            throw new Refusal();
        }

        Order(seat, order.king, order.round, frame => new PerformKingSkill.Notice(order.king, order.skill, order.x, order.z, [], order.round, seat.PlayerID, order.operationID, frame));
    }

    /// <summary>What comes after its fight is too late, which is nobody's fault.</summary>
    private void Order(Seat seat, byte side, int round, Func<int, Message> toNotice)
    {
        var king = kings[seat.Side];
        if (side != (byte)seat.Side || (king.Controller != seat.PlayerID && IsHere(king.Controller)))
        {
            throw new Refusal();
        }

        var given = ordersOf.GetValueOrDefault(seat.Side);
        if (Step != RoundStep.Battle || round != Round || king.LastOrder > FrameIn(OrderLead) + MostWaitingOrders || given >= MostOrders)
        {
            return;
        }

        ordersOf[seat.Side] = given + 1;

        var frame = NextOrderFrame(king);
        var notice = toNotice(frame);
        kingOrders.Add((frame, notice));
        TellAll(notice);
    }

    /// <summary>
    /// No two orders for a king share a frame, so that their order is clear. Outside of a fight there is no frame to wait for, nor where one
    /// client is all that computes it.
    /// </summary>
    private int NextOrderFrame(KingState king)
    {
        if (Step != RoundStep.Battle || (!IsJudged && Seats.Count(static seat => seat.Level == null && !seat.HasLeft) == 1))
        {
            return 0;
        }

        return king.LastOrder = Math.Max(FrameIn(OrderLead), king.LastOrder + 1);
    }

    /// <summary>The frame of the running fight in which the fastest clients will be.</summary>
    private int FrameIn(TimeSpan time) => (int)((Clock.Steady - stepBegan + time).TotalSeconds * FrameManager.kFixedFrameCount * Clock.Pace);

    private void BeginOrders()
    {
        kingOrders.Clear();
        gifts.Clear();
        ordersOf.Clear();
        kingsAtFight = KingsNow();
        foreach (var seat in Seats)
        {
            seat.PaidOrders = 0;
        }

        foreach (var king in kings.Values)
        {
            king.LastOrder = 0;
        }
    }

    /// <summary>
    /// For whoever comes late to the fight. Only a king's strength has to wait for its frame: his other levels, and the health that he was given, he has
    /// from the beginning.
    /// </summary>
    private KingSyncPack KingsForLate()
    {
        var late = KingsNow();
        (late.ekingattacklv_, late.wkingattacklv_) = (kingsAtFight.ekingattacklv_, kingsAtFight.wkingattacklv_);
        (late.ekinghp_, late.wkinghp_) = (withGifts(KingPos.East, kingsAtFight.ekinghp_), withGifts(KingPos.West, kingsAtFight.wkinghp_));
        return late;

        int withGifts(KingPos side, int health) => Math.Min(kings[side].Most, health + gifts.Where(gift => gift.Side == side).Sum(static gift => gift.Points));
    }

    /// <param name="now">For whoever is in the fight already: how the orders have left the kings.</param>
    private void TellOrders(Seat seat, KingSyncPack? now = null)
    {
        foreach (var (number, (_, order)) in kingOrders.Index())
        {
            tell(seat, order switch
            {
                UpgradeKing.Notice upgrade => upgrade with { playerID = number < seat.PaidOrders ? UpgradeKing.Paid : upgrade.playerID, kings = now },
                TreatKing.Notice treatment => treatment with { kings = now },
                _ => order,
            });
        }
    }
}
