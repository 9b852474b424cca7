using System.Reflection;

namespace Ostrel.Engine.Tests;

/// <summary>
/// Compares pictures with stored ones. After a wanted change run the tests with OSTREL_STORE_PICTURES=1, look at the new
/// pictures and commit them.
/// </summary>
internal static class StoredPicture
{
    /// <summary>Graphics cards round differently, and edges may lie a little off.</summary>
    private const int ToleratedDifference = 24;
    private const double ToleratedPart = 0.004;

    private static string Folder => typeof(StoredPicture).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .First(entry => entry.Key == "StoredPictures").Value.Found();

    internal static void Same(string name, Texture picture)
    {
        var path = Path.Combine(Folder, name + ".png");
        if (Environment.GetEnvironmentVariable("OSTREL_STORE_PICTURES") == "1")
        {
            File.WriteAllBytes(path, PictureFiles.WritePng(picture));
        }

        var stored = PictureFiles.Read(File.ReadAllBytes(path)).Found();
        Assert.Equal((stored.Width, stored.Height), (picture.Width, picture.Height));

        var different = 0;
        for (var i = 0; i < stored.Pixels.Length; i += 4)
        {
            var most = 0;
            for (var channel = 0; channel < 3; channel++)
            {
                most = Math.Max(most, Math.Abs(stored.Pixels[i + channel] - picture.Pixels[i + channel]));
            }

            different += most > ToleratedDifference ? 1 : 0;
        }

        if (different <= stored.Pixels.Length / 4 * ToleratedPart)
        {
            return;
        }

        var seen = Path.Combine(Path.GetTempPath(), $"ostrel-{name}.png");
        File.WriteAllBytes(seen, PictureFiles.WritePng(picture));
        Assert.Fail($"{different} pixels differ from {name}.png; the new picture is {seen}");
    }
}
