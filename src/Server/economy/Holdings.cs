namespace Ostrel.Server;

/// <summary>What players own, and every way in which it changes. What isn't there can't be taken.</summary>
public sealed class Holdings(Store store, Economy economy)
{
    /// <summary>What stands with the player himself, and the refusal for who has too little of it.</summary>
    private static readonly Dictionary<GoodsKind, (string Column, int Refusal)> currencies = new()
    {
        [GoodsKind.Diamonds] = ("diamonds", ErrorCodes.Ec_Diamond_Not_Enough),
        [GoodsKind.SpiritSouls] = ("spirit_souls", ErrorCodes.Ec_Spiritsoul_Not_Enough),
        [GoodsKind.GuildPoints] = ("guild_points", ErrorCodes.Ec_Goods_Not_Enough),
    };

    public long Diamonds(long player) => Count(player, GoodsKind.Diamonds);

    public long SpiritSouls(long player) => Count(player, GoodsKind.SpiritSouls);

    public long GuildPoints(long player) => Count(player, GoodsKind.GuildPoints);

    /// <summary>Fighters that are the player's for good.</summary>
    public LinkedList<short> Fighters(long player) =>
        new(store.List("SELECT kind FROM fighter WHERE player = $1 ORDER BY kind", row => row.GetInt16(0), player));

    /// <summary>Those that he may try out for a while.</summary>
    /// <param name="late">So many seconds after its end a trial still counts.</param>
    public List<FreeTryMonsterPack> Trials(long player, int late = 0) => store.List(
        "SELECT kind, until FROM trial_fighter WHERE player = $1 AND until > $2 ORDER BY kind",
        row => new FreeTryMonsterPack { mid_ = row.GetInt16(0), secondleft_ = (int)(row.GetInt64(1) - Clock.Seconds) }, player, Clock.Seconds - late);

    public void GiveTrial(long player, int kind, int seconds) =>
        store.Change("INSERT OR REPLACE INTO trial_fighter (player, kind, until) VALUES ($1, $2, $3)", player, kind, Clock.Seconds + seconds);

    /// <summary>A fighter for good; false when the player has it.</summary>
    public bool GiveFighter(long player, int kind) => store.Change("INSERT OR IGNORE INTO fighter (player, kind) VALUES ($1, $2)", player, kind) > 0;

    public long Count(long player, GoodsKind kind) => currencies.TryGetValue(kind, out var currency)
        ? store.Number($"SELECT {currency.Column} FROM player WHERE id = $1", player)
        : store.Number("SELECT quantity FROM goods WHERE player = $1 AND type = $2 AND id = $3", player, (int)kind.Type, kind.ID);

    /// <summary>How many kinds the backpack still takes.</summary>
    public int Idle(long player) => Math.Max(0, economy.Backpack - (int)store.Number("SELECT count(*) FROM goods WHERE player = $1", player));

    public LinkedList<GoodsPack> All(long player) => new(store.List(
        "SELECT type, id, quantity FROM goods WHERE player = $1 ORDER BY type, id",
        row => new GoodsPack { type_ = row.GetByte(0), id_ = row.GetInt32(1), quantity_ = row.GetInt64(2) }, player));

    /// <summary>Gives goods or money; the record tells what there is now, and what was added.</summary>
    public GoodsPack Give(long player, GoodsKind kind, long quantity)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(quantity, 1);
        if (currencies.TryGetValue(kind, out var currency))
        {
            store.Change($"UPDATE player SET {currency.Column} = {currency.Column} + $2 WHERE id = $1", player, quantity);
        }
        else if (kind.Type == Goods.GoodsType.VipMonster)
        {
            GiveFighter(player, kind.ID);
            return new GoodsPack { type_ = (byte)kind.Type, id_ = kind.ID, quantity_ = 1, addedquantity_ = 1 };
        }
        else
        {
            store.Change("INSERT INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, $4) ON CONFLICT DO UPDATE SET quantity = quantity + $4",
                player, (int)kind.Type, kind.ID, quantity);
        }

        return new GoodsPack { type_ = (byte)kind.Type, id_ = kind.ID, quantity_ = Count(player, kind), addedquantity_ = quantity };
    }

    public LinkedList<GoodsPack> Give(long player, IEnumerable<(GoodsKind Kind, int Quantity)> goods) =>
        new([.. goods.Select(entry => Give(player, entry.Kind, entry.Quantity))]);

    /// <summary>Takes goods or money, or refuses; tells what is left.</summary>
    public long Take(long player, GoodsKind kind, long quantity)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(quantity);
        var isMoney = currencies.TryGetValue(kind, out var currency);
        var left = Count(player, kind) - quantity;
        if (left < 0)
        {
            throw new Refusal(isMoney ? currency.Refusal : ErrorCodes.Ec_Goods_Not_Enough);
        }

        if (isMoney)
        {
            store.Change($"UPDATE player SET {currency.Column} = {currency.Column} - $2 WHERE id = $1", player, quantity);
        }
        else if (left == 0)
        {
            store.Change("DELETE FROM goods WHERE player = $1 AND type = $2 AND id = $3", player, (int)kind.Type, kind.ID);
        }
        else
        {
            store.Change("UPDATE goods SET quantity = $4 WHERE player = $1 AND type = $2 AND id = $3", player, (int)kind.Type, kind.ID, left);
        }

        return left;
    }
}
