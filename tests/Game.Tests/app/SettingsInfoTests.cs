/*
 * Checks that each line of the settings file is read by itself: a setting that is missing, has no
 * colon or can't be read as a number keeps its default, while the good lines beside it count.
 */
namespace Ostrel.Game.Tests;

public sealed class SettingsInfoTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Settings_come_back_and_damaged_ones_are_as_usual()
    {
        Assert.Equal(new SettingsInfo(2, 1, 1, 1, 1), GetSettingsInfo.LoadAndProcressFile("SettingsInfo"));

        File.WriteAllText(PathManager.getPersistentPathName("SettingsInfo"), "particleCountQua:3\n\nvolumeChat:0.5\nvolumeVibrate\nvolumeGroundMusic:loud\n");
        Assert.Equal(new SettingsInfo(3, 1, 1, 0.5f, 1), GetSettingsInfo.LoadAndProcressFile("SettingsInfo"));
    }
}
