namespace Ostrel.Game;

// What the VIP levels bring: something every day, and a pack once.
public partial class VipInfoHelper
{
    /// <summary>The game's own table holds until the server has told another.</summary>
    private VipInfoPack table = LocalProfile.load().vipGifts;

    /// <summary>Of the equipment in a level's pack.</summary>
    public static Equipment.EquipmentLevel GradeOf(int level) => Equipment.gradeOfVip(level);

    public IEnumerable<GoodsPack> EachDayGift(int level) =>
    [
        .. present(Goods.GoodsType.Prop, (int)(level == VipMaxLv ? PropInfo.PropID.HighFertilizer : PropInfo.PropID.Fertilizer), table.dailymanure_[level]),
        .. present(Goods.GoodsType.Prop, (int)PropInfo.PropID.ProphsyCard, table.dailyprophesycard_[level]),
    ];

    /// <summary>Nobody knows yet which fighters and pieces it will be.</summary>
    public IEnumerable<GoodsPack> VGift(int level) =>
    [
        .. Enumerable.Repeat(new GoodsPack { type_ = (byte)Goods.GoodsType.VipMonster }, table.sendmonster_[level]),
        .. present(Goods.GoodsType.Equipment, (int)GradeOf(level), table.sendequipment_[level]),
        .. present(Goods.GoodsType.Coin, (int)Goods.CoinType.JinPo, table.sendspiritsoul_.ElementAtOrDefault(level)),
        .. present(Goods.GoodsType.Prop, (int)PropInfo.PropID.ProphsyCard, table.sendprophesycard_[level]),
    ];

    /// <summary>Shows a gift, and says what it is.</summary>
    public static void InitRewardListAndShowItem(GoodsPack eachGoodsPack, ItemMailRewardGoodCtl ctlGood)
    {
        ctlGood.ShowUI(RewardInfo.of(eachGoodsPack));
    }

    private static IEnumerable<GoodsPack> present(Goods.GoodsType type, int id, int amount) =>
        amount > 0 ? [new GoodsPack { type_ = (byte)type, id_ = id, addedquantity_ = amount }] : [];
}
