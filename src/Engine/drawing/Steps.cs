/*
 * Samples an array as a curve over 0 to 1, blending linearly between the two neighbours that Find
 * picks.
 */
namespace Ostrel.Engine;

/// <summary>Values at even steps from 0 to 1, and what lies between them.</summary>
internal static class Steps
{
    internal static float At(float[] values, float place, float none)
    {
        // Find needs two values; for one it would give step -1.
        if (values.Length < 2)
        {
            return values.Length == 0 ? none : values[0];
        }

        var (step, rest) = Find(values.Length, place);
        return values[step] + (values[step + 1] - values[step]) * rest;
    }

    internal static Vector4 At(Vector4[] values, float place, Vector4 none)
    {
        if (values.Length < 2)
        {
            return values.Length == 0 ? none : values[0];
        }

        var (step, rest) = Find(values.Length, place);
        return Vector4.Lerp(values[step], values[step + 1], rest);
    }

    private static (int Step, float Beyond) Find(int count, float place)
    {
        var exact = Math.Clamp(place, 0, 1) * (count - 1);
        // Keeps step + 1 within the array. Of 5 values, 0.6 gives 2.4, so step 2 and rest 0.4; 1
        // gives step 3 and rest 1, the last value.
        var step = Math.Min((int)exact, count - 2);
        return (step, exact - step);
    }
}
