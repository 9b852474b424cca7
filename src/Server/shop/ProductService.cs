/*
 * Takes orders for products, settles them and hands out what they bring. Order adds a row to
 * product_order; Settle marks it as paid and calls Give, while GiveUp marks it as given up. Both
 * go through SetState, which changes a row only while it waits and reports whether it did. So an
 * order is handed out once at most, however often its buyer asks, and not after it was given up.
 */
namespace Ostrel.Server;

/// <summary>Orders of products, and what they bring.</summary>
internal sealed class ProductService(
    Store store, Players players, Economy economy, Holdings holdings, Cards cards, VipService vip, Products products, ActivityService activities,
    News news) : Service
{
    /// <summary>
    /// These are stored in product_order, so other numbers would change the meaning of the rows
    /// that exist.
    /// </summary>
    private const int Waiting = 0, Paid = 1, GivenUp = 2;

    /// <summary>Clients say that the mall is closed, and let go of the purchase.</summary>
    private const int Closed = ErrorCodes.Ec_Purchase_Closed;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long _, GetProducts _) => new GetProducts.Answer(new LinkedList<ProductPack>(products.Offered)));
        commands.AnswerPlayer<OrderProduct, OrderProduct.Answer>(Order);
        commands.AnswerPlayer<GetPurchaseResult, GetPurchaseResult.Answer>(Settle);
        commands.AnswerPlayer<CancelOrder, CancelOrder.Answer>(GiveUp);
    }

    /// <summary>The price is that of the product's id, whatever else the client's record says.</summary>
    private OrderProduct.Answer Order(long player, OrderProduct request)
    {
        var product = products.All.FirstOrDefault(product => product.id_ == request.product?.id_);
        if (product == null || !products.AreSold)
        {
            throw new Refusal(Closed, "Payments are not available here.");
        }

        // The state is left to the column's default, which has to be Waiting, or SetState would
        // never match the row. The order's id is read back with last_insert_rowid, so no other
        // insert may come between.
        store.Change("INSERT INTO product_order (player, product, time) VALUES ($1, $2, $3)", player, product.id_, Clock.Seconds);
        return new OrderProduct.Answer(new SllOrderPack
        {
            orderid_ = store.Number("SELECT last_insert_rowid()"),
            productid_ = product.id_,
            playerid_ = player,
            amount_ = product.price_,
            orderms_ = Clock.Seconds * Clock.MillisecondsPerSecond,
            callbackrui_ = "test",
            platformtype_ = request.platformType,
            appsecret_ = "",
        });
    }

    /// <summary>Gives what was bought the first time that its buyer asks.</summary>
    private GetPurchaseResult.Answer Settle(long player, GetPurchaseResult request)
    {
        // The result is 0 for an unknown order, another player's or one given up. A paid order
        // still passes: whoever asks again gets the present balance, but no second delivery.
        var product = (int)store.Number("SELECT product FROM product_order WHERE id = $1 AND player = $2 AND state <> $3", request.orderID, player, GivenUp);
        if (product == 0)
        {
            throw new Refusal(Closed);
        }

        if (SetState(player, request.orderID, Paid))
        {
            // The activity that offered it can have ended while the player paid.
            Give(player, products.All.FirstOrDefault(offer => offer.id_ == product) ?? throw new Refusal(Closed));
        }

        var now = players.Find(player);
        return new GetPurchaseResult.Answer(
            request.orderID,
            new PurchaseResultPack { diamond_ = now.Diamonds, viplv_ = economy.VipLevel(now.PurchasedDiamonds), doubleflag_ = now.DoubledProducts },
            request.platformType);
    }

    private CancelOrder.Answer GiveUp(long player, CancelOrder request)
    {
        // The result isn't needed: an order that is already paid stays paid, and the client gets
        // the same answer.
        SetState(player, request.orderID, GivenUp);
        return new CancelOrder.Answer(request.orderID, request.platformType);
    }

    /// <summary>Only an order that waits can change.</summary>
    private bool SetState(long player, long order, int state) =>
        store.Change("UPDATE product_order SET state = $3 WHERE id = $1 AND player = $2 AND state = $4", order, player, state, Waiting) > 0;

    private void Give(long player, ProductPack product)
    {
        var diamonds = product.number_ + product.extnumber_;
        if (product.type_ == ShopRules.CardKind)
        {
            var card = cards.Kinds.First(card => card.ID == product.id_);
            cards.Extend(player, card);
            news.Tell(News.Kind.Card, player, card.Type);
        }
        else if (product.type_ != ShopRules.DiamondKind)
        {
            activities.Buy(player, product.id_);
            // The goods of an activity come from activities.Buy, so no diamonds are paid out,
            // though number_ still counts as purchased below.
            diamonds = 0;
        }
        else if (store.Change("UPDATE player SET doubled_products = doubled_products | $2 WHERE id = $1 AND doubled_products & $2 = 0", player, 1L << (product.id_ - 1)) > 0)
        {
            // The condition above sets bit id_ - 1 and changes the row only if that bit was clear,
            // so a player gets this once for each product. With a number of 60 and an extra of 6,
            // the first purchase brings 126 and later ones 66. The shift wraps at 64, so these
            // products need ids from 1 to 64 to have a bit each.
            diamonds += product.number_;
        }

        if (diamonds > 0)
        {
            holdings.Give(player, GoodsKind.Diamonds, diamonds);
        }

        // Only number_ counts here, neither the extra nor the doubling. Settle derives the VIP
        // level from this total, so it is raised before vip.Reward is called.
        store.Change("UPDATE player SET purchased_diamonds = purchased_diamonds + $2 WHERE id = $1", player, product.number_);
        vip.Reward(player);
    }
}
