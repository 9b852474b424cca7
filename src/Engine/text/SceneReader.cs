/*
 * Turns the parsed lines of a scene or template into a tree of objects. ReadPart picks what to do
 * from a line's first word and comes back through ReadParts for the lines below it, so the tree
 * grows as the file is indented. Values that may point to other objects wait as actions in a
 * shared list, which Finish runs once after the last line. Faults gather in another list on the
 * way, so that one exception can tell many of them. Each reader builds one root and isn't used
 * again.
 */
using System.Text;

namespace Ostrel.Engine;

/// <summary>
/// Builds object trees out of scene and template files. The README beside this file shows the form. All objects, components
/// and plain values come first, in the file's order; references follow when everything they can point to exists.
/// </summary>
public sealed partial class SceneReader
{
    private readonly SceneObject root;
    private readonly List<string> problems = new();
    /// <summary>
    /// Run in the order they were added: a list's items queue theirs before the list queues its
    /// own, so it is handed over filled. An action must not add another one, since Finish is going
    /// through the list then.
    /// </summary>
    private readonly List<Action> references = new();
    private bool isTemplate;

    private SceneReader(SceneObject root) => this.root = root;

    /// <summary>Everything that is wrong in a packaged scene or template file, each with file, line and name.</summary>
    public static IReadOnlyList<string> Check(string path)
    {
        // The flag belongs to the thread, so it also reaches other readers that start on it during
        // this check. Left set, later loading there would be checked as strictly.
        checking = true;
        try
        {
            // The tree is thrown away; only the faults count. Any path that is neither the style
            // file nor ends in ".template" is read as a scene.
            _ = path == Styles.FileName ? ReadStyles() : path.EndsWith(".template") ? ReadTemplate(path) : ReadScene(path);
            return [];
        }
        catch (SceneFileException failure)
        {
            return failure.Problems;
        }
        finally
        {
            checking = false;
        }
    }

    internal static SceneObject ReadScene(string path) => BuildScene(path, ReadLines(path));
    internal static SceneObject ReadTemplate(string path) => BuildTemplate(path, ReadLines(path));

    internal static SceneLine ReadLines(string path) => Files.ReadAsset(path) is { } content
        ? SceneLine.Parse(Encoding.UTF8.GetString(content), path)
        : throw new SceneFileException([$"{path} doesn't exist"]);

    internal static SceneObject BuildScene(string path, SceneLine text)
    {
        var scene = new SceneObject(Path.GetFileNameWithoutExtension(path), live: false);
        var reader = new SceneReader(scene);
        foreach (var line in text.Below)
        {
            reader.ReadPart(scene, line);
        }

        reader.Finish();
        return scene;
    }

    internal static SceneObject BuildTemplate(string path, SceneLine text)
    {
        // Exactly one line at the top, so an empty file fails as two objects do. Taking the first
        // child further down relies on this.
        if (text.Below is not [{ Word: "object" or "use" } only])
        {
            throw new SceneFileException([$"{path}: a template is one object"]);
        }

        // Gives the template's object a parent while it is read, as ReadPart needs one to attach
        // it to.
        var holder = new SceneObject("", live: false);
        var reader = new SceneReader(holder) { isTemplate = true };
        reader.ReadPart(holder, only);
        reader.Finish();
        var template = holder.Children[0];
        // Only after Finish, because paths with a slash in front find the object through the
        // holder. A "use" that failed left no child, but then Finish has already thrown.
        template.SetParent(null, keepWorldPlacement: false);
        return template;
    }

    private void Finish()
    {
        // They run even when reading found problems, so faulty references are told together with
        // the other faults.
        foreach (var reference in references)
        {
            reference();
        }

        if (problems.Count > 0)
        {
            throw new SceneFileException(problems);
        }
    }

    /// <summary>What a path with a slash in front starts from: the scene, or the template's object.</summary>
    private SceneObject Top => isTemplate ? root.Children[0] : root;

    private void Report(SceneLine line, string problem) => problems.Add($"{line.Place}: {problem}");

    /// <summary>Reads one line of an object: a placement, a component, or an object below it.</summary>
    private void ReadPart(SceneObject thing, SceneLine line)
    {
        try
        {
            switch (line.Word)
            {
                case "object":
                    ReadObject(thing, new SceneObject(TextValue.Unquote(line.Rest), live: false), line);
                    break;
                case "use":
                    ReadUse(thing, line);
                    break;
                case "at":
                    // The object must exist already, from a line further up or from a used
                    // template; its lines are then read as if they stood there.
                    if (thing.ChildByPath(TextValue.Unquote(line.Rest)) is { } inner)
                    {
                        ReadParts(inner, line);
                    }
                    else
                    {
                        Report(line, $"{thing.Name} has nothing at '{line.Rest}'");
                    }

                    break;
                case "position":
                    thing.LocalPosition = Value<Vector3>(line);
                    break;
                case "angles":
                    thing.LocalAngles = Value<Vector3>(line);
                    break;
                case "yaw":
                    // Replaces all three angles: "yaw 90" gives (0, 90, 0), whatever an "angles"
                    // line above had set.
                    thing.LocalAngles = new Vector3(0, Value<float>(line), 0);
                    break;
                case "scale":
                    // A blank between numbers decides: "scale 2" gives (2, 2, 2), while "scale 1 2
                    // 1" sets each axis.
                    thing.LocalScale = line.Rest.Contains(' ') ? Value<Vector3>(line) : new Vector3(Value<float>(line));
                    break;
                case "layer":
                    thing.Layer = Value<int>(line);
                    break;
                case "active":
                    thing.Active = Value<bool>(line);
                    break;
                // Any other word counts as a component class, so a mistyped keyword is reported as
                // a class that doesn't exist.
                default:
                    ReadComponent(thing, line);
                    break;
            }
        }
        catch (FormatException failure)
        {
            Report(line, failure.Message);
        }
    }

    private void ReadParts(SceneObject thing, SceneLine line)
    {
        foreach (var part in line.Below)
        {
            ReadPart(thing, part);
        }
    }

    private void ReadObject(SceneObject parent, SceneObject made, SceneLine line)
    {
        made.SetParent(parent, keepWorldPlacement: false);
        ReadParts(made, line);
    }

    /// <summary>"use path" or "use path as name": a copy of a template, with what the lines below change in it.</summary>
    private void ReadUse(SceneObject parent, SceneLine line)
    {
        // Cuts at the first " as " only: "lamp as left as right" uses lamp and names the copy
        // "left as right".
        var words = line.Rest.Split(" as ", 2, StringSplitOptions.TrimEntries);
        SceneObject made;
        try
        {
            made = Templates.Load(words[0]).CopyApart();
        }
        catch (SceneFileException failure)
        {
            // The lines below are skipped, as there is no copy they could change.
            Report(line, failure.Message);
            return;
        }

        if (words.Length == 2)
        {
            made.Name = TextValue.Unquote(words[1]);
        }

        // Must come before the lines below are read, or naming a class there would add a second
        // component instead of changing the copied one.
        foreach (var component in made.GetAllInTree<Component>(hiddenToo: true))
        {
            fromTemplates.Add(component);
        }

        ReadObject(parent, made, line);
    }

    private static T Value<T>(SceneLine line) => (T)TextValue.Read(line.Rest, typeof(T));
}
