namespace Ostrel.Engine;

// What events call, and the names that only a check looks up.
public sealed partial class SceneReader
{
    /// <summary>Checks ask more than loading does: a missing text or picture must not keep a window shut.</summary>
    [ThreadStatic]
    private static bool checking;

    /// <summary>Calls stand below the event's name, one a line: the path of an object, class and operation, and constants.</summary>
    private void ReadCalls(SceneObject thing, SceneLine line, string text, Action<object?> set)
    {
        var handlers = new Handlers();
        if (text.Length > 0)
        {
            ReadCall(thing, line, text, handlers);
        }

        foreach (var below in line.Below)
        {
            ReadCall(thing, below, below.Text, handlers);
        }

        set(handlers);
    }

    private void ReadCall(SceneObject thing, SceneLine line, string text, Handlers handlers)
    {
        var words = SceneLine.Split(text, ' ');
        if (words.Count < 2)
        {
            Report(line, $"'{text}' should be an object's path, an operation and its constants");
            return;
        }

        var call = new Call { Operation = words[1], Constants = words.Skip(2).ToArray() };
        handlers.Calls.Add(call);
        references.Add(() =>
        {
            call.Target = (SceneObject?)Follow(thing, line, words[0], typeof(SceneObject));
            if (call.Target != null && (call.Fault() ?? (checking ? Operation.NameFault(call.Target, call.Operation, call.Constants) : null)) is { } fault)
            {
                Report(line, fault);
            }
        });
    }

    private void CheckNames(object owner, SceneLine line)
    {
        if (!checking || owner is not INamesThings naming)
        {
            return;
        }

        references.Add(() =>
        {
            foreach (var field in line.Below)
            {
                if (naming.Fault(field.Word, TextValue.Unquote(field.Rest)) is { } fault)
                {
                    Report(field, fault);
                }
            }
        });
    }
}
