namespace Ostrel.Stage;

/// <summary>Any template by its path. It stands on a green, seen from where all of it shows, and is made anew when a file under assets/ changes.</summary>
internal sealed class AnyTemplate(string path) : Exhibit
{
    private SceneObject? shown;

    public override string About => path;

    /// <summary>A window for the interface, or a thing in space.</summary>
    internal static Exhibit Of(string name)
    {
        var parts = name.Split(':', 2);
        return Templates.Load(parts[0]).GetInTree<Widget>(hiddenToo: true) != null ? new AnyWindow(parts[0], parts.ElementAtOrDefault(1)) : new AnyTemplate(name);
    }

    public override void Show()
    {
        Build();
        AssetWatch.Start(Build);
    }

    private void Build()
    {
        var copy = Templates.Load(path).Copy(path);
        shown?.ReleaseNow();
        var first = shown == null;
        shown = copy;
        var renderers = copy.GetAllInTree<Renderer>();
        if (!first || renderers.Count == 0)
        {
            return;
        }

        var bounds = renderers.Select(renderer => renderer.WorldBounds).Aggregate((all, next) => all.With(next));
        var size = Math.Max(1, bounds.Extents.Length());
        var camera = Studio.Build(default, 0, 35);
        Orbit.Around(camera, bounds.Centre, size * 3.4f);
    }
}
