namespace Ostrel.Game.Tests;

/// <summary>What the program writes goes into a folder of the test's own.</summary>
internal sealed class TemporaryFolder : IDisposable
{
    private readonly string old = Device.DataFolder;

    public TemporaryFolder()
    {
        Device.DataFolder = Directory.CreateTempSubdirectory("ostrel").FullName;
        PathManager.init();
    }

    public void Dispose()
    {
        Directory.Delete(Device.DataFolder, recursive: true);
        Device.DataFolder = old;
        PathManager.init();
    }
}
