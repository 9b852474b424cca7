namespace Ostrel;

/// <summary>The goods section of the game data. An activity may bring more of any of them.</summary>
[FromData]
public class GoodsData
{
    public Seed[] seeds = [];
    public FruitSmelt[] fruitSmelts = [];
    public Farm[] farms = [];
    public Equipment[] equipments = [];
    public Stone[] stones = [];
    public EquipmentUpgrade[] equipmentUpgrades = [];
    public EquipmentTransform[] equipmentTransforms = [];
    public SlotStrengthen[] slotStrengthens = [];
    public Backpack? backpack;
    public Fruit[] fruits = [];
    public PropInfo[] prop = [];

    /// <summary>Indexes smelts and equipment by id; the first record of an id wins. At the first load every table but the equipment must be there.</summary>
    public void loadEquipmentData(Dictionary<int, FruitSmelt> fruitSmeltDic, Dictionary<int, Equipment> equipmentDic, bool isInit)
    {
        if (isInit)
        {
            (string name, bool isThere)[] needed =
            [
                ("seeds", seeds.Length > 0), ("fruitSmelts", fruitSmelts.Length > 0), ("farms", farms.Length > 0), ("stones", stones.Length > 0),
                ("equipmentUpgrades", equipmentUpgrades.Length > 0), ("equipmentTransforms", equipmentTransforms.Length > 0),
                ("slotStrengthens", slotStrengthens.Length > 0), ("backpack", backpack != null), ("fruits", fruits.Length > 0), ("prop", prop.Length > 0),
            ];
            var missing = string.Join(", ", needed.Where(entry => !entry.isThere).Select(entry => entry.name));
            if (missing != "")
            {
                throw new ArgumentException("equipment.txt lacks: " + missing);
            }
        }

        foreach (var smelt in fruitSmelts)
        {
            fruitSmeltDic.TryAdd(Fruit.getID(smelt.type, smelt.level), smelt);
        }

        foreach (var equipment in equipments)
        {
            equipmentDic.TryAdd(equipment.getID(), equipment);
        }
    }
}
