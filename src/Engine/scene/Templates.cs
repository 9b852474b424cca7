namespace Ostrel.Engine;

/// <summary>
/// Objects to copy from. Each is one shared object with an id, a placement and an active flag, but it does not live: none of
/// its hooks run, it is not drawn and no look-up in the scenes finds it.
/// </summary>
public static class Templates
{
    private static readonly Dictionary<string, SceneObject> loaded = new();
    private static readonly Stack<string> loading = new();

    /// <summary>Where the template that is being parsed comes from; none for packaged ones.</summary>
    private static Bundle? source;

    /// <summary>The template of the file "{path}.template" among the packaged files.</summary>
    public static SceneObject Load(string path) => Load(path, null);

    /// <summary>The same over some frames.</summary>
    public static Request<SceneObject> LoadLater(string path)
    {
        SceneLine? text = null;
        return new Request<SceneObject>(() => text = SceneReader.ReadLines(path + ".template"), () => Load(path, text));
    }

    /// <summary>Makes a template out of a text in the form of a template file, for instance one that lies in a bundle.</summary>
    public static SceneObject Parse(string text, string fileName, Bundle? source = null) =>
        From(source, () => SceneReader.BuildTemplate(fileName, SceneLine.Parse(text, fileName)));

    /// <summary>Forgets the loaded ones, so that changed files are read again. Copies and references stay as they are.</summary>
    public static void Forget() => loaded.Clear();

    /// <summary>Whether the template that is being parsed may name a component class or a packaged template.</summary>
    internal static bool MayName(string name) => source?.Allows?.Invoke(name) != false;

    private static SceneObject Load(string path, SceneLine? text)
    {
        if (source?.Get<SceneObject>(Path.GetFileName(path)) is { } near)
        {
            return near;
        }

        if (!MayName(path))
        {
            throw new SceneFileException([$"{path} is out of reach"]);
        }

        if (loaded.TryGetValue(path, out var known))
        {
            return known;
        }

        if (loading.Contains(path))
        {
            throw new SceneFileException([$"{path}.template uses itself"]);
        }

        loading.Push(path);
        try
        {
            var file = path + ".template";
            var template = From(null, () => SceneReader.BuildTemplate(file, text ?? SceneReader.ReadLines(file)));
            loaded.Add(path, template);
            return template;
        }
        finally
        {
            loading.Pop();
        }
    }

    private static SceneObject From(Bundle? bundle, Func<SceneObject> build)
    {
        var before = source;
        source = bundle;
        try
        {
            return build();
        }
        finally
        {
            source = before;
        }
    }
}
