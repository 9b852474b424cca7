using System.Diagnostics;
using System.Reflection;

namespace Ostrel.Stage;

/// <summary>Packs the sources under assets/ again when one of them changes, and tells the exhibit on the main thread.</summary>
internal sealed class AssetWatch : Component
{
    /// <summary>Editors write a file in several steps.</summary>
    private static readonly TimeSpan quiet = TimeSpan.FromSeconds(0.15);

    private FileSystemWatcher? watcher;
    private Action? changed;
    private long changedAt;

    internal static void Start(Action changed) => new SceneObject("Watch").Add<AssetWatch>().changed = changed;

    protected override void OnCreated()
    {
        watcher = new FileSystemWatcher(Find("AssetSources")) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += (_, _) => Note();
        watcher.Created += (_, _) => Note();
        watcher.Renamed += (_, _) => Note();
        watcher.Deleted += (_, _) => Note();
    }

    protected override void OnUpdate()
    {
        var at = Interlocked.Read(ref changedAt);
        if (at == 0 || Stopwatch.GetElapsedTime(at) < quiet)
            return;
        Interlocked.Exchange(ref changedAt, 0);
        using var pack = Process.Start("dotnet", [Find("PackTool"), Device.AssetFolder]);
        pack.WaitForExit();
        try
        {
            // With a fault the old one stays on the stage; the tool has named it.
            if (pack.ExitCode == 0)
                changed?.Invoke();
        }
        catch (SceneFileException failure)
        {
            EngineLog.Warning(failure.Message);
        }
    }

    protected override void OnDestroyed() => watcher?.Dispose();

    private void Note() => Interlocked.Exchange(ref changedAt, Stopwatch.GetTimestamp());

    private static string Find(string name) => typeof(AssetWatch).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(entry => entry.Key == name).Value!;
}
