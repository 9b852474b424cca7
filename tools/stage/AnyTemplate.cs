namespace Ostrel.Stage;

/// <summary>
/// Any template by its path. Things in space stand on a green, seen from where all of them shows; the template is made anew when
/// a file under assets/ changes. Windows fill the interface.
/// </summary>
internal sealed class AnyTemplate(string path) : Exhibit
{
    private SceneObject? shown;

    public override string About => path;

    public override void Show()
    {
        Build();
        AssetWatch.Start(() =>
        {
            Templates.Forget();
            Atlas.Forget();
            Texts.Forget();
            Build();
        });
    }

    private void Build()
    {
        var template = Templates.Load(path);
        var isFlat = template.GetInTree<Widget>(hiddenToo: true) != null;
        var copy = template.Copy(path, isFlat ? InterfaceRoot.Main.Object : null);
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
