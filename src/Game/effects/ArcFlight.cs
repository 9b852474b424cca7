namespace Ostrel.Game;

/// <summary>How skills fly: straight ahead by the nose, which always turns to the target and a little above it.</summary>
internal static class ArcFlight
{
    private const float SteepestClimb = 42;

    /// <summary>A record can be played faster, and its damage doesn't wait for what flies.</summary>
    internal static int pace => (int)FrameManager.playSpeed;

    internal static Quaternion climb(float degrees) => Space.Turn(-Math.Clamp(degrees, -SteepestClimb, SteepestClimb), 0, 0);

    internal static void fly(this SceneObject effect, Vector3 target, Quaternion climb, float step)
    {
        var here = effect.Position;
        var way = target - here;
        var turn = way == Vector3.Zero ? effect.Rotation : Space.Combine(Space.LookAlong(way), climb);
        effect.Place(VectorHelper.DistanceIgnoreY(here, target) < step ? target : here + effect.Forward * step, turn);
    }
}
