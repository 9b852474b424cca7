/*
 * Reads a curve from text and gives its value at a moment. The constructor turns the points into
 * two parallel arrays and refuses text that At could not work with; At then finds the stretch
 * around the moment and interpolates.
 */
using System.Globalization;

namespace Ostrel.Pack;

/// <summary>A value that changes over time, written as "1 0.4@0.1 0@0.5": 1 at the start, 0.4 after a tenth of a second, 0 after half a one.</summary>
internal sealed class Curve
{
    private readonly float[] times;
    private readonly float[] values;

    /// <summary>Pitches are heard as steps of equal ratio, so curves between them bend.</summary>
    private readonly bool byRatio;

    internal float End => times[^1];
    internal float Last => values[^1];

    internal Curve(string text, Func<string, float> read, bool byRatio = false)
    {
        var points = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(point => point.Split('@')).ToArray();
        if (points.Length == 0 || points[0].Length != 1 || points.Skip(1).Any(static point => point.Length != 2))
        {
            throw new FormatException("takes a value, and value@seconds for each change");
        }

        values = points.Select(point => read(point[0])).ToArray();
        times = points.Select(static point => point.Length == 1 ? 0 : Number(point[1])).ToArray();
        // Equal times are refused as well, because At divides by the distance between neighbours.
        if (times.Zip(times.Skip(1)).Any(static pair => pair.First >= pair.Second))
        {
            throw new FormatException("needs its changes in the order of time");
        }

        this.byRatio = byRatio;
        // The ratio of two neighbours is raised to a power in At, which needs both above 0.
        if (byRatio && values.Any(static value => value <= 0))
        {
            throw new FormatException("takes values above 0");
        }
    }

    internal static float Number(string word) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new FormatException($"'{word}' is no number");

    internal float At(float seconds)
    {
        for (var i = 1; i < times.Length; i++)
        {
            if (seconds >= times[i])
            {
                continue;
            }

            var part = (seconds - times[i - 1]) / (times[i] - times[i - 1]);
            return byRatio ? values[i - 1] * MathF.Pow(values[i] / values[i - 1], part) : values[i - 1] + (values[i] - values[i - 1]) * part;
        }

        // After the last change its value holds.
        return values[^1];
    }
}
