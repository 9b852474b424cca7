namespace Ostrel.Game;

/// <summary>Turns a piece of equipment into another one.</summary>
public static class TransformEquipmentTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(int equipmentID) => Lobby.Send(new TransformEquipment(LogicTime.frameCount, Lobby.Me, equipmentID));
}
