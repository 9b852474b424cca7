/*
 * Parses the text of a model into bones, shapes, colours and clips. Read starts Take on one file,
 * and Take calls itself at a "like" line, filling the same lists, so that later lines add to,
 * replace or remove what was taken over. Order therefore matters: a bone must stand above the
 * shapes and tracks that name it. The current file and line are kept in fields for the messages
 * that Wrong builds.
 */
using System.Globalization;

namespace Ostrel.Pack;

/// <summary>One model file with all that it takes over from the model that it is like. The format stands in assets/models/README.md.</summary>
public sealed class ModelSource
{
    public sealed record Bone(string Name, string Parent, Vector3 Joint);

    public sealed record Shape(string Group, string Bone, string Form, Vector3 Middle, Vector3 Size, string Colour, Vector3 Turn, float Top);

    /// <summary>What one bone does in a clip: evenly spaced values for a channel (pitch, yaw, roll, x, y, z, size).</summary>
    public sealed record Track(string Bone, string Channel, float[] Values);

    public sealed record Clip(string Name, float Seconds, bool Loop, List<Track> Tracks);

    private static readonly string[] channels = ["pitch", "yaw", "roll", "x", "y", "z", "size"];

    /// <summary>
    /// Set before a line is parsed, and set anew after a "like" has returned, so that messages name
    /// the right place.
    /// </summary>
    private string file = "";
    private int line;

    public List<Bone> Bones { get; } = [];
    public List<Shape> Shapes { get; } = [];
    public Dictionary<string, Vector4> Colours { get; } = [];
    public Dictionary<string, Clip> Clips { get; } = [];
    public float Scale { get; private set; } = 1;

    public static ModelSource Read(Workshop shop, string file)
    {
        var source = new ModelSource();
        source.Take(shop, file, []);
        return source;
    }

    private void Take(Workshop shop, string from, List<string> before)
    {
        // Holds only the chain of files that led here, not all that were read, so one file may be
        // taken over along two separate branches.
        if (before.Contains(from))
        {
            throw new InvalidDataException($"{from}: is like itself");
        }

        var lines = shop.ReadLines(from);
        var section = "";
        Clip? clip = null;
        for (var i = 0; i < lines.Length; i++)
        {
            var text = lines[i].Split("//")[0].TrimEnd();
            if (text.Trim() == "")
            {
                continue;
            }

            (file, line) = (from, i + 1);
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // Four spaces make a level, and a remainder is dropped: three leading spaces still
            // count as depth 0.
            var depth = text.TakeWhile(letter => letter == ' ').Count() / 4;
            if (depth == 0)
            {
                section = "";
                switch (words[0])
                {
                    case "like":
                        // Runs at this very place, so lines above it are already in the lists and
                        // those below can change what it brings.
                        Take(shop, $"models/{words[1]}.model", [.. before, from]);
                        break;
                    case "scale":
                        // Multiplied, not set: a model at 2 that is like one at 1.5 ends up at 3.
                        Scale *= Number(words[1]);
                        break;
                    case "without":
                        foreach (var group in words[1..])
                        {
                            // Removing and checking in one: a group that matches no shape so far
                            // is an error, which catches misspelt names.
                            if (Shapes.RemoveAll(shape => shape.Group == group) == 0)
                            {
                                throw Wrong("nothing is called " + group);
                            }
                        }

                        break;
                    case "bones" or "colours" or "clips":
                        section = words[0];
                        break;
                    case "shapes":
                        section = words[0];
                        if (words.Length > 1)
                        {
                            section = "shapes " + words[1];
                            // A named group starts empty, so it replaces the one taken over under
                            // that name. Plain "shapes" adds to "body" and keeps what is there.
                            Shapes.RemoveAll(shape => shape.Group == words[1]);
                        }

                        break;
                    default:
                        throw Wrong("unknown: " + words[0]);
                }

                continue;
            }

            switch (section)
            {
                case "bones":
                    // A dash stands for no parent and becomes an empty name, which ModelMaker
                    // looks for at the root.
                    Bones.Add(new Bone(words[0], words[1] == "-" ? "" : words[1], Vector(words, 2)));
                    break;
                case "colours":
                    Colours[words[0]] = Colour(words[1]);
                    break;
                case "clips" when depth == 1:
                    // A clip of the same name is replaced whole, with none of its earlier tracks.
                    // Without the word "loop" it plays to its last value.
                    clip = new Clip(words[0], Number(words[1]), words.Length > 2 && words[2] == "loop", []);
                    Clips[clip.Name] = clip;
                    break;
                case "clips":
                    if (!channels.Contains(words[1]))
                    {
                        throw Wrong($"{words[1]} is none of {string.Join(", ", channels)}");
                    }

                    // Deeper lines belong to the last clip begun in this file, so one has to stand
                    // above them; the clip of a file taken over does not count.
                    clip!.Tracks.Add(new Track(Known(words[0]), words[1], [.. words[2..].Select(Number)]));
                    break;
                default:
                    // Takes "hat" from "shapes hat", and "body" where no group is named.
                    AddShape(section.Split(' ').ElementAtOrDefault(1) ?? "body", words);
                    break;
            }
        }
    }

    private void AddShape(string group, string[] words)
    {
        // The first nine words are fixed: bone, form, three numbers for the middle, three for the
        // size, and the colour. What follows are options in any order, where the last of a kind
        // wins.
        var rest = words[9..].ToList();
        float top = 1;
        var turn = Vector3.Zero;
        while (rest.Count > 0)
        {
            switch (rest[0])
            {
                case "top":
                    top = Number(rest[1]);
                    rest.RemoveRange(0, 2);
                    break;
                case "turn":
                    turn = new Vector3(Number(rest[1]), Number(rest[2]), Number(rest[3]));
                    rest.RemoveRange(0, 4);
                    break;
                default:
                    throw Wrong("unknown: " + rest[0]);
            }
        }

        if (!Forms.Known.Contains(words[1]))
        {
            throw Wrong($"{words[1]} is none of {string.Join(", ", Forms.Known)}");
        }

        // The colour is not looked up yet, so it may be defined further down or be supplied to
        // ModelMaker.Make.
        Shapes.Add(new Shape(group, Known(words[0]), words[1], Vector(words, 2), Vector(words, 5), words[8], turn, top));
    }

    private string Known(string bone) => Bones.Exists(known => known.Name == bone) ? bone : throw Wrong("no bone is called " + bone);

    /// <summary>
    /// Looks only whether enough words are there; further ones are left to the caller, as shapes
    /// have more behind their vectors.
    /// </summary>
    private Vector3 Vector(string[] words, int first) => words.Length >= first + 3
        ? new Vector3(Number(words[first]), Number(words[first + 1]), Number(words[first + 2]))
        : throw Wrong("three numbers are missing");

    /// <summary>
    /// The invariant culture makes 0.5 read the same whatever the language of the machine.
    /// </summary>
    private float Number(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong(word + " is no number");

    /// <summary>
    /// Splits the hex number into bytes and brings them to 0 to 1: #88aa44 gives 136, 170 and 68,
    /// so about 0.53, 0.67 and 0.27, with alpha 1.
    /// </summary>
    private Vector4 Colour(string word) => word.Length == 7 && word[0] == '#' && int.TryParse(word[1..], NumberStyles.HexNumber, null, out var number)
        ? new Vector4(number >> 16, number >> 8 & 255, number & 255, 255) / 255
        : throw Wrong(word + " is no colour like #88aa44");

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can use it in a throw
    /// expression.
    /// </summary>
    private InvalidDataException Wrong(string what) => new($"{file}: line {line}: {what}");
}
