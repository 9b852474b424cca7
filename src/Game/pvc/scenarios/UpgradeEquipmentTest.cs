namespace Ostrel.Game;

/// <summary>Raises the level of a piece of equipment.</summary>
public static class UpgradeEquipmentTest
{
    public static void test(int equipmentID) => GoodsAction.Instance.upgradeEquipment(equipmentID);
}
