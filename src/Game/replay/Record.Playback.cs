namespace Ostrel.Game;

// Plays a battle back through the battle logic.
public sealed partial class Record
{
    public void fixedUpdate() => throw new NotImplementedException();

    public static bool replay(Record record) => throw new NotImplementedException();

    public static void replay(byte[] context) => throw new NotImplementedException();
}
