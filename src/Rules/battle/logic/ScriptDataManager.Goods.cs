namespace Ostrel;

/// <summary>
/// The goods table. An activity can bring further goods while screens and the battle read it, so a merge builds new
/// sections and indexes and puts them in place whole.
/// </summary>
public partial class ScriptDataManager
{
    /// <summary>Fruit smelting by fruit id.</summary>
    public Dictionary<int, FruitSmelt> fruitSmeltDic = [];

    /// <summary>Equipment by equipment id.</summary>
    public Dictionary<int, Equipment> equipmentDic = [];
    public readonly GoodsData goodsData;

    public FruitSmelt? getFruitSmelt(int fruitID) =>
        fruitSmeltDic.GetValueOrDefault(fruitID) ?? missing<FruitSmelt>("Not found fruitSmelt:fruitID={0}", fruitID);

    public Equipment? getEquipment(int equipmentID) =>
        equipmentDic.GetValueOrDefault(equipmentID) ?? missing<Equipment>("Not found equipment:equipmentID={0}", equipmentID);

    public EquipmentUpgrade? getEquipmentUpgrade(byte level) =>
        find(goodsData.equipmentUpgrades, record => record.level == level) ?? missing<EquipmentUpgrade>("Not found EquipmentUpgrade:level={0}", level);

    public EquipmentTransform? getEquipmentTransform(byte level) =>
        find(goodsData.equipmentTransforms, record => record.level == level) ?? missing<EquipmentTransform>("Not found EquipmentTransform:level={0}", level);

    /// <summary>Whether the smithy can make something out of so many fruits. It sells the stones for it.</summary>
    public bool isEnoughToSmelt(int fruitID, long quantity) => getFruitSmelt(fruitID) is { } recipe && quantity >= recipe.quantity;

    /// <summary>Whether so many equal pieces of that grade become one of the next.</summary>
    public bool isEnoughToUpgrade(byte level, long quantity) => getEquipmentUpgrade(level) is { } upgrade && quantity >= upgrade.quantity;

    public Stone? getStone(int stoneID) => find(goodsData.stones, stone => stone.getID() == stoneID) ?? missing<Stone>("Not found stone:stoneID={0}", stoneID);

    public Seed? getSeed(int seedID) => find(goodsData.seeds, seed => seed.getID() == seedID) ?? missing<Seed>("Not found seed:seedID={0}", seedID);

    public Fruit? getFruit(int fruitID) => find(goodsData.fruits, fruit => fruit.getID() == fruitID) ?? missing<Fruit>("Not found fruit:fruitID={0}", fruitID);

    public PropInfo? getProp(int propID) =>
        find(goodsData.prop, prop => prop.id == propID) ?? missing<PropInfo>("Not found prop:propID={0}", propID);

    /// <summary>Adds the goods that an activity brings. What the table already holds stays; new equipment has no battle effect.</summary>
    public void upgradeGoodsData(string jsonStr)
    {
        if (string.IsNullOrEmpty(jsonStr))
        {
            return;
        }

        var more = JsonMapper.ToObject<GoodsData>(jsonStr);
        var smelts = new Dictionary<int, FruitSmelt>(fruitSmeltDic);
        var equipments = new Dictionary<int, Equipment>(equipmentDic);
        more.loadEquipmentData(smelts, equipments, false);
        fruitSmeltDic = smelts;
        equipmentDic = equipments;

        goodsData.seeds = merge(goodsData.seeds, more.seeds, seed => seed.getID());
        goodsData.farms = merge(goodsData.farms, more.farms, farm => farm.clno);
        goodsData.stones = merge(goodsData.stones, more.stones, stone => stone.getID());
        goodsData.equipmentUpgrades = merge(goodsData.equipmentUpgrades, more.equipmentUpgrades, record => record.level);
        goodsData.equipmentTransforms = merge(goodsData.equipmentTransforms, more.equipmentTransforms, record => record.level);
        goodsData.fruits = merge(goodsData.fruits, more.fruits, fruit => fruit.getID());
        goodsData.prop = merge(goodsData.prop, more.prop, prop => prop.id);
    }

    private static T[] merge<T>(T[] old, T[] more, Func<T, int> key)
    {
        var known = old.Select(key).ToHashSet();
        return [.. old, .. more.Where(record => !known.Contains(key(record)))];
    }

    private static T? find<T>(T[] section, Predicate<T> match)
        where T : class => Array.Find(section, match);

    private static T? missing<T>(string format, int id)
        where T : class
    {
        Logger.Log(string.Format(format, id));
        return null;
    }
}
