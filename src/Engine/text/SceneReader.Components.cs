namespace Ostrel.Engine;

// Components with their fields.
public sealed partial class SceneReader
{
    /// <summary>Components that came with a used template: naming their class changes them instead of adding another one.</summary>
    private readonly HashSet<Component> fromTemplates = new();

    private void ReadComponent(SceneObject thing, SceneLine line)
    {
        if (ComponentTypes.Find(line.Word) is not { } type)
        {
            Report(line, $"there is no component class '{line.Word}'");
            return;
        }

        if (type.Assembly != typeof(Component).Assembly && !Templates.MayName(type.Name))
        {
            Report(line, $"'{line.Word}' is out of reach");
            return;
        }

        var component = ChangedOf(thing, type) ?? thing.Add(type);
        foreach (var style in line.Below.Where(IsStyle))
        {
            ReadStyle(thing, component, style);
        }

        ReadMembers(thing, component, line.Below.Where(static field => !IsStyle(field)));
        CheckNames(component, line);
    }

    /// <summary>The template's component of this very class, or else one that is built on it.</summary>
    private Component? ChangedOf(SceneObject thing, Type type)
    {
        var ofTemplate = thing.Components.Where(fromTemplates.Contains).ToArray();
        var changed = Array.Find(ofTemplate, known => known.GetType() == type) ?? Array.Find(ofTemplate, type.IsInstanceOfType);
        if (changed != null)
        {
            fromTemplates.Remove(changed);
        }

        return changed;
    }

    private static bool IsStyle(SceneLine field) => field.Word == "Style";

    private void ReadMembers(SceneObject thing, object owner, IEnumerable<SceneLine> fields)
    {
        foreach (var field in fields)
        {
            var members = Authored.MembersOf(owner.GetType());
            if (Array.Find(members, member => member.Name == field.Word) is { } member)
            {
                ReadValue(thing, field, field.Rest, member.Type, value => member.Set(owner, value));
            }
            else
            {
                Report(field, $"{owner.GetType().Name} has no field '{field.Word}'; it has {string.Join(", ", members.Select(member => member.Name))}");
            }
        }
    }

    /// <summary>Comes before the component's own fields, which can change what the style says.</summary>
    private void ReadStyle(SceneObject thing, Component owner, SceneLine line)
    {
        if (Styles.Of(owner.GetType(), line.Rest) is { } style)
        {
            ReadMembers(thing, owner, style.Below);
        }
        else
        {
            Report(line, $"there is no style '{line.Rest}' for {owner.GetType().Name} in {Styles.FileName}");
        }
    }

    /// <summary>A style reads like a component of its class.</summary>
    private static SceneObject ReadStyles()
    {
        var holder = new SceneObject("", live: false);
        var reader = new SceneReader(holder);
        Styles.CheckColours();
        foreach (var style in Styles.All)
        {
            reader.ReadComponent(new SceneObject(style.Rest, live: false), style);
        }

        reader.Finish();
        return holder;
    }

    /// <summary>Hands the value over at once, or, when it may hold references, after everything else.</summary>
    private void ReadValue(SceneObject thing, SceneLine line, string text, Type type, Action<object?> set)
    {
        try
        {
            if (type == typeof(Handlers))
            {
                ReadCalls(thing, line, text, set);
            }
            else if (Authored.ItemOf(type) is { } item)
            {
                ReadList(thing, line, text, type, item, set);
            }
            else if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)))
            {
                references.Add(() => set(Follow(thing, line, text, type)));
            }
            else if (type.IsAssignableTo(typeof(Asset)))
            {
                set(Asset.Find(type, TextValue.Unquote(text)) ?? throw new FormatException($"there is no {type.Name} '{text}'"));
            }
            else if (Authored.IsRecord(type))
            {
                ReadRecord(thing, line, type, set);
            }
            else
            {
                set(TextValue.Read(text, type));
            }
        }
        catch (FormatException failure)
        {
            Report(line, failure.Message);
        }
    }

    /// <summary>Items stand behind the name with commas between them, or each on a line of its own; records start with a dash.</summary>
    private void ReadList(SceneObject thing, SceneLine line, string text, Type type, Type item, Action<object?> set)
    {
        var sources = SceneLine.Split(text, ',').Select(part => (Line: line, Text: part))
            .Concat(line.Below.Select(below => (Line: below, below.Text)))
            .ToList();
        var items = Array.CreateInstance(item, sources.Count);
        for (var i = 0; i < sources.Count; i++)
        {
            var place = i;
            ReadValue(thing, sources[i].Line, sources[i].Text, item, value => items.SetValue(value, place));
        }

        // References among the items are filled in later, so the list itself is made after them.
        references.Add(() => set(type.IsArray ? items : Activator.CreateInstance(type, items)));
    }

    private void ReadRecord(SceneObject thing, SceneLine line, Type type, Action<object?> set)
    {
        var record = Activator.CreateInstance(type)!;
        ReadMembers(thing, record, line.Below);
        references.Add(() => set(record));
    }

    /// <summary>
    /// A path starts at the object that holds the field, or with "/" at the file's top; "template" and a path name a shared
    /// template. A field that takes a component gets the one on that object.
    /// </summary>
    private object? Follow(SceneObject thing, SceneLine line, string text, Type type)
    {
        const string template = "template ";
        if (text == "none")
        {
            return null;
        }

        SceneObject? target;
        var wanted = "";
        if (text.StartsWith(template))
        {
            try
            {
                target = Templates.Load(text[template.Length..].Trim());
            }
            catch (SceneFileException failure)
            {
                Report(line, failure.Message);
                return null;
            }
        }
        else
        {
            target = At(thing, text);
            if (target == null && text.LastIndexOf(' ') is var end and > 0)
            {
                // Behind the path stands which of the object's components is meant.
                (target, wanted) = (At(thing, text[..end]), text[(end + 1)..]);
            }
        }

        if (target == null)
        {
            Report(line, $"nothing stands at '{text}' seen from {thing.Name}");
        }
        else if (type == typeof(SceneObject))
        {
            return target;
        }
        else if (target.Components.FirstOrDefault(wanted.Length == 0 ? type.IsInstanceOfType : component => component == Operation.ComponentOf(target, wanted)) is { } component
            && type.IsInstanceOfType(component))
        {
            return component;
        }
        else
        {
            Report(line, $"{target.Name} has no {(wanted.Length > 0 ? wanted : type.Name)}");
        }

        return null;
    }

    private SceneObject? At(SceneObject thing, string text)
    {
        var path = TextValue.Unquote(text);
        return path.StartsWith('/') ? Top.ChildByPath(path) : thing.ChildByPath(path);
    }
}
