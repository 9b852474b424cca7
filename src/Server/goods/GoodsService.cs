/*
 * Shows the backpack, sells and buys goods, and turns goods into equipment or stronger slots. Each
 * command looks up its price or recipe in the game data, takes the cost from the holdings, gives
 * the result and answers with what is left, so that the client can set its numbers anew. New goods
 * pass NeedRoom before they are given. Only the slots are stored by this class itself; the rest is
 * the holdings' business.
 */
namespace Ostrel.Server;

/// <summary>The backpack, the shop for goods and the workshop. Prices are the server's, whatever a client believes.</summary>
internal sealed class GoodsService(Store store, Economy economy, Holdings holdings, Tallies tallies, News news, ScriptDataManager data) : Service
{
    /// <summary>So far the shop's window counts.</summary>
    private const int MostAtOnce = 1000;
    private const byte PayInSpiritSouls = 1;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetBackpack _) => new GetBackpack.Answer(
            new BackpackPack { quantity_ = economy.Backpack, idlequantity_ = holdings.Idle(player) }, holdings.All(player)));
        commands.AnswerPlayer<BuyGoods, BuyGoods.Answer>(Buy);
        commands.AnswerPlayer<SellGoods, SellGoods.Answer>(Sell);
        commands.AnswerPlayer<SmeltFruit, SmeltFruit.Answer>(Smelt);
        commands.AnswerPlayer<UpgradeEquipment, UpgradeEquipment.Answer>(Upgrade);
        commands.AnswerPlayer<TransformEquipment, TransformEquipment.Answer>(Transform);
        commands.AnswerPlayer((long player, GetSlots _) => new GetSlots.Answer(new LinkedList<SlotPack>(Slots.Select(position => Slot(player, position)))));
        commands.AnswerPlayer<StrengthenSlot, StrengthenSlot.Answer>(Strengthen);
    }

    private static GoodsKind Stone(int id) => new(Goods.GoodsType.Stone, id);

    private static GoodsKind Piece(int id) => new(Goods.GoodsType.Equipment, id);

    /// <summary>
    /// Takes a long so that a caller's number is judged whole, before it is narrowed to an int.
    /// </summary>
    private static int CheckQuantity(long quantity) => quantity is > 0 and <= MostAtOnce ? (int)quantity : throw new Refusal();

    /// <summary>
    /// A price of 0 means not for sale in that currency, and Buy refuses it. Stones have no price
    /// in spirit souls, and goods of other types have none at all.
    /// </summary>
    private (int Diamonds, int SpiritSouls) PriceOf(GoodsKind kind) => kind.Type switch
    {
        Goods.GoodsType.Seed when data.getSeed(kind.ID) is { } seed => (seed.diamond, seed.spiritsoul),
        Goods.GoodsType.Stone when data.getStone(kind.ID) is { } stone => (stone.diamond, 0),
        Goods.GoodsType.Prop when data.getProp(kind.ID) is { } prop => (prop.diamond, prop.spiritsoul),
        _ => (0, 0),
    };

    private BuyGoods.Answer Buy(long player, BuyGoods order)
    {
        var kind = new GoodsKind((Goods.GoodsType)order.goodsType, order.id);
        var quantity = CheckQuantity(order.quantity);
        var (diamonds, spiritSouls) = PriceOf(kind);
        // Any value other than the one for spirit souls means diamonds.
        var (price, currency) = order.buyType == PayInSpiritSouls ? (spiritSouls, GoodsKind.SpiritSouls) : (diamonds, GoodsKind.Diamonds);
        if (price <= 0)
        {
            throw new Refusal(Refusal.BadRequest, "That is not for sale.");
        }

        NeedRoom(player, kind);
        // Multiplied as long: a price of 3,000,000 for 1000 pieces is beyond an int.
        holdings.Take(player, currency, (long)price * quantity);
        var held = holdings.Give(player, kind, quantity);
        return new BuyGoods.Answer(
            order.goodsType, order.id, (int)held.quantity_, holdings.Idle(player), holdings.Diamonds(player), [], holdings.SpiritSouls(player), []);
    }

    private SellGoods.Answer Sell(long player, SellGoods sale)
    {
        // Refuses a missing pack, a quantity below 1, and the types that aren't goods to sell.
        // Without the check on the quantity, a negative one would reach both Take and Give.
        if (sale.goods is not { quantity_: > 0 } goods || (Goods.GoodsType)goods.type_ is Goods.GoodsType.Coin or Goods.GoodsType.Unknown)
        {
            throw new Refusal();
        }

        // However many: nobody has more than he can sell.
        var kind = new GoodsKind((Goods.GoodsType)goods.type_, goods.id_);
        var left = holdings.Take(player, kind, goods.quantity_);
        // One rate for goods of every kind: at 2 spirit souls apiece, 30 pieces bring 60.
        var paid = holdings.Give(player, GoodsKind.SpiritSouls, economy.Prices.SaleSpiritSouls * goods.quantity_);
        return new SellGoods.Answer(new GoodsPack { type_ = (byte)kind.Type, id_ = kind.ID, quantity_ = left }, paid);
    }

    /// <summary>Fruits become pieces of their own set, of the lowest grade.</summary>
    private SmeltFruit.Answer Smelt(long player, SmeltFruit order)
    {
        var times = CheckQuantity(order.quantity);
        var fruit = new GoodsKind(Goods.GoodsType.Fruit, order.fruitID);
        var recipe = data.getFruitSmelt(order.fruitID) ?? throw new Refusal();
        // The whole order is paid before the first piece is made, so the answer's remainders
        // already cover all of it.
        var fruits = holdings.Take(player, fruit, (long)recipe.quantity * times);
        var stones = holdings.Take(player, Stone(recipe.stoneid), (long)recipe.stonequantity * times);
        // Counts one smelting per order, however many pieces it makes.
        tallies.Add(player, Tallies.Smelt);
        var results = new Dictionary<int, FruitSmeltResultPack>();
        for (var i = 0; i < times; i++)
        {
            var piece = Any(data.goodsData.equipments.Where(piece => piece.type == recipe.type && piece.level == (byte)Equipment.EquipmentLevel.Bronze));
            // Asked anew for each piece, because the one before may have been of a new kind and
            // filled the last idle place.
            NeedRoom(player, Piece(piece));
            // Keyed by piece, so a repeated one replaces its entry with the newer total. Holding 4
            // and making 3 of the same leaves one entry with 7.
            results[piece] = new FruitSmeltResultPack { equipmentid_ = piece, quantity_ = (int)holdings.Give(player, Piece(piece), 1).quantity_ };
        }

        return new SmeltFruit.Answer(
            new LinkedList<FruitSmeltResultPack>(results.Values), order.fruitID, (int)fruits, recipe.stoneid, (int)stones, holdings.Idle(player));
    }

    /// <summary>Equal pieces become one of the next grade.</summary>
    private UpgradeEquipment.Answer Upgrade(long player, UpgradeEquipment order)
    {
        var old = data.getEquipment(order.equipmentID) ?? throw new Refusal();
        // The next grade is the piece of the same type and position one level up. The highest
        // grade has none and is refused before anything is taken.
        var next = Array.Find(data.goodsData.equipments, piece => piece.type == old.type && piece.position == old.position && piece.level == old.level + 1);
        if (next == null || data.getEquipmentUpgrade(old.level) is not { } price)
        {
            throw new Refusal();
        }

        var (oldLeft, stones) = (holdings.Take(player, Piece(order.equipmentID), price.quantity), holdings.Take(player, Stone(price.stoneid), price.stonequantity));
        // Comes after the payment, so the idle places are those that remain once the old pieces
        // and stones are gone.
        NeedRoom(player, Piece(next.getID()));
        var made = holdings.Give(player, Piece(next.getID()), 1);
        tallies.Add(player, Tallies.Upgrade);
        if (next.level >= (byte)Equipment.EquipmentLevel.Gold)
        {
            news.Tell(News.Kind.Equipment, player, made.id_);
        }

        return new UpgradeEquipment.Answer(
            made.id_, (int)made.quantity_, order.equipmentID, (int)oldLeft, price.stoneid, (int)stones, holdings.Idle(player));
    }

    /// <summary>A piece becomes another one of its grade; chance decides which.</summary>
    private TransformEquipment.Answer Transform(long player, TransformEquipment order)
    {
        var old = data.getEquipment(order.equipmentID) ?? throw new Refusal();
        var price = data.getEquipmentTransform(old.level) ?? throw new Refusal();
        holdings.Take(player, Piece(order.equipmentID), 1);
        var stones = holdings.Take(player, Stone(price.stoneid), price.quantity);
        // Type and position may both change; just the grade stays. Leaving out the old piece
        // ensures a real change, but each grade then needs at least two pieces in the data.
        var made = Any(data.goodsData.equipments.Where(piece => piece.level == old.level && piece.getID() != order.equipmentID));
        NeedRoom(player, Piece(made));
        var held = holdings.Give(player, Piece(made), 1);
        tallies.Add(player, Tallies.Transform);
        return new TransformEquipment.Answer(
            made, (int)held.quantity_, order.equipmentID, (int)holdings.Count(player, Piece(order.equipmentID)), price.stoneid, (int)stones, holdings.Idle(player));
    }

    /// <summary>One for each place of the body.</summary>
    private static IEnumerable<byte> Slots => Enum.GetValues<Equipment.EquipmentPosition>().Skip(1).Select(position => (byte)position);

    /// <summary>
    /// A slot that was never strengthened has no row and counts as star 1, level 0, without stones.
    /// </summary>
    private SlotPack Slot(long player, byte position) => store.List(
        "SELECT star, level, stones FROM slot WHERE player = $1 AND position = $2",
        row => new SlotPack { position_ = position, star_ = row.GetByte(0), level_ = row.GetByte(1), stonequantity_ = row.GetInt32(2) }, player, (int)position)
        .SingleOrDefault() ?? new SlotPack { position_ = position, star_ = 1 };

    /// <summary>Each level takes a star's stones. The last level of a star leads to the next star.</summary>
    private StrengthenSlot.Answer Strengthen(long player, StrengthenSlot order)
    {
        // The position comes from the client, and without this check a row for a place that
        // doesn't exist could be stored.
        if (!Slots.Contains(order.position))
        {
            throw new Refusal();
        }

        var slot = Slot(player, order.position);
        var steps = data.goodsData.slotStrengthens;
        // Finds the first step with room above the present level, so the data must list the stars
        // in rising order. If star 1 ends at level 10 and star 2 at 20, a slot at star 1, level 10
        // skips the first step and becomes star 2, level 11: levels run on across stars. When no
        // step is left, the slot is complete.
        var step = Array.Find(steps, step => step.star >= slot.star_ && step.maxlevel > slot.level_) ?? throw new Refusal(ErrorCodes.Ec_Already_Handled);
        var left = holdings.Take(player, Stone(step.stoneid), step.firstmaxstone);
        (slot.star_, slot.level_, slot.stonequantity_) = (step.star, (byte)(slot.level_ + 1), slot.stonequantity_ + step.firstmaxstone);
        // Replaces the whole row, or creates it at the first strengthening. The stones are the sum
        // of all put in so far.
        store.Change("INSERT OR REPLACE INTO slot (player, position, star, level, stones) VALUES ($1, $2, $3, $4, $5)",
            player, (int)slot.position_, (int)slot.star_, (int)slot.level_, slot.stonequantity_);
        return new StrengthenSlot.Answer(slot, step.stoneid, (int)left, holdings.Idle(player));
    }

    /// <summary>
    /// Each piece is equally likely. The choice mustn't be empty: GetInt32 throws for 0.
    /// </summary>
    private static int Any(IEnumerable<Equipment> pieces)
    {
        var ids = pieces.Select(piece => piece.getID()).ToArray();
        return ids[System.Security.Cryptography.RandomNumberGenerator.GetInt32(ids.Length)];
    }

    /// <summary>
    /// Goods of a kind already held join their pile and need no new place: with a full backpack a
    /// player can still get more of a stone he has, but not a first one of another kind.
    /// </summary>
    private void NeedRoom(long player, GoodsKind kind)
    {
        if (holdings.Idle(player) == 0 && holdings.Count(player, kind) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Backpack_Pack_Idlequantity_Not_Enough);
        }
    }
}
