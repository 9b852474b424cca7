namespace Ostrel.Stage;

/// <summary>
/// Pictures of windows, each state in every shape of screen and both languages: by these a window is judged. One picture for a
/// state shows them all side by side, the single ones lie in a folder of its name.
/// </summary>
internal static class Sheet
{
    private const float Step = 1 / 20f;

    /// <summary>The pictures of a state show the same one, also of what soon fades.</summary>
    private const float Moment = 0.0001f;

    /// <summary>Until what moves has come to rest.</summary>
    private const float Settling = 1;

    /// <summary>A sample that waits for longer waits for nothing.</summary>
    private const float Longest = 30;

    private static readonly (string Name, int Width, int Height)[] shapes = [("16x9", 1280, 720), ("4x3", 960, 720), ("21x9", 1680, 720)];
    private static readonly string[] languages = ["en", "zh"];

    /// <summary>How many windows had faults.</summary>
    internal static int Write(string folder, string[] windows)
    {
        var faults = 0;
        EngineLog.OnAnyThread += (_, _, kind) => faults += kind is LogKind.Error or LogKind.Exception or LogKind.Assertion ? 1 : 0;
        var faulty = 0;

        // What is drawn without a display has room for its first size only.
        using var screen = Window.OpenHidden(shapes.Max(static shape => shape.Width), shapes.Max(static shape => shape.Height));
        foreach (var path in windows)
        {
            var before = faults;
            try
            {
                Write(screen, folder, path);
            }
            catch (SceneFileException failure)
            {
                Console.Error.WriteLine(failure.Message);
                faults++;
            }

            faulty += faults > before ? 1 : 0;
        }

        return faulty;
    }

    private static void Write(Window screen, string folder, string path)
    {
        var targets = Sources.SampleOf(path).States.ToDictionary(
            static state => state,
            state => Path.Combine(folder, Path.GetFileName(path) + (state.Length > 0 ? "-" + state.Replace(' ', '-') : "")));
        var remarks = targets.Keys.ToDictionary(static state => state, static _ => new SortedDictionary<string, List<string>>(StringComparer.Ordinal));

        // Names in a battle keep the language in which it began, so all states are seen in one before the other.
        foreach (var language in languages)
        {
            Texts.Language = language;
            foreach (var (state, target) in targets)
            {
                Open(screen, path, state);
                foreach (var (name, width, height) in shapes)
                {
                    Files.Replace(FileOf(target, name, language), PictureFiles.WritePng(Photograph(screen, width, height)));
                    foreach (var remark in Remarks.On(InterfaceRoot.Main.Object).Distinct())
                    {
                        remarks[state].TryAdd(remark, []);
                        remarks[state][remark].Add($"{name}-{language}");
                    }
                }

                OpenWindow.CloseAll();
            }
        }

        foreach (var (state, target) in targets)
        {
            Join(target, remarks[state]);
        }
    }

    private static string FileOf(string target, string shape, string language) => Path.Combine(target, $"{shape}-{language}.png");

    private static void Join(string target, SortedDictionary<string, List<string>> remarks)
    {
        var pictures = languages.SelectMany(language => shapes.Select(shape => PictureFiles.Read(File.ReadAllBytes(FileOf(target, shape.Name, language)))!)).ToList();
        Files.Replace(target + ".png", PictureFiles.WritePng(Tiles.Join(pictures, shapes.Length)));
        Console.WriteLine(target + ".png");
        foreach (var (remark, where) in remarks)
        {
            Console.WriteLine($"  {remark} ({(where.Count == pictures.Count ? "everywhere" : string.Join(", ", where))})");
        }
    }

    private static void Open(Window screen, string path, string state)
    {
        screen.Draws = false;
        var window = OpenWindow.Open(path, Sources.SampleOf(path), state);
        var rested = 0f;
        for (var time = 0f; rested < Settling && time < Longest;)
        {
            // Loading takes its own time, however fast the window's runs.
            var step = Frame.Loading ? Moment : Step;
            Frame.Step(step);
            time += step;
            rested += window.Ready || !window.Alive() ? step : 0;
        }
    }

    /// <summary>A window follows the shape of the screen while it is open.</summary>
    private static Texture Photograph(Window screen, int width, int height)
    {
        screen.Resize(width, height);
        Frame.Step(Moment);
        screen.Draws = true;
        Frame.Step(Moment);
        screen.Draws = false;
        return screen.Capture();
    }
}
