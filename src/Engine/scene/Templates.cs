namespace Ostrel.Engine;

/// <summary>
/// Objects to copy from. Each is one shared object with an id, a placement and an active flag, but it does not live: none of
/// its hooks run, it is not drawn and no look-up in the scenes finds it.
/// </summary>
public static class Templates
{
    private const string Ending = ".template";

    private static readonly Dictionary<string, SceneObject> loaded = new();

    /// <summary>Paths by names, for each folder in which somebody looked for one.</summary>
    private static readonly Dictionary<string, Dictionary<string, string>> found = new();
    private static readonly Stack<string> loading = new();

    /// <summary>Where the template that is being parsed comes from; none for packaged ones.</summary>
    private static Bundle? source;

    /// <summary>The template of the file "{path}.template" among the packaged files.</summary>
    public static SceneObject Load(string path) => Load(path, null);

    /// <summary>The path of the template of that name that lies anywhere below a packaged folder; none when there is none.</summary>
    public static string? Find(string folder, string name)
    {
        if (!found.TryGetValue(folder, out var paths))
        {
            found.Add(folder, paths = new());
            var root = Path.Combine(Device.AssetFolder, folder);
            foreach (var file in Directory.Exists(root) ? Directory.EnumerateFiles(root, "*" + Ending, SearchOption.AllDirectories) : [])
            {
                var path = Path.GetRelativePath(Device.AssetFolder, file).Replace(Path.DirectorySeparatorChar, '/');
                paths.TryAdd(Path.GetFileNameWithoutExtension(path), path[..^Ending.Length]);
            }
        }

        return paths.GetValueOrDefault(name);
    }

    /// <summary>The same over some frames.</summary>
    public static Request<SceneObject> LoadLater(string path)
    {
        SceneLine? text = null;
        return new Request<SceneObject>(() => text = SceneReader.ReadLines(path + Ending), () => Load(path, text));
    }

    /// <summary>Makes a template out of a text in the form of a template file, for instance one that lies in a bundle.</summary>
    public static SceneObject Parse(string text, string fileName, Bundle? source = null) =>
        From(source, () => SceneReader.BuildTemplate(fileName, SceneLine.Parse(text, fileName)));

    /// <summary>Forgets the loaded ones, so that changed files are read again. Copies and references stay as they are.</summary>
    public static void Forget()
    {
        loaded.Clear();
        found.Clear();
    }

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
            throw new SceneFileException([$"{path}{Ending} uses itself"]);
        }

        loading.Push(path);
        try
        {
            var file = path + Ending;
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
