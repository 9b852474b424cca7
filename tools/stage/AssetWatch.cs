using System.Diagnostics;
using System.Reflection;

namespace Ostrel.Stage;

/// <summary>
/// Brings changes of the sources under assets/ to what the engine reads, and tells the exhibit on the main thread. Scenes and
/// templates ship as they are written, so these are there at once; for anything else the pack tool runs.
/// </summary>
internal sealed class AssetWatch : Component
{
    /// <summary>Editors write a file in several steps.</summary>
    private static readonly TimeSpan quiet = TimeSpan.FromSeconds(0.15);

    private readonly HashSet<string> files = new();
    private readonly string sources = Find("AssetSources");
    private FileSystemWatcher? watcher;
    private Action? changed;
    private long changedAt;

    internal static void Start(Action changed) => new SceneObject("Watch").Add<AssetWatch>().changed = changed;

    protected override void OnCreated()
    {
        watcher = new FileSystemWatcher(sources) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += Note;
        watcher.Created += Note;
        watcher.Renamed += Note;
        watcher.Deleted += Note;
    }

    protected override void OnUpdate()
    {
        string[] changes;
        lock (files)
        {
            if (files.Count == 0 || Stopwatch.GetElapsedTime(changedAt) < quiet)
            {
                return;
            }

            changes = files.ToArray();
            files.Clear();
        }

        // With a fault the old one stays on the stage.
        try
        {
            if (changes.All(IsText) ? TakeOver(changes) : Pack())
            {
                changed?.Invoke();
            }
        }
        catch (Exception failure) when (failure is SceneFileException or IOException)
        {
            EngineLog.Warning(failure.Message);
        }
    }

    protected override void OnDestroyed() => watcher?.Dispose();

    private void Note(object sender, FileSystemEventArgs change)
    {
        // Saving a file also touches its folder.
        if (Directory.Exists(change.FullPath))
        {
            return;
        }

        lock (files)
        {
            files.Add(change.Name!);
            changedAt = Stopwatch.GetTimestamp();
        }
    }

    private bool IsText(string file) => Path.GetExtension(file) is ".template" or ".scene" && File.Exists(Path.Combine(sources, file));

    private bool TakeOver(string[] changes)
    {
        foreach (var file in changes)
        {
            var target = Path.Combine(Device.AssetFolder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(Path.Combine(sources, file), target, overwrite: true);
        }

        Templates.Forget();
        var faults = changes.SelectMany(SceneReader.Check).ToArray();
        foreach (var fault in faults)
        {
            Console.Error.WriteLine(fault);
        }

        return faults.Length == 0;
    }

    /// <summary>The tool names the faults itself.</summary>
    private static bool Pack()
    {
        using var pack = Process.Start("dotnet", [Find("PackTool"), Device.AssetFolder]);
        pack.WaitForExit();
        return pack.ExitCode == 0;
    }

    private static string Find(string name) => typeof(AssetWatch).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(entry => entry.Key == name).Value!;
}
