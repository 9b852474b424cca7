/*
 * Turns the command line into one checked set of options. Parse reads switches singly and other
 * options together with their value, then refuses combinations that don't fit. Each refusal is an
 * ArgumentException whose message names what is wrong, so a caller gets either a usable result or
 * none.
 */
using System.Globalization;

namespace Ostrel.Play;

internal sealed record Options
{
    internal const string Usage = """
        play [--server "HOST:PORT FINGERPRINT"]                from the title on; without a server on one of its own. The fingerprint
                                                               is for a certificate that nobody else vouches for
        play --practice [--map 1v1|4v4]                        at once into battles against the computer, without an account
        play --watch [--map 1v1|4v4] [--seed N]                computers against each other, beginning with this battle
             [--picture FILE [--at SECONDS] [--size 1280x720]]   writes a picture of it as PNG, without a display
             [--lines]                                          shows how units find their ways
        --profile beside any of these                          shows the pictures a second, and writes how long each part of each frame took
                                                               below "profiler" in the user's folder, for tools/bench
        """;

    internal bool Watch { get; private set; }
    internal bool Practice { get; private set; }
    internal bool Lines { get; private set; }
    internal bool Profile { get; private set; }
    internal string? Server { get; private set; }
    internal bool FourAgainstFour { get; private set; }
    /// <summary>
    /// Without --seed the first battle has the same seed on every run.
    /// </summary>
    internal int Seed { get; private set; } = 1;
    internal string? Picture { get; private set; }
    internal int At { get; private set; } = 60;
    internal int Width { get; private set; } = 1280;
    internal int Height { get; private set; } = 720;

    internal static Options Parse(string[] arguments)
    {
        var options = new Options();
        // Steps over an option and its value together; the switches, which have no value, take one
        // step back below.
        for (var i = 0; i < arguments.Length; i += 2)
        {
            if (arguments[i] is "--watch" or "--practice" or "--profile" or "--lines")
            {
                // The |= keeps what an earlier switch set: after "--watch --lines" both are true.
                options.Watch |= arguments[i] == "--watch";
                options.Practice |= arguments[i] == "--practice";
                options.Lines |= arguments[i] == "--lines";
                options.Profile |= arguments[i] == "--profile";
                // With the loop's += 2 this moves on by one. In "--watch --seed 7" the index goes
                // from 0 to -1 and then to 1, where --seed finds its 7.
                i--;
                continue;
            }

            var value = i + 1 < arguments.Length ? arguments[i + 1] : throw new ArgumentException($"{arguments[i]} needs a value");
            switch (arguments[i])
            {
                // A map that the guard doesn't know, such as 2v2, falls to the default and is
                // reported together with its option.
                case "--map" when value is "1v1" or "4v4":
                    options.FourAgainstFour = value == "4v4";
                    break;
                case "--server":
                    options.Server = value;
                    break;
                case "--seed":
                    options.Seed = Whole(value);
                    break;
                case "--picture":
                    options.Picture = value;
                    break;
                case "--at":
                    options.At = Whole(value);
                    break;
                // Needs exactly two parts: "1280x720" fits, while "1280" or "1x2x3" end in the
                // default.
                case "--size" when value.Split('x') is [var width, var height]:
                    (options.Width, options.Height) = (Whole(width), Whole(height));
                    break;
                default:
                    throw new ArgumentException($"{arguments[i]} {value}: unknown");
            }
        }

        // Checked only when all arguments are read, so their order doesn't matter. Either --watch
        // or --picture is enough for --lines, while --server bears none of the other three.
        return options switch
        {
            { Lines: true, Watch: false, Picture: null } => throw new ArgumentException("--lines goes with --watch"),
            { Server: not null } when options.Watch || options.Practice || options.Picture != null => throw new ArgumentException("--server goes without --watch and --practice"),
            _ => options,
        };
    }

    /// <summary>
    /// Takes digits only: "60" passes, while "-5", "+5", " 5" and "1,000" are refused, as is a
    /// number beyond int such as 2147483648. The result is therefore never negative.
    /// </summary>
    private static int Whole(string value) =>
        int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : throw new ArgumentException($"{value} is no number");
}
