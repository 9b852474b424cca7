namespace Ostrel.Game;

/// <summary>Raises the level of a piece of equipment.</summary>
public static class UpgradeEquipmentTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(int equipmentID) => Lobby.Send(new UpgradeEquipment(LogicTime.frameCount, Lobby.Me, equipmentID));
}
