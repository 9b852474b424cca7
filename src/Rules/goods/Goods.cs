/*
 * Holds one kind of goods with its quantity, and orders lists of them. The id packs the kind into
 * bits, and its setter spreads them over the byte fields. The constructor also looks up the name
 * in the game's tables. Sorting follows the static orderRule, which all lists share.
 */
namespace Ostrel;

/// <summary>One entry of the backpack.</summary>
public class Goods : IComparable<Goods>
{
    public enum GoodsType { Unknown, Seed, Fruit, Stone, Equipment, Prop, Coin, Chest, VipMonster }
    public enum OrderRule { Normal = 1, Upgrade = 2 }
    public enum CoinType { Unknown, Diamond, JinPo }

    /// <summary>Chosen by whoever sorts a list, before sorting.</summary>
    public static OrderRule orderRule = OrderRule.Normal;

    public byte type;
    public byte level;
    public byte position;
    public int quantity;
    public string name = "";
    public GoodsType goodsType;
    private int number;

    public Goods()
    {
    }

    public Goods(GoodsType goodsType, int id, int quantity)
    {
        // Must come before the id, whose setter reads it to decide whether to fill the position.
        this.goodsType = goodsType;
        this.id = id;
        this.quantity = quantity;
        var data = ComputeContext.scriptDataManager;
        if (data == null)
        {
            return;
        }

        // Coins, chests, VIP fighters and ids without a record end with an empty name, which
        // RewardInfo.of takes as unknown goods.
        name = goodsType switch
        {
            GoodsType.Equipment => data.getEquipment(id)?.name,
            GoodsType.Seed => data.getSeed(id)?.name,
            GoodsType.Fruit => data.getFruit(id)?.name,
            GoodsType.Stone => data.getStone(id)?.name,
            GoodsType.Prop => data.getProp(id)?.name,
            _ => null,
        } ?? "";
    }

    /// <summary>As much as a reward has brought. Its other quantity is what the account has now.</summary>
    public static Goods ofReward(GoodsPack reward) => new((GoodsType)reward.type_, reward.id_, (int)reward.addedquantity_);

    /// <summary>Writing it sets type and level, and the position when the goods type is equipment already.</summary>
    public int id
    {
        get => number;
        set
        {
            number = value;
            // For equipment, 3 << 24 | 2 << 16 | 4 gives position 3, type 2 and level 4; the casts
            // drop the higher bits.
            type = (byte)(value >> 16);
            level = (byte)value;
            if (goodsType == GoodsType.Equipment)
            {
                position = (byte)(value >> 24);
            }
        }
    }

    public int CompareTo(Goods? other)
    {
        if (other == null)
        {
            return 1;
        }

        if (orderRule == OrderRule.Upgrade)
        {
            // Operands are swapped to put the largest quantity first; entries of equal quantity
            // tie, whatever their kind.
            return other.quantity.CompareTo(quantity);
        }

        var byType = ((int)goodsType).CompareTo((int)other.goodsType);
        if (byType != 0)
        {
            return byType;
        }

        if (type != other.type)
        {
            return type < other.type ? -1 : 1;
        }

        if (level != other.level)
        {
            // Reversed against the other keys: within one type, level 4 comes before level 2.
            return level > other.level ? -1 : 1;
        }

        return position.CompareTo(other.position);
    }
}
