/*
 * Floors numbers, and vectors by component, to thousandths: -1.2345 scales to -1234.5, drops to
 * -1235 and returns as about -1.235.
 */
namespace Ostrel;

public static class MathHelper
{
    public const float kIntToFloat = 0.001f;
    public const float kFloatToInt = 1000;

    /// <summary>Rounds down to thousandths.</summary>
    public static float Floor3(float value) => (float)Math.Floor(value * kFloatToInt) * kIntToFloat;
    public static Vector3 Floor3(Vector3 vector) => new(Floor3(vector.X), Floor3(vector.Y), Floor3(vector.Z));
}
