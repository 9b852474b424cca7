/*
 * Checks how the audio settings live in their file: written with the defaults at the first start,
 * written again by each accepted change, and left alone by reading. The configurator is kept
 * between uses, so forget runs before and after each test to make the next access read the file
 * anew.
 */
namespace Ostrel.Game.Tests;

public sealed class AudioConfiguratorTests : IDisposable
{
    private const string Defaults = """{"background_":true,"sound_":true,"voip_":true,"level":3}""";

    private readonly TemporaryFolder folder = new();

    public AudioConfiguratorTests() => AudioConfigurator.forget();

    public void Dispose()
    {
        folder.Dispose();
        AudioConfigurator.forget();
    }

    private static string Path => PathManager.getPersistentPathName("audio.cfg");

    [Fact]
    public void The_first_start_writes_the_file_and_each_change_keeps_it()
    {
        var settings = AudioConfigurator.Instance;
        Assert.Equal(Defaults, File.ReadAllText(Path));

        List<string> heard = [];
        settings.onBackgroundEvent += on => heard.Add(on + File.ReadAllText(Path));
        settings.ParticlesLevel = 2;
        settings.ParticlesLevel = 4;
        settings.Background = false;
        // The level of 4 leaves no trace, so the 3 of the defaults has become 2. The event comes
        // once, for the music alone, and only after the file holds the new value.
        Assert.Equal("False" + Defaults.Replace("\"background_\":true", "\"background_\":false").Replace("3", "2"), Assert.Single(heard));
    }

    /// <summary>
    /// Missing names keep their defaults, unknown ones and text behind the first object are passed
    /// over, and what can't be read counts as nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"sound_":false}""", true, false, 3)]
    [InlineData("""{"level":7,"other":1} rest of a longer text}""", true, true, 7)]
    [InlineData("", true, true, 3)]
    [InlineData("no settings", true, true, 3)]
    public void Whatever_the_file_holds_gives_settings_and_stays_as_it_is(string text, bool music, bool sound, int level)
    {
        File.WriteAllText(Path, text);
        var settings = AudioConfigurator.Instance;
        Assert.Equal((music, sound, level), (settings.Background, settings.Sound, settings.ParticlesLevel));
        Assert.Equal(text, File.ReadAllText(Path));
    }
}
