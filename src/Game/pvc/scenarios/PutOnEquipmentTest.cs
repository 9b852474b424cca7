namespace Ostrel.Game;

/// <summary>Gives a hero a piece of equipment.</summary>
public static class PutOnEquipmentTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(int equipmentID, string heroName) => Lobby.Send(new PutOnEquipment(Lobby.Me, equipmentID, 0, heroName));
}
