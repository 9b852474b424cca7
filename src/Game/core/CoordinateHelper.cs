namespace Ostrel.Game;

/// <summary>Points of the screen to points of the world that lie under them.</summary>
public static class CoordinateHelper
{
    private static RayHit hit_;

    /// <summary>The point under the screen point, at the height that the entity has; its own position when nothing is there.</summary>
    public static Vector3 getWorldPositionFromUI(SceneObject entity, Vector2 point, int layers) =>
        cast(point, layers) ? new Vector3(hit_.Point.X, entity.Position.Y, hit_.Point.Z) : entity.Position;

    [NoCaller("for things of the interface that stand in the world")]
    public static Vector3 getWorldPositionFromUI(SceneObject entity, float x, float y, int layers) =>
        getWorldPositionFromUI(entity, new Vector2(x, y), layers);

    public static Vector3 getWorldPositionFromScreen(Vector2 point, int layers) =>
        cast(point, layers) ? hit_.Point : Vector3.Zero;

    [NoCaller("for things of the interface that stand in the world")]
    public static Vector3 getWorldPositionFromScreen(float x, float y, int layers) =>
        getWorldPositionFromScreen(new Vector2(x, y), layers);

    private static bool cast(Vector2 point, int layers) =>
        Camera.Main is { } camera && Collider.Nearest(camera.ScreenRay(point), float.PositiveInfinity, out hit_, layers);
}
