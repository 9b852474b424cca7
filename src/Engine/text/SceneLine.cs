namespace Ostrel.Engine;

/// <summary>A line of a scene or template file with the lines that are indented below it.</summary>
internal sealed class SceneLine(string file, int number, int indent, string word, string rest)
{
    /// <summary>Where faults of this line are told.</summary>
    internal string Place => $"{file}:{number}";
    internal int Number => number;
    private int Indent => indent;

    /// <summary>The line's first word.</summary>
    internal string Word => word;

    /// <summary>What follows the first word.</summary>
    internal string Rest => rest;
    internal string Text => rest.Length == 0 ? word : $"{word} {rest}";
    internal List<SceneLine> Below { get; } = new();

    /// <summary>Reads a whole file into one line above all others.</summary>
    internal static SceneLine Parse(string text, string file)
    {
        var top = new SceneLine(file, 0, -1, "", "");
        var open = new Stack<SceneLine>();
        open.Push(top);
        var problems = new List<string>();
        var number = 0;
        foreach (var raw in text.TrimStart('\uFEFF').Split('\n'))
        {
            number++;
            var content = WithoutComment(raw).TrimEnd();
            var indent = content.Length - content.TrimStart(' ').Length;
            if (indent == content.Length)
            {
                continue;
            }

            if (content[indent] == '\t')
            {
                problems.Add($"{file}:{number}: indent with spaces, not with tabs");
                continue;
            }

            while (open.Peek().Indent >= indent)
            {
                open.Pop();
            }

            var above = open.Peek();
            var space = content.IndexOf(' ', indent);
            var line = space < 0
                ? new SceneLine(file, number, indent, content[indent..], "")
                : new SceneLine(file, number, indent, content[indent..space], content[space..].TrimStart());
            if (above.Below.Count > 0 && above.Below[^1].Indent != indent)
            {
                problems.Add($"{file}:{number}: this line stands neither below the one before nor beside it");
            }

            above.Below.Add(line);
            open.Push(line);
        }

        return problems.Count == 0 ? top : throw new SceneFileException(problems);
    }

    /// <summary>Cuts a list at its commas; those between quotes belong to the text.</summary>
    internal static List<string> Split(string list, char separator)
    {
        var parts = new List<string>();
        var start = 0;
        var quoted = false;
        for (var i = 0; i <= list.Length; i++)
        {
            if (i < list.Length && list[i] == '"' && (i == 0 || list[i - 1] != '\\'))
            {
                quoted = !quoted;
            }

            if (i < list.Length && (quoted || list[i] != separator))
            {
                continue;
            }

            var part = list[start..i].Trim();
            if (part.Length > 0)
            {
                parts.Add(part);
            }

            start = i + 1;
        }

        return parts;
    }

    /// <summary>A comment starts with two slashes behind a blank, so addresses are safe.</summary>
    private static string WithoutComment(string line)
    {
        var quoted = false;
        for (var i = 0; i < line.Length; i++)
        {
            if (line[i] == '"' && (i == 0 || line[i - 1] != '\\'))
            {
                quoted = !quoted;
            }
            else if (!quoted && line[i] == '/' && i + 1 < line.Length && line[i + 1] == '/' && (i == 0 || line[i - 1] == ' '))
            {
                return line[..i];
            }
        }

        return line;
    }
}
