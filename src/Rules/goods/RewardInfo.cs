namespace Ostrel;

/// <summary>How a thing that players get is shown: its picture, how many, and the level of equipment.</summary>
public sealed record RewardInfo(string spriteString, int count, int level = 0, bool isMonster = false)
{
    private const string Diamonds = "zuanshitubiao", Souls = "jingpo", Chest = "TaskBaoXiang0", AnyFighter = "AnySolider";

    /// <summary>Any piece of a grade, the lowest first.</summary>
    private static readonly string[] anyEquipment = ["AnyBrone", "AnyAg", "AnyAu", "AnyBlackAu"];

    /// <summary>Tells nothing of what is in it.</summary>
    public static RewardInfo chest { get; } = new(Chest, 0);

    /// <summary>Of "any fighter" there are no facts to show.</summary>
    public bool isKnownFighter => isMonster && spriteString != AnyFighter;

    public string title => Texts.Get(isKnownFighter ? spriteString : spriteString + "selfName");

    public string description => Texts.Get(isKnownFighter ? spriteString + "Des" : spriteString + "description");

    /// <summary>None for goods that this version doesn't know.</summary>
    public static RewardInfo? of(GoodsPack goods)
    {
        var type = (Goods.GoodsType)goods.type_;
        var count = (int)Math.Clamp(goods.addedquantity_ != 0 ? goods.addedquantity_ : goods.quantity_, 0, int.MaxValue);
        switch (type)
        {
            case Goods.GoodsType.Coin:
                return (Goods.CoinType)goods.id_ switch
                {
                    Goods.CoinType.Diamond => new RewardInfo(Diamonds, count),
                    Goods.CoinType.JinPo => new RewardInfo(Souls, count),
                    _ => null,
                };
            case Goods.GoodsType.Chest:
                return ofChest(goods.id_);
            case Goods.GoodsType.VipMonster:
                var kind = goods.id_ == 0 ? null : ComputeContext.scriptDataManager?.getMonsterBasic((short)goods.id_);
                return new RewardInfo(kind?.name ?? AnyFighter, 1, isMonster: true);
            case Goods.GoodsType.Equipment when goods.id_ >= 1 && goods.id_ <= anyEquipment.Length:
                return new RewardInfo(anyEquipment[goods.id_ - 1], count, goods.id_);
        }

        var known = new Goods(type, goods.id_, count);
        return known.name == "" ? null : new RewardInfo(known.name, count, type == Goods.GoodsType.Equipment ? known.level : 0);
    }

    /// <summary>A chest's id may tell what is in it: so many fighters of any kind, or so many pieces of a grade.</summary>
    private static RewardInfo ofChest(int id)
    {
        const int fightersFrom = 29, gradeFrom = 25, numberFrom = 21, fourBits = 0xf;
        var (fighters, grade, number) = (id >>> fightersFrom, id >> gradeFrom & fourBits, id >> numberFrom & fourBits);
        return fighters > 0 ? new RewardInfo(AnyFighter, fighters, isMonster: true)
            : grade >= 1 && grade <= anyEquipment.Length && number > 0 ? new RewardInfo(anyEquipment[grade - 1], number, grade)
            : chest;
    }
}
