namespace Ostrel;

/// <summary>The goods section of the game data.</summary>
public class GoodsData
{
    public Seed[] seeds;
    public FruitSmelt[] fruitSmelts;
    public Farm[] farms;
    public Equipment[] equipments;
    public Stone[] stones;
    public EquipmentUpgrade[] equipmentUpgrades;
    public EquipmentTransform[] equipmentTransforms;
    public SlotStrengthen[] slotStrengthens;
    public Backpack backpack;
    public Fruit[] fruits;
    public PropInfo[] prop;

    /// <summary>Indexes smelts and equipment by id; the first record of an id wins. At the first load every table but the equipment must be there.</summary>
    public void loadEquipmentData(Dictionary<int, FruitSmelt> fruitSmeltDic, Dictionary<int, Equipment> equipmentDic, bool isInit)
    {
        if (isInit)
        {
            (string name, object table)[] needed =
            [
                ("seeds", seeds), ("fruitSmelts", fruitSmelts), ("farms", farms), ("stones", stones),
                ("equipmentUpgrades", equipmentUpgrades), ("equipmentTransforms", equipmentTransforms),
                ("slotStrengthens", slotStrengthens), ("backpack", backpack), ("fruits", fruits), ("prop", prop),
            ];
            var missing = string.Join(", ", needed.Where(entry => entry.table == null).Select(entry => entry.name));
            if (missing != "")
            {
                throw new ArgumentException("equipment.txt lacks: " + missing);
            }
        }

        foreach (var smelt in fruitSmelts ?? [])
        {
            fruitSmeltDic.TryAdd(Fruit.getID(smelt.type, smelt.level), smelt);
        }

        foreach (var equipment in equipments ?? [])
        {
            equipmentDic.TryAdd(equipment.getID(), equipment);
        }
    }
}
