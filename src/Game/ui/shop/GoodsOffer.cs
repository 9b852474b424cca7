using GoodsType = Ostrel.Goods.GoodsType;

namespace Ostrel.Game;

/// <summary>Something that the shops sell, with the price of one. Without a price in spirit souls it costs diamonds only.</summary>
public sealed record GoodsOffer(string name, GoodsType type, int id, int diamonds, int spiritSouls)
{
    /// <summary>The button for as many as one can pay stays below this, whatever one owns.</summary>
    private const int MostAtOnce = 99;

    public static GoodsOffer[] seeds =>
        [.. GoodsAction.Instance.getSeeds().Select(static seed => new GoodsOffer(seed.name, GoodsType.Seed, seed.getID(), seed.diamond, seed.spiritsoul))];

    public static GoodsOffer[] stones =>
        [.. GoodsAction.Instance.getStones().Select(static stone => new GoodsOffer(stone.name, GoodsType.Stone, stone.getID(), stone.diamond, 0))];

    public static GoodsOffer[] props =>
        [.. GoodsAction.Instance.getProps().Select(static prop => new GoodsOffer(prop.name, GoodsType.Prop, prop.id, prop.diamond, prop.spiritsoul))];

    public string title => Texts.Get(name + "selfName");

    public string description => Texts.Get(name + "description");

    public int affordable => (int)Math.Clamp(PlayerManager.myPlayer.diamonds / Math.Max(1, diamonds), 1, MostAtOnce);

    public static string tooDear(string key, long price) => string.Format(Texts.Get(key), PlayerManager.myPlayer.diamonds, price);
}
