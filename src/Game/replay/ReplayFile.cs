namespace Ostrel.Game;

/// <summary>Downloaded records on the device.</summary>
public static partial class ReplayFile
{
    public static void writeReplay(long recID, byte[] replayContent) => throw new NotImplementedException();
}
