using System.Runtime.CompilerServices;

namespace Ostrel.Game.Tests;

/// <summary>Tests neither read nor change what the game keeps for whoever runs them.</summary>
internal static class OwnFolder
{
    [ModuleInitializer]
    internal static void Begin()
    {
        Device.DataFolder = Directory.CreateTempSubdirectory("ostrel").FullName;
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => Directory.Delete(Device.DataFolder, recursive: true);
    }
}
