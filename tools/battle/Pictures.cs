namespace Ostrel.Battle;

/// <summary>The field from above as picture files.</summary>
public static class Pictures
{
    public static void Write(string folder, ComputerBattle battle)
    {
        Directory.CreateDirectory(folder);
    }
}
