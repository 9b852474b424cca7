/*
 * Keeps the account's items, farm fields and slots as packs report them, and answers queries on
 * the items. The init methods replace a whole collection, while the change methods copy the
 * present one under gate, alter the copy and swap it in, so readers can walk a collection without
 * the lock. The exception is an item already held: its new quantity is written into the object
 * itself. Rewards come in through changeGoods(GoodsPack), which sends each by its type to the
 * monsters, the player's purse or the item dictionary.
 */
namespace Ostrel;

/// <summary>The backpack, the farm and the monster slots.</summary>
public partial class PlayerManager
{
    private const int CoinDiamonds = (int)Goods.CoinType.Diamond;
    private const int CoinSpiritSouls = (int)Goods.CoinType.JinPo;

    private Dictionary<long, Goods> goodsDic = [];
    private Dictionary<short, FarmPack> farmDic = [];
    private List<SlotPack> slotList = [];

    public BackpackPack? backpack;

    /// <summary>
    /// The type fills the upper 32 bits and the id is added below: type 2 with id 5 gives 2 *
    /// 4294967296 + 5 = 8589934597. An int id spans just 2^32 values, so two different pairs never
    /// share a key.
    /// </summary>
    public long getKey(Goods.GoodsType goodsType, int id) => ((long)goodsType << 32) + id;

    /// <summary>
    /// Without goods packs the account is left with no items, whereas a null backpack keeps the
    /// former one. If two packs name the same item, the later one counts.
    /// </summary>
    public void initBackPack(BackpackPack backpack, IReadOnlyCollection<GoodsPack> goodsPacks)
    {
        var goods = new Dictionary<long, Goods>();
        foreach (var pack in goodsPacks ?? [])
        {
            var type = (Goods.GoodsType)pack.type_;
            goods[getKey(type, pack.id_)] = new Goods(type, pack.id_, (int)pack.quantity_);
        }

        lock (gate)
        {
            goodsDic = goods;
        }

        this.backpack = backpack ?? this.backpack;
    }

    public void changeGoods(IEnumerable<GoodsPack> goods)
    {
        foreach (var pack in goods ?? [])
        {
            changeGoods(pack);
        }
    }

    /// <summary>Takes a reward: its quantity is what the account has now, not what was added.</summary>
    public void changeGoods(GoodsPack? goodsPack)
    {
        if (goodsPack == null)
        {
            return;
        }

        switch ((Goods.GoodsType)goodsPack.type_)
        {
            case Goods.GoodsType.VipMonster:
                // A kind that the script data does not know is passed over.
                if (ComputeContext.scriptDataManager.getMonsterBasic((short)goodsPack.id_) is { } kind)
                {
                    setCollectedMonster(kind.name);
                }

                break;
            case Goods.GoodsType.Coin:
                changePlayerAccount(goodsPack.id_, goodsPack.quantity_);
                break;
            default:
                changeGoods((Goods.GoodsType)goodsPack.type_, goodsPack.id_, (int)goodsPack.quantity_);
                break;
        }
    }

    /// <summary>Also while a record plays, whose player has a purse of his own.</summary>
    public void changePlayerAccount(int id, long quantity)
    {
        if (id == CoinDiamonds)
        {
            myPlayer.diamonds = quantity;
        }
        else if (id == CoinSpiritSouls)
        {
            myPlayer.jinPo = quantity;
        }
    }

    /// <summary>Sets the quantity of an item; 0 removes it and answers none.</summary>
    public Goods? changeGoods(Goods.GoodsType goodsType, int id, int quantity)
    {
        var key = getKey(goodsType, id);
        lock (gate)
        {
            // An item already held keeps its object, so whoever has a reference to it sees the new
            // quantity. A quantity of 0 goes on to the removal below.
            if (quantity != 0 && goodsDic.TryGetValue(key, out var item))
            {
                item.quantity = quantity;
                return item;
            }

            var goods = new Dictionary<long, Goods>(goodsDic);
            item = quantity == 0 ? null : new Goods(goodsType, id, quantity);
            if (item == null)
            {
                goods.Remove(key);
            }
            else
            {
                // Add cannot meet an existing key here: a held item with a quantity other than 0
                // has returned above.
                goods.Add(key, item);
            }

            goodsDic = goods;
            return item;
        }
    }

    public Goods? getGoods(Goods.GoodsType goodsType, int id) => goodsDic.GetValueOrDefault(getKey(goodsType, id));

    public List<Goods> getGoods() => sorted(goodsDic.Values, Goods.OrderRule.Normal);

    public List<Goods> getGoodsForSmelt() => sorted(
        goodsDic.Values.Where(item => item.goodsType == Goods.GoodsType.Fruit && ComputeContext.scriptDataManager.getFruitSmelt(item.id) != null),
        Goods.OrderRule.Normal);

    public List<Goods> getGoodsForUpgrade() => sorted(equipments().Where(item => upgradeOf(item) != null), Goods.OrderRule.Upgrade);

    /// <summary>How many kinds of equipment the account holds enough of to upgrade them.</summary>
    public int getUpgradeQuantity() => equipments().Count(static item => ComputeContext.scriptDataManager.isEnoughToUpgrade(item.level, item.quantity));

    public List<Goods> getGoodsForTransform() => sorted(equipments(), Goods.OrderRule.Normal);

    /// <summary>Position 0 stands for all.</summary>
    public List<Goods> getEquipmentByPosition(int position) => getFilterGoods(0, 0, position);

    /// <summary>The equipment that fits every criterion other than 0.</summary>
    public List<Goods> getFilterGoods(int type, int level, int position) =>
    [
        .. equipments().Where(item => (type == 0 || item.type == type) && (level == 0 || item.level == level) && (position == 0 || item.position == position)),
    ];

    public void setIdleQuantity(int quantity)
    {
        if (backpack != null)
        {
            backpack.idlequantity_ = quantity;
        }
    }

    /// <summary>
    /// Null keeps the fields as they are, an empty collection clears them.
    /// </summary>
    public void intFarms(IReadOnlyCollection<FarmPack> farms)
    {
        if (farms == null)
        {
            return;
        }

        var fields = new Dictionary<short, FarmPack>();
        foreach (var farm in farms)
        {
            fields[farm.clno_] = farm;
        }

        farmDic = fields;
    }

    public void changeFarm(FarmPack farm)
    {
        if (farm != null)
        {
            lock (gate)
            {
                farmDic = new Dictionary<short, FarmPack>(farmDic) { [farm.clno_] = farm };
            }
        }
    }

    [NoCaller("for whoever looks at all fields at once")]
    public List<FarmPack> getFarms() => [.. farmDic.Values];

    public void initSlots(IReadOnlyCollection<SlotPack> slots) => slotList = slots == null ? slotList : [.. slots];

    public void changeSlot(SlotPack slot)
    {
        if (slot != null)
        {
            lock (gate)
            {
                slotList = withChange(slotList, slot, old => old.position_ == slot.position_);
            }
        }
    }

    /// <summary>
    /// Gives out the list in place, so callers must not alter it. A later changeSlot swaps in
    /// another list and leaves this one as it was.
    /// </summary>
    public List<SlotPack> getSlots() => slotList;

    private static EquipmentUpgrade? upgradeOf(Goods item) => ComputeContext.scriptDataManager.getEquipmentUpgrade(item.level);

    private static List<Goods> sorted(IEnumerable<Goods> goods, Goods.OrderRule rule)
    {
        // The rule is a static of Goods, so it has to be set before the sort runs. The list is
        // filled right here, not lazily, so a later call with another rule cannot reorder it.
        Goods.orderRule = rule;
        return [.. goods.Order()];
    }

    /// <summary>The list with the record in the place of the one that it follows, or else at the end.</summary>
    private static List<T> withChange<T>(List<T> list, T record, Predicate<T> isOld)
    {
        // Works on a copy, since a reader may still be walking the list passed in.
        List<T> changed = [.. list];
        var index = changed.FindIndex(isOld);
        if (index < 0)
        {
            changed.Add(record);
        }
        else
        {
            changed[index] = record;
        }

        return changed;
    }

    /// <summary>
    /// The dictionary is picked at the call and the filter runs when the result is enumerated, so a
    /// swap in between does not show.
    /// </summary>
    private IEnumerable<Goods> equipments() => goodsDic.Values.Where(item => item.goodsType == Goods.GoodsType.Equipment);
}
