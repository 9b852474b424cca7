using System.Runtime.CompilerServices;

namespace Ostrel.Game.Tests;

/// <summary>The game's own log is heard beside the engine's.</summary>
internal static class GameFaults
{
    [ModuleInitializer]
    internal static void Listen()
    {
        Logger.errorLogged += static line => Faults.Hear(line);
        Logger.assertionFailed += static information => Faults.Hear($"Assertion failed: {information}");
    }
}
