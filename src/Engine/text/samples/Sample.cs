using System.Reflection;

namespace Ostrel.Engine;

/// <summary>
/// Named states of a window, so that it can be looked at and tried without whatever usually feeds it. The file stands beside the
/// window's template; its lines raise events, call operations and set values, as the program does when it runs.
/// </summary>
public sealed class Sample
{
    /// <summary>Stands in place of the template's ending.</summary>
    public const string Ending = ".sample";

    /// <summary>What there is without a file.</summary>
    public const string OnlyState = "";

    /// <summary>Whoever hears the messages that samples tell, as answers of a server.</summary>
    public static Action<object>? Tell { get; set; }

    /// <summary>Gives what a sample says in the language of the moment.</summary>
    public static Func<string, string> Say { get; set; } = static text => text;

    private readonly Dictionary<string, SceneLine> states = new();
    private readonly Dictionary<SceneLine, SampleCall> calls = new();
    private readonly List<string> problems = new();
    private readonly string file;
    private readonly SceneLine top;

    private Sample(string file, SceneLine top) => (this.file, this.top) = (file, top);

    /// <summary>In the file's order.</summary>
    public IEnumerable<string> States => states.Count > 0 ? states.Keys : [OnlyState];

    /// <summary>Fails with a <see cref="SceneFileException"/> that names everything that is wrong.</summary>
    public static Sample Parse(string text, string file)
    {
        var sample = new Sample(file, SceneLine.Parse(text, file));
        foreach (var part in sample.top.Below)
        {
            sample.ReadPart(part);
        }

        return sample.problems.Count == 0 ? sample : throw new SceneFileException(sample.problems);
    }

    /// <summary>What the program must be in the middle of, as the file says it behind "on"; nothing special without.</summary>
    public string GroundOf(string state) => LinesOf(state).LastOrDefault(static line => line.Word == "on")?.Rest ?? "";

    /// <summary>What must be there before the window opens.</summary>
    public void Prepare(string state)
    {
        foreach (var part in top.Below.Where(static part => part.Word == "given"))
        {
            foreach (var line in part.Below)
            {
                Run(line, null);
            }
        }

        foreach (var line in LinesOf(state).Where(static line => line.Word == "given").SelectMany(static given => given.Below))
        {
            Run(line, null);
        }
    }

    /// <summary>What happens to the open window. A routine can run it: it waits where the file says so.</summary>
    public IEnumerator Play(string state, SceneObject window)
    {
        foreach (var line in LinesOf(state).Where(static line => line.Word is not ("given" or "on")))
        {
            if (line.Word == "wait")
            {
                yield return Wait.Seconds((float)TextValue.Read(line.Rest, typeof(float)));
            }
            else
            {
                Run(line, window);
            }
        }
    }

    private void ReadPart(SceneLine part)
    {
        switch (part.Word)
        {
            case "given":
                part.Below.ForEach(ReadCall);
                break;
            case "state" when part.Rest.Length > 0 && states.TryAdd(TextValue.Unquote(part.Rest), part):
                foreach (var line in part.Below)
                {
                    ReadLine(part, line);
                }

                break;
            default:
                Report(part, $"'{part.Text}' is neither 'given' nor 'state' with a name of its own");
                break;
        }
    }

    private void ReadLine(SceneLine state, SceneLine line)
    {
        switch (line.Word)
        {
            case "given":
                line.Below.ForEach(ReadCall);
                break;
            case "on":
                break;
            case "like":
                if (states.GetValueOrDefault(TextValue.Unquote(line.Rest), state) == state)
                {
                    Report(line, $"no state '{line.Rest}' stands above");
                }

                break;
            case "wait":
                if (!float.TryParse(line.Rest, System.Globalization.CultureInfo.InvariantCulture, out _))
                {
                    Report(line, "a wait takes seconds");
                }

                break;
            default:
                ReadCall(line);
                break;
        }
    }

    private void ReadCall(SceneLine line)
    {
        try
        {
            var call = new SampleCall(line, line.Text);
            call.Check();
            calls.Add(line, call);
        }
        catch (SampleFault fault)
        {
            Report(fault.Line, fault.Message);
        }
    }

    private void Report(SceneLine line, string problem) => problems.Add($"{file}:{line.Number}: {problem}");

    /// <summary>With those of the states that it is like.</summary>
    private IEnumerable<SceneLine> LinesOf(string state)
    {
        foreach (var line in states.TryGetValue(state, out var part) ? part.Below : [])
        {
            if (line.Word != "like")
            {
                yield return line;
                continue;
            }

            foreach (var other in LinesOf(TextValue.Unquote(line.Rest)))
            {
                yield return other;
            }
        }
    }

    /// <summary>A line that fails doesn't keep the others from showing something.</summary>
    private void Run(SceneLine line, SceneObject? window)
    {
        try
        {
            calls[line].Run(window);
        }
        catch (SampleFault fault)
        {
            EngineLog.Error($"{file}:{fault.Line.Number}: {fault.Message}");
        }
        catch (Exception failure)
        {
            EngineLog.Error($"{file}:{line.Number}: {line.Text}");
            EngineLog.Exception(failure is TargetInvocationException { InnerException: { } inner } ? inner : failure);
        }
    }
}
