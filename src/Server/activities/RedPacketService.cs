/*
 * Keeps red packets, each with a fixed number of shares that players grab one at a time.
 * LotteryService calls Send after a win, which announces the packet as news and stores it. Grab
 * reads the packet through Describe, refuses nobody who is late but gives him no share, and
 * otherwise draws an amount, records it and pays it. What is left is worked out from the recorded
 * shares.
 */
namespace Ostrel.Server;

/// <summary>Diamonds that one player's luck brings to the fastest of the others.</summary>
internal sealed class RedPacketService(Store store, Players players, Holdings holdings, News news, Activities activities) : Service
{
    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GrabRedPacket, GrabRedPacket.Answer>(Grab);
        commands.AnswerPlayer((long _, GetRedPacket request) => new GetRedPacket.Answer(request.activityID, request.packetID, Describe(request.packetID)));
    }

    /// <summary>
    /// Tell runs first, and the number it returns becomes the packet's id, so news and packet go by
    /// the same one.
    /// </summary>
    public void Send(long sender, int activity, Activity.PacketRules rules) => store.Change(
        "INSERT INTO red_packet (id, activity, sender, shares) VALUES ($1, $2, $3, $4)",
        news.Tell(News.Kind.RedPacket, sender, rules.Package), activity, sender, rules.Shares);

    /// <summary>Who comes too late, or again, gets nothing but the list of the others.</summary>
    private GrabRedPacket.Answer Grab(long player, GrabRedPacket request)
    {
        var packet = Describe(request.packetID);
        if (packet == null || packet.rpleft_ == 0 || packet.rplist_.Any(share => share.playerid_ == player))
        {
            return new GrabRedPacket.Answer(request.activityID, request.packetID, null, null, packet);
        }

        // The amounts come from the activity's present rules, not from the packet's row. Without
        // such rules the grab is refused before anything is recorded.
        var rules = activities.Find((int)store.Number("SELECT activity FROM red_packet WHERE id = $1", request.packetID), Activity.Kind.RedLottery).Wheel.RedPacket ?? throw new Refusal();
        // Next excludes its upper bound, hence the 1: from 5 to 10 means that 10 can be drawn too.
        var diamonds = Random.Shared.Next(rules.Least, rules.Most + 1);
        // The place is the number of shares taken before, so the first is 0 and Describe can list
        // them in order.
        store.Change("INSERT INTO red_packet_share (packet, player, diamonds, place) VALUES ($1, $2, $3, $4)", request.packetID, player, diamonds, packet.rplist_.Count);
        holdings.Give(player, GoodsKind.Diamonds, diamonds);

        // The window shows this quantity as the share, and the account takes it for the total: the total goes with the second record.
        return new GrabRedPacket.Answer(request.activityID, request.packetID, Share(diamonds), Share(holdings.Diamonds(player)), Describe(request.packetID));
    }

    private static GoodsPack Share(long diamonds) =>
        new() { type_ = (byte)GoodsKind.Diamonds.Type, id_ = GoodsKind.Diamonds.ID, quantity_ = diamonds, addedquantity_ = diamonds };

    /// <summary>
    /// An unknown id gives no row and so null, which Grab checks for.
    /// </summary>
    private RedPackagePack? Describe(long id) => store.List("SELECT sender, shares FROM red_packet WHERE id = $1", row => (Sender: row.GetInt64(0), Shares: row.GetInt32(1)), id)
        .Select(packet =>
        {
            var taken = store.List(
                "SELECT player, diamonds FROM red_packet_share WHERE packet = $1 ORDER BY place",
                row => new RedPackageDtlPack { playerid_ = row.GetInt64(0), name_ = players.Find(row.GetInt64(0)).Name, goods_ = Share(row.GetInt64(1)) }, id);
            // With 5 shares and 2 taken, 3 are left.
            return new RedPackagePack
            {
                playerid_ = packet.Sender,
                name_ = players.Find(packet.Sender).Name,
                rpleft_ = packet.Shares - taken.Count,
                rplist_ = new LinkedList<RedPackageDtlPack>(taken),
            };
        }).SingleOrDefault();
}
