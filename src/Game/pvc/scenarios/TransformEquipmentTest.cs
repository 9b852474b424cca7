namespace Ostrel.Game;

/// <summary>Turns a piece of equipment into another one.</summary>
public static class TransformEquipmentTest
{
    public static void test(int equipmentID) => GoodsAction.Instance.transformEquipment(equipmentID);
}
