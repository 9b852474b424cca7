using System.Diagnostics;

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
    private FileSystemWatcher? watcher;
    private Action? changed;
    private long changedAt;

    internal static void Start(Action changed) => new SceneObject("Watch").Add<AssetWatch>().changed = changed;

    protected override void OnCreated()
    {
        watcher = new FileSystemWatcher(Sources.Folder) { IncludeSubdirectories = true, EnableRaisingEvents = true };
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

            changes = files.Where(IsSource).ToArray();
            files.Clear();
        }

        if (changes.Length == 0)
        {
            return;
        }

        // With a fault the old one stays on the stage.
        try
        {
            var texts = changes.Where(IsText).ToArray();
            if (TakeOver(texts) && (texts.Length == changes.Length || Pack()))
            {
                Templates.Forget();
                Atlas.Forget();
                Texts.Forget();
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

    /// <summary>Editors leave hidden files, copies and half-written ones beside the one that they save, and take them away again.</summary>
    private static bool IsSource(string file) =>
        !Path.GetFileName(file).StartsWith('.') && Path.GetExtension(file) is ".template" or ".scene" or ".styles" or Sample.Ending or ".json" or ".svg" or ".png" or ".jpg" or ".model" or ".sound" or ".instrument"
        && File.Exists(Path.Combine(Sources.Folder, file));

    /// <summary>Files that the game, or the stage itself, reads as they are written.</summary>
    private static bool IsText(string file) => Path.GetExtension(file) is ".template" or ".scene" or ".styles" or Sample.Ending;

    /// <summary>Brings what was written since the last build, so that a look needs none.</summary>
    internal static void CatchUp() => Bring(Directory.GetFiles(Sources.Folder, "*", SearchOption.AllDirectories)
        .Where(static file => IsText(file) && File.GetLastWriteTimeUtc(file) > File.GetLastWriteTimeUtc(Path.Combine(Device.AssetFolder, Path.GetRelativePath(Sources.Folder, file))))
        .Select(static file => Path.GetRelativePath(Sources.Folder, file))
        .ToArray());

    private static bool TakeOver(string[] changes)
    {
        Bring(changes);
        Styles.Forget();
        Templates.Forget();
        var faults = changes.Where(static file => Path.GetExtension(file) != Sample.Ending).SelectMany(SceneReader.Check).ToArray();
        foreach (var fault in faults)
        {
            Console.Error.WriteLine(fault);
        }

        return faults.Length == 0;
    }

    private static void Bring(string[] files)
    {
        foreach (var file in files.Where(static file => Path.GetExtension(file) != Sample.Ending))
        {
            var target = Path.Combine(Device.AssetFolder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(Path.Combine(Sources.Folder, file), target, overwrite: true);
        }
    }

    /// <summary>The tool names the faults itself.</summary>
    private static bool Pack()
    {
        using var pack = Process.Start("dotnet", [Sources.PackTool, Device.AssetFolder]);
        pack.WaitForExit();
        return pack.ExitCode == 0;
    }
}
