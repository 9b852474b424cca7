namespace Ostrel.Game.Opus;

/// <summary>Sound as the codec wants it, whole numbers, and as the loudspeakers do, from -1 to 1.</summary>
public static class DataTypeHelper
{
    private const int kPCMSacleFactor = short.MaxValue;

    public static void encodePCM(ReadOnlySpan<float> data, Span<short> samples)
    {
        for (var i = 0; i < data.Length; i++)
        {
            samples[i] = (short)(Math.Clamp(data[i], -1, 1) * kPCMSacleFactor);
        }
    }

    public static void decodePCM(ReadOnlySpan<short> samples, List<float> data)
    {
        foreach (var sample in samples)
        {
            data.Add(sample / (float)kPCMSacleFactor);
        }
    }
}
