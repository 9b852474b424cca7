/*
 * Turns the text of a recipe into settings for the whole sound and a list of layers. Read goes
 * through the lines, each a word and a value: until the first "layer" line they set the recipe,
 * from then on the latest layer. That layer travels by reference through ReadLines and
 * ReadInstrument, so an instrument's lines land in the layer that asked for it. A line that throws
 * a FormatException becomes an entry in the caller's list of faults and reading goes on, so a
 * recipe comes back even when it has faults.
 */
namespace Ostrel.Pack;

/// <summary>How a sound is made: read from a text that the README beside the recipes explains.</summary>
internal sealed class Recipe
{
    private const float LongestRoom = 10;
    /// <summary>
    /// Also keeps instruments from reading one another without end: in a file with this ending
    /// "like" goes to Set, which refuses it as unknown.
    /// </summary>
    private const string Instrument = ".instrument";

    internal float Peak = 0.8f;
    internal float Tempo = 120;
    internal bool Stereo;

    /// <summary>How many beats a loop has; 0 for a sound that ends.</summary>
    internal float LoopBeats;
    internal float Room;
    internal float RoomSeconds = 1;
    internal readonly List<Layer> Layers = new();

    /// <summary>
    /// At a tempo of 120 a beat takes 60 / 120 = 0.5 seconds.
    /// </summary>
    internal float SecondsPerBeat => 60 / Tempo;

    /// <summary>Instruments are read through the same function, by the name that "like" gives.</summary>
    internal static Recipe Read(string file, Func<string, string?> open, List<string> faults)
    {
        var recipe = new Recipe();
        Layer? layer = null;
        // A recipe that cannot be opened counts as an empty text, and so ends up as the fault "has
        // no layer".
        recipe.ReadLines(file, open(file) ?? "", open, faults, ref layer);
        if (recipe.Layers.Count == 0)
            faults.Add($"{file}: has no layer");
        // A shorter tune is not repeated to fill the loop, and a longer one would run into its own
        // beginning. Lengths such as thirds do not add up exactly, hence the tolerance. Layers
        // without notes have 0 beats and are passed over.
        foreach (var other in recipe.Layers.Where(other => recipe.LoopBeats > 0 && other.Tune.Beats > 0 && Math.Abs(other.Tune.Beats - recipe.LoopBeats) > 0.01f))
            faults.Add($"{file}: {other.Name}: has {other.Tune.Beats} beats, but the tune loops after {recipe.LoopBeats}");
        return recipe;
    }

    private void ReadLines(string file, string text, Func<string, string?> open, List<string> faults, ref Layer? layer)
    {
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var comment = line.IndexOf("//", StringComparison.Ordinal);
            // Trim also takes the carriage return that Windows leaves at the end of a line.
            var content = (comment < 0 ? line : line[..comment]).Trim();
            if (content == "")
                continue;
            var space = content.IndexOf(' ');
            // "room 0.3 2" gives "room" and "0.3 2"; a word alone, like "stereo", has an empty
            // value.
            var (word, value) = space < 0 ? (content, "") : (content[..space], content[(space + 1)..].Trim());
            try
            {
                if (word == "layer")
                    Layers.Add(layer = new Layer { Name = value });
                else if (layer == null)
                    Set(word, value);
                else if (word == "like" && !file.EndsWith(Instrument, StringComparison.Ordinal))
                    ReadInstrument(value, open, faults, ref layer);
                else
                    Set(layer, word, value);
            }
            catch (FormatException failure)
            {
                faults.Add($"{file}:{number}: {word}: {failure.Message}");
            }
        }
    }

    private void ReadInstrument(string name, Func<string, string?> open, List<string> faults, ref Layer? layer)
    {
        var file = $"sounds/instruments/{name}{Instrument}";
        // The throw comes before any line is read, so a missing instrument is noted at the "like"
        // line, while faults inside an instrument are noted with its own file and line. Settings
        // after "like" replace those of the instrument, but notes are added to its notes.
        ReadLines(file, open(file) ?? throw new FormatException($"there is no instrument '{name}'"), open, faults, ref layer);
    }

    private void Set(string word, string value)
    {
        switch (word)
        {
            case "peak":
                Peak = Between(value, 0, 1);
                break;
            case "tempo":
                Tempo = Between(value, 20, 400);
                break;
            case "loops":
                LoopBeats = Between(value, 1, 1000);
                break;
            case "stereo":
                Stereo = true;
                break;
            case "room":
                (Room, RoomSeconds) = Pair(value, 1);
                // Tone and echo share one line: "0.3 2" adds the echo at 0.3 and lets it last 2
                // seconds, and "0.3" alone lasts 1 second.
                if (Room < 0 || RoomSeconds is < 0.01f or > LongestRoom)
                    throw new FormatException($"takes how much and for how many seconds, up to {LongestRoom}");
                break;
            default:
                throw new FormatException("is unknown; before the first layer stand peak, tempo, loops, stereo and room");
        }
    }

    private static void Set(Layer layer, string word, string value)
    {
        switch (word)
        {
            case "wave":
                // The place in this array is cast to the enum, so the values of Wave have to run
                // from 0 without gaps: "saw" is found at 2, which is Wave.Saw.
                var waves = Enum.GetNames<Wave>().Select(static name => name.ToLowerInvariant()).ToArray();
                layer.Wave = Array.IndexOf(waves, value) is var wave and >= 0
                    ? (Wave)wave
                    : throw new FormatException($"'{value}' is none of {string.Join(", ", waves)}");
                break;
            case "overtones":
                // The first number is the strength of the tone itself, the next that of twice its
                // pitch, and so on: "1 0 0.5" adds three times the pitch at half strength.
                layer.Overtones = value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Curve.Number).ToArray();
                break;
            case "pitch":
                // A word with a letter in it is read as a note, so "a4" and "440" mean the same
                // pitch.
                layer.Pitch = new Curve(value, static word => word.Any(char.IsLetter) ? Tune.PitchOf(word) : Curve.Number(word), byRatio: true);
                break;
            case "bend":
                layer.Bend = new Curve(value, Curve.Number);
                break;
            case "shape":
                layer.Shape = new Curve(value, Curve.Number);
                break;
            case "volume":
                layer.Volume = Between(value, 0, 2);
                break;
            case "release":
                // Tone divides by the release, so it must stay above 0.
                layer.Release = Between(value, 0.005f, 10);
                break;
            case "below":
                layer.Below = new Curve(value, Curve.Number, byRatio: true);
                break;
            case "above":
                layer.Above = new Curve(value, Curve.Number, byRatio: true);
                break;
            case "ring":
                var ratio = value.Split(' ', 2);
                layer.RingRatio = Between(ratio[0], 0.01f, 50);
                layer.Ring = new Curve(ratio.Length > 1 ? ratio[1] : "1", Curve.Number);
                break;
            case "tremble":
                (layer.TrembleSpeed, layer.TrembleDepth) = Pair(value, 0.2f);
                break;
            case "spread":
                layer.Spread = Between(value, 0, 100);
                break;
            case "grit":
                layer.Grit = Between(value, 0, 1);
                break;
            case "side":
                layer.Side = Between(value, -1, 1);
                break;
            case "at":
                // "0.5*0.8 1" becomes two moments: at 0.5 seconds with loudness 0.8, and at 1
                // second with loudness 1.
                layer.Moments = value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static moment => Pair(moment.Replace('*', ' '), 1)).ToArray();
                // A time below 0 would become a negative index when the layers are mixed.
                if (layer.Moments.Length == 0 || layer.Moments.Any(static moment => moment.Time < 0))
                    throw new FormatException("takes seconds from 0 on");
                break;
            case "notes":
                layer.Tune.Add(value);
                break;
            default:
                throw new FormatException("is unknown in a layer");
        }
    }

    /// <summary>
    /// Both ends are allowed. A NaN fails both comparisons and is refused too.
    /// </summary>
    private static float Between(string word, float least, float most) => Curve.Number(word) is var number && number >= least && number <= most
        ? number
        : throw new FormatException($"takes a number from {least} to {most}");

    private static (float, float) Pair(string value, float otherwise)
    {
        var words = value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return words.Length is 1 or 2
            ? (Curve.Number(words[0]), words.Length > 1 ? Curve.Number(words[1]) : otherwise)
            : throw new FormatException("takes one number or two");
    }
}
