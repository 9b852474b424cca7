namespace Ostrel.Game;

// Goods: the backpack's answer, and what activities add to the game's own.
public partial class UI_TolvManager
{
    public delegate void AllGoods(List<Goods> goodsList);

    /// <summary>The backpack as the server told it last; none before that.</summary>
    private sealed class ToldGoods
    {
        public List<Goods>? List { get; set; }
    }

    /// <summary>Texts and picture of a piece of goods that an activity brought.</summary>
    public record PropAppend(List<StringPairPack> propI18NList, int goodID, int activityID);

    /// <summary>Hears the whole backpack after each answer about it.</summary>
    public AllGoods? allGood;
    public List<Goods>? allGoods { get => Session.Current.Part<ToldGoods>().List; set => Session.Current.Part<ToldGoods>().List = value; }
    public List<Goods> allSeed => (allGoods ?? []).FindAll(static goods => goods.goodsType == Goods.GoodsType.Seed);

    /// <summary>Goods of activities that the lobby has asked about, and what it learned.</summary>
    public readonly List<int> ActiviyAddPropIds = [];
    public readonly List<PropAppend> propActivityList = [];

    /// <summary>The pictures of activities.</summary>
    public readonly List<Atlas> SpecialAtlases = [];

    public void BackpackGoods(List<Goods> goodsList)
    {
        allGoods = goodsList;
        allGood?.Invoke(allGoods);
    }

    /// <summary>How to show goods that only an activity knows; none for others.</summary>
    public static NewGoodsInfoHelper? getNewGoodsListByGoodId(int goodId)
    {
        NewGoodsInfoHelper? found = null;
        foreach (var goods in _instance.propActivityList)
        {
            if (goods.goodID != goodId)
            {
                continue;
            }

            // "spriteName" also contains "Name"; the keys come from a server that counts on this order.
            string valueOf(string key) => goods.propI18NList.FindLast(pair => pair.key_.Contains(key))?.value_ ?? "";
            var atlas = _instance.SpecialAtlases.FindLast(atlas => atlas.Name.Contains(valueOf("atlas")));
            if (atlas != null)
            {
                found = new NewGoodsInfoHelper(goodId, valueOf("name"), atlas, valueOf("spriteName"), valueOf("purpose"), valueOf("description"), Goods.GoodsType.Prop);
            }
        }

        return found;
    }
}
