using System.Runtime.CompilerServices;

namespace Ostrel.Game.Tests;

/// <summary>Tests neither read nor change what the game keeps for whoever runs them.</summary>
internal static class OwnFolder
{
    [ModuleInitializer]
    internal static void Begin()
    {
        var folder = Device.DataFolder = Directory.CreateTempSubdirectory("ostrel").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}
