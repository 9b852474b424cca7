namespace Ostrel.Pack;

/// <summary>The echo of a room: many short ones that overlap, a little different for each ear.</summary>
internal sealed class Room
{
    private static readonly int[] lengths = [1687, 1601, 2053, 2251, 1423, 1867];
    private static readonly int[] smearing = [241, 607, 379];
    private const int Difference = 31;

    private readonly (float[] Line, int At, float Soft)[] echoes;
    private readonly (float[] Line, int At)[] smears;
    private readonly float[] kept;

    /// <summary>The seconds are how long it takes until no more than a thousandth is left.</summary>
    internal Room(float seconds, bool right)
    {
        var shift = right ? Difference : 0;
        echoes = lengths.Select(length => (new float[length + shift], 0, 0f)).ToArray();
        smears = smearing.Select(length => (new float[length + shift], 0)).ToArray();
        kept = lengths.Select(length => MathF.Pow(0.001f, (length + shift) / (seconds * SoundClip.CommonRate))).ToArray();
    }

    internal float Next(float level)
    {
        var sum = 0f;
        for (var i = 0; i < echoes.Length; i++)
        {
            ref var echo = ref echoes[i];
            var heard = echo.Line[echo.At];
            sum += heard;

            // Walls swallow the high notes first.
            echo.Soft = heard * 0.7f + echo.Soft * 0.3f;
            echo.Line[echo.At] = level + echo.Soft * kept[i];
            echo.At = echo.At + 1 < echo.Line.Length ? echo.At + 1 : 0;
        }

        sum /= echoes.Length;
        for (var i = 0; i < smears.Length; i++)
        {
            ref var smear = ref smears[i];
            var heard = smear.Line[smear.At];
            var into = sum + heard * 0.5f;
            smear.Line[smear.At] = into;
            smear.At = smear.At + 1 < smear.Line.Length ? smear.At + 1 : 0;
            sum = heard - into * 0.5f;
        }

        return sum;
    }
}
