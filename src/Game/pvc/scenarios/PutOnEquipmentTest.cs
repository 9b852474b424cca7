namespace Ostrel.Game;

/// <summary>Gives a hero a piece of equipment.</summary>
public static class PutOnEquipmentTest
{
    public static void test(int equipmentID, string heroName) => GoodsAction.Instance.putOnEquipment(equipmentID, 0, heroName);
}
