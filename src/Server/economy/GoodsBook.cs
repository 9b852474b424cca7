namespace Ostrel.Server;

/// <summary>A kind of goods as the wire names it.</summary>
public readonly record struct GoodsKind(Goods.GoodsType Type, int ID)
{
    public static GoodsKind Diamonds { get; } = new(Goods.GoodsType.Coin, (int)Goods.CoinType.Diamond);

    public static GoodsKind SpiritSouls { get; } = new(Goods.GoodsType.Coin, (int)Goods.CoinType.JinPo);

    /// <summary>What guilds take for technologies and fighters. Clients hear of it only in numbers.</summary>
    public static GoodsKind GuildPoints { get; } = new(Goods.GoodsType.Coin, int.MaxValue);
}

/// <summary>All kinds of goods, by the names under which the data files speak of them.</summary>
public sealed class GoodsBook
{
    private readonly Dictionary<string, GoodsKind> kinds = new() { ["diamonds"] = GoodsKind.Diamonds, ["spiritSouls"] = GoodsKind.SpiritSouls };

    public GoodsBook(GoodsData data)
    {
        foreach (var (name, kind) in data.seeds.Select(seed => (seed.name, new GoodsKind(Goods.GoodsType.Seed, seed.getID())))
            .Concat(data.fruits.Select(fruit => (fruit.name, new GoodsKind(Goods.GoodsType.Fruit, fruit.getID()))))
            .Concat(data.stones.Select(stone => (stone.name, new GoodsKind(Goods.GoodsType.Stone, stone.getID()))))
            .Concat(data.equipments.Select(piece => (piece.name, new GoodsKind(Goods.GoodsType.Equipment, piece.getID()))))
            .Concat(data.prop.Select(prop => (prop.name, new GoodsKind(Goods.GoodsType.Prop, prop.id)))))
        {
            kinds.TryAdd(name, kind);
        }
    }

    public GoodsKind this[string name] =>
        kinds.TryGetValue(name, out var kind) ? kind : throw new InvalidDataException($"There are no goods named {name}.");

    /// <summary>A reward or prize as clients show it before anybody has it.</summary>
    public static GoodsPack Show((GoodsKind Kind, int Quantity) reward) =>
        new() { type_ = (byte)reward.Kind.Type, id_ = reward.Kind.ID, quantity_ = reward.Quantity, addedquantity_ = reward.Quantity };

    /// <summary>Throws when nobody could be given that.</summary>
    public void Check(Dictionary<string, int>? goods)
    {
        foreach (var (kind, quantity) in Read(goods ?? throw new InvalidDataException("Goods are missing.")))
        {
            if (quantity <= 0)
            {
                throw new InvalidDataException($"{quantity} of {kind} can't be given.");
            }
        }
    }

    /// <summary>A reward as the data files write it.</summary>
    public IEnumerable<(GoodsKind Kind, int Quantity)> Read(Dictionary<string, int> goods) => goods.Select(entry => (this[entry.Key], entry.Value));
}
