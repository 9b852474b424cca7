namespace Ostrel.Game;

/// <summary>Gives a hero a piece of equipment.</summary>
public static class PutOnEquipmentTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(int equipmentID, string heroName) => GoodsAction.Instance.putOnEquipment(equipmentID, 0, heroName);
}
