/*
 * Runs the turns of both lotteries and shows the state of a wheel. Spin takes the payment first,
 * then gives the goods of a random place, and in the lottery with a pot also draws for a share of
 * it. The pot is the wheel's first amount plus a stored change, which paid turns raise and wins
 * lower. The free draw has no pot, and its use is recorded through ActivityService. A win can also
 * send a red packet to the other players.
 */
using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>Lotteries: one with a pot that grows with each turn, and one that is free.</summary>
internal sealed class LotteryService(
    Store store, Players players, Holdings holdings, GoodsBook book, Activities activities, ActivityService progress, RedPacketService packets) : Service
{
    private const byte PayWithTicket = 1, PayWithDiamonds = 2;
    /// <summary>
    /// Chances of shares are in thousandths.
    /// </summary>
    private const int Thousandths = 1000, ShownWins = 20;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long _, GetPond request) => new GetPond.Answer(Describe(activities.Find(request.activityID, Activity.Kind.RedLottery))));
        commands.AnswerPlayer<SpinPond, SpinPond.Answer>(Spin);
    }

    /// <summary>
    /// The table holds just the difference from FirstPot, which may be negative: with a first pot
    /// of 1000, a win of 300 stores -300 and leaves 700.
    /// </summary>
    private long PotOf(Activity activity) => activity.Wheel.FirstPot + store.Number("SELECT diamonds FROM lottery_pot WHERE activity = $1", activity.ID);

    private void ChangePot(Activity activity, long diamonds) =>
        store.Change("INSERT INTO lottery_pot (activity, diamonds) VALUES ($1, $2) ON CONFLICT DO UPDATE SET diamonds = diamonds + $2", activity.ID, diamonds);

    /// <summary>
    /// The query takes the latest wins by id, and Reverse then puts them oldest first.
    /// </summary>
    private PondPack Describe(Activity activity) => new()
    {
        activityid_ = activity.ID,
        pondleft_ = PotOf(activity),
        propid_ = activity.Wheel.Ticket is { } ticket ? book[ticket].ID : 0,
        singlediamond_ = activity.Wheel.Diamonds,
        maxcount_ = activity.Wheel.MostTurns,
        activitygoods_ = new LinkedList<GoodsPack>(activity.Wheel.Places.Select(place => GoodsBook.Show(book.Read(place).First()))),
        bonuslist_ = new LinkedList<PondDtlPack>(store.List(
            "SELECT id, player, rank, diamonds FROM lottery_win WHERE activity = $1 ORDER BY id DESC LIMIT $2",
            row => new PondDtlPack { bonusid_ = row.GetInt64(0), name_ = players.Find(row.GetInt64(1)).Name, index_ = row.GetByte(2), quantity_ = row.GetInt64(3) },
            activity.ID, ShownWins).AsEnumerable().Reverse()),
    };

    /// <summary>Clients send the turns of a longer game one by one.</summary>
    private SpinPond.Answer Spin(long player, SpinPond request)
    {
        var activity = activities.Find(request.activityID, Activity.Kind.RedLottery, Activity.Kind.FreeDraw);
        // A refusal thrown here ends the turn before goods are given. It also puts the diamonds of
        // this turn into the pot before the draw, so a winner shares in them.
        Pay(player, activity, request.payment, request.price);
        // Places are equally likely. The number drawn starts at 0, while the answer counts from 1.
        var place = RandomNumberGenerator.GetInt32(activity.Wheel.Places.Length);
        var goods = holdings.Give(player, book.Read(activity.Wheel.Places[place]));
        var (rank, share) = activity.Type == Activity.Kind.RedLottery ? DrawFromPot(player, activity) : (0, null);
        // Describe runs after the draw, so the pot and the list of wins already include this turn.
        return new SpinPond.Answer(
            activity.ID, place + 1, rank, goods, new LinkedList<GoodsPack>(share == null ? [] : [share]), Describe(activity),
            activity.Wheel.Ticket is { } ticket ? LeftOf(player, book[ticket]) : null, holdings.Diamonds(player));
    }

    private GoodsPack LeftOf(long player, GoodsKind kind) => new() { type_ = (byte)kind.Type, id_ = kind.ID, quantity_ = holdings.Count(player, kind) };

    /// <param name="seen">The price that the player agreed to: whoever runs the server may have changed it since.</param>
    private void Pay(long player, Activity activity, byte payment, int seen)
    {
        switch (payment)
        {
            // This case must stay before the general ticket case, or a free draw whose wheel names
            // a ticket would cost one.
            case PayWithTicket when activity.Type == Activity.Kind.FreeDraw:
                // Draw checks and records the use in one call.
                if (!progress.Draw(player, activity))
                {
                    throw new Refusal(ErrorCodes.Ec_Already_Handled);
                }

                break;
            // A ticket turn adds nothing to the pot.
            case PayWithTicket when activity.Wheel.Ticket is { } ticket:
                holdings.Take(player, book[ticket], 1);
                break;
            // The price is compared before anything is taken, and the client's number is never
            // what is charged.
            case PayWithDiamonds when activity.Type == Activity.Kind.RedLottery && seen != activity.Wheel.Diamonds:
                throw new Refusal(ErrorCodes.Ec_Price_Changed);
            case PayWithDiamonds when activity.Type == Activity.Kind.RedLottery:
                holdings.Take(player, GoodsKind.Diamonds, activity.Wheel.Diamonds);
                ChangePot(activity, activity.Wheel.IntoPot);
                break;
            // Lands here: diamonds for a free draw, a ticket where the wheel has none, and unknown
            // payments.
            default:
                throw new Refusal();
        }
    }

    /// <summary>The rank of a share counts from 1; 0 means none.</summary>
    private (int Rank, GoodsPack? Share) DrawFromPot(long player, Activity activity)
    {
        // Yields 0 to 999.
        var luck = RandomNumberGenerator.GetInt32(Thousandths);
        foreach (var (i, share) in (activity.Wheel.Shares ?? []).Index())
        {
            // With chances of 5 and 20, luck from 0 to 4 wins rank 1. Luck from 5 to 24 is lowered
            // by 5 below and then wins rank 2, and from 25 on nothing is won.
            if (luck < share.Chance)
            {
                // Whole division rounds down, so 10 percent of 1234 is 123, and a share is at
                // least 1.
                var diamonds = Math.Max(1, PotOf(activity) * share.Percent / 100);
                ChangePot(activity, -diamonds);
                store.Change("INSERT INTO lottery_win (activity, player, rank, diamonds) VALUES ($1, $2, $3, $4)", activity.ID, player, i + 1, diamonds);
                if (activity.Wheel.RedPacket is { } packet)
                {
                    packets.Send(player, activity.ID, packet);
                }

                return (i + 1, holdings.Give(player, GoodsKind.Diamonds, diamonds));
            }

            // Without this step the chances would overlap instead of adding up.
            luck -= share.Chance;
        }

        return (0, null);
    }
}
