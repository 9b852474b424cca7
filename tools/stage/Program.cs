/*
 * Shows one exhibit or template, either in a window that runs until it is closed or without a
 * display, stepped to its best moment and written as PNG. Arguments are cut down until only the
 * name is left; anything else prints the usage. The exit code is 0 for success or a call without
 * arguments, 1 for a failure that is reported, 2 for wrong arguments.
 */
using Ostrel.Stage;

// AnyTemplate needs a name to be created, while the usage text creates each listed type without
// arguments.
var exhibits = typeof(Exhibit).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Exhibit)) && type != typeof(AnyTemplate))
    .OrderBy(type => type.Name, StringComparer.Ordinal)
    .ToArray();

string? picture = null;
var (width, height) = (1280, 720);
if (args is ["--picture", _, _, ..])
    (picture, args) = (args[1], args[2..]);
// A size that doesn't parse stays in args, so the usage text follows and the overwritten width and
// height are never used.
if (args is [_, _] && args[1].Split('x') is [var across, var down] && int.TryParse(across, out width) && int.TryParse(down, out height))
    args = args[..1];
if (args.Length != 1 || args[0].StartsWith('-'))
{
    Console.Error.WriteLine("stage NAME [1280x720]                  opens a window with it");
    Console.Error.WriteLine("stage --picture FILE NAME [1280x720]   writes its picture as PNG, without a display");
    Console.Error.WriteLine();
    Console.Error.WriteLine("A name is that of a template, like effects/burst, or of an exhibit:");
    foreach (var type in exhibits)
        Console.Error.WriteLine($"  {type.Name,-14}{((Exhibit)Activator.CreateInstance(type)!).About}");
    return args.Length == 0 ? 0 : 2;
}

try
{
    var found = Array.Find(exhibits, type => type.Name.Equals(args[0], StringComparison.OrdinalIgnoreCase));
    var exhibit = found == null ? new AnyTemplate(args[0]) : (Exhibit)Activator.CreateInstance(found)!;
    using var window = picture == null ? Window.Open(args[0], width, height) : Window.OpenHidden(width, height);
    exhibit.Show();
    if (picture == null)
    {
        new SceneObject("Speed").Add<Speed>();
        window.Run();
        return 0;
    }
    const float step = 1 / 60f;
    for (var time = 0f; time <= exhibit.BestMoment; time += step)
        Frame.Step(step);
    Files.Replace(picture, PictureFiles.WritePng(window.Capture()));
    return 0;
}
catch (Exception failure) when (failure is WindowException or SceneFileException or FileNotFoundException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
