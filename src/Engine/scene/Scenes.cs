namespace Ostrel.Engine;

/// <summary>The loaded scenes and everything else at the top of the tree. What code makes there outlives the scenes.</summary>
public static class Scenes
{
    private static readonly List<SceneObject> top = new();
    private static readonly List<SceneObject> loaded = new();

    /// <summary>
    /// Loads the scene file "maps/{name}.scene" beside the loaded ones. All objects, parents, placements and fields stand
    /// before the first hook; hooks run in the file's order. The scene is one object with the file's objects below it.
    /// </summary>
    public static SceneObject Load(string name) => Open(SceneReader.ReadScene(PathOf(name)));

    /// <summary>The same over some frames. The request is done when the created hooks have run.</summary>
    public static Request<SceneObject> LoadLater(string name)
    {
        SceneLine? text = null;
        return new Request<SceneObject>(
            () => text = SceneReader.ReadLines(PathOf(name)),
            () => Open(SceneReader.BuildScene(PathOf(name), text!)));
    }

    public static void Unload(SceneObject scene) => scene.ReleaseNow();

    /// <summary>Names with "/" between them, from the top or from the top of a loaded scene; hidden objects count too.</summary>
    public static SceneObject? ByPath(string path)
    {
        var first = path.Trim('/');
        var rest = "";
        var end = first.IndexOf('/');
        if (end >= 0)
        {
            (first, rest) = (first[..end], first[(end + 1)..]);
        }

        foreach (var thing in top)
        {
            if (thing.Name == first && thing.ChildByPath(rest) is { } found)
            {
                return found;
            }

            if (loaded.Contains(thing) && thing.Child(first)?.ChildByPath(rest) is { } below)
            {
                return below;
            }
        }

        return null;
    }

    /// <summary>The first one on an active object.</summary>
    public static T? Any<T>() where T : class
    {
        foreach (var thing in top)
        {
            if (thing.GetInTree<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public static List<T> All<T>(bool hiddenToo = false) where T : class
    {
        var found = new List<T>();
        foreach (var thing in top)
        {
            if (hiddenToo || thing.Active)
            {
                thing.AddBelow(found, hiddenToo);
            }
        }

        return found;
    }

    internal static void AddTop(SceneObject thing) => top.Add(thing);

    internal static void RemoveTop(SceneObject thing)
    {
        // What goes soon after it came, like a copy that gets a parent, stands at the end.
        var place = top.LastIndexOf(thing);
        if (place >= 0)
        {
            top.RemoveAt(place);
        }

        loaded.Remove(thing);
    }

    private static string PathOf(string name) => $"maps/{name}.scene";

    private static SceneObject Open(SceneObject scene)
    {
        loaded.Add(scene);
        scene.Enter(null);
        return scene;
    }
}
