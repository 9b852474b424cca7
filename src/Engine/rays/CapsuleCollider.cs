/*
 * Finds where a ray enters a capsule by trying the cylinder first and then the balls at both ends.
 */
namespace Ostrel.Engine;

/// <summary>An upright cylinder with round ends; the height includes them.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Centre;
    public float Radius = 0.5f;
    public float Height = 2;

    private protected override float Distance(Ray ray, Vector3 scale)
    {
        var radius = Radius * Math.Max(Math.Abs(scale.X), Math.Abs(scale.Z));
        // Half the part between the ball centres: 0.5 by default. A height below twice the radius
        // gives 0, and the shape is a ball.
        var straight = Math.Max(0, Math.Abs(Height * scale.Y) / 2 - radius);
        var start = new Vector3(
            ray.Origin.X - Centre.X * scale.X, ray.Origin.Y - Centre.Y * scale.Y, ray.Origin.Z - Centre.Z * scale.Z);

        var side = Enter(new Vector3(start.X, 0, start.Z), new Vector3(ray.Direction.X, 0, ray.Direction.Z), radius);
        if (side != null && Math.Abs(start.Y + ray.Direction.Y * side.Value) <= straight)
        {
            return side.Value;
        }

        // The line meets no side between the ball centres, so only a round end can be entered
        // first; if one ball is missed, the other's distance fills both places.
        var top = Enter(start - new Vector3(0, straight, 0), ray.Direction, radius);
        var bottom = Enter(start + new Vector3(0, straight, 0), ray.Direction, radius);
        return Math.Min(top ?? bottom ?? -1, bottom ?? top ?? -1);
    }

    /// <summary>Where a line enters a ball around the origin; with flat arguments, a cylinder.</summary>
    private static float? Enter(Vector3 start, Vector3 direction, float radius)
    {
        var square = Space.Dot(direction, direction);
        var half = Space.Dot(start, direction);
        var root = half * half - square * (Space.Dot(start, start) - radius * radius);
        // The smaller root is the entry. A vertical ray has a flat direction of zero, so it gets
        // null here and the balls decide.
        return square == 0 || root < 0 ? null : (-half - (float)Math.Sqrt(root)) / square;
    }
}
