namespace Ostrel.Bench;

/// <summary>What all painters show: the same toys at the same places, seen from the same point.</summary>
internal static class ToyField
{
    internal const int Count = 600;
    internal const int Width = 1280;
    internal const int Height = 720;
    internal const float FieldOfView = 45;

    internal static readonly Vector3 Eye = new(0, 33, -28);
    internal static readonly Vector3 LookedAt = new(0, 0, -0.3f);

    internal static (Vector3 Position, float Yaw) PlaceOf(int toy) => (new Vector3(toy % 30 * 1.8f - 26, 0, toy / 30 * 1.8f - 17), toy * 37 % 360);
}
