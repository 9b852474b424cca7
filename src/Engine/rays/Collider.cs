namespace Ostrel.Engine;

/// <summary>A shape that rays hit, standing wherever its object stands at that moment. A ray that starts inside passes.</summary>
public abstract class Collider : Component
{
    private static readonly List<Collider> working = new();

    /// <summary>Tests this shape alone, also while it is off.</summary>
    public bool Hit(Ray ray, float longest, out RayHit hit)
    {
        // In the object's turned but unscaled space distances stay what they are in the world.
        var turnBack = Space.Inverse(Object.Rotation);
        var local = new Ray(Space.Rotate(turnBack, ray.Origin - Object.Position), Space.Rotate(turnBack, ray.Direction));
        var distance = Distance(local, Object.WorldScale);
        hit = new RayHit(this, ray.At(distance), distance);
        return distance >= 0 && distance <= longest;
    }

    /// <summary>The nearest shape on the given layers, one bit a layer.</summary>
    public static bool Nearest(Ray ray, float longest, out RayHit hit, int layers = -1)
    {
        hit = default;
        var found = false;
        foreach (var collider in working)
        {
            if (collider.IsOn(layers) && collider.Hit(ray, longest, out var next))
            {
                found = true;
                longest = next.Distance;
                hit = next;
            }
        }
        return found;
    }

    /// <summary>All shapes on the way, the nearest first.</summary>
    public static List<RayHit> All(Ray ray, float longest, int layers = -1)
    {
        var hits = new List<RayHit>();
        foreach (var collider in working)
        {
            if (collider.IsOn(layers) && collider.Hit(ray, longest, out var hit))
                hits.Add(hit);
        }
        return hits.OrderBy(hit => hit.Distance).ToList();
    }

    protected internal override void OnEnabled() => working.Add(this);
    protected internal override void OnDisabled() => working.Remove(this);

    /// <summary>From the ray's start to the surface; negative when the ray misses.</summary>
    private protected abstract float Distance(Ray ray, Vector3 scale);

    private bool IsOn(int layers) => (layers >> Object.Layer & 1) != 0;
}

public sealed class BoxCollider : Collider
{
    public Vector3 Centre;
    public Vector3 Size = Vector3.One;

    private protected override float Distance(Ray ray, Vector3 scale)
    {
        var enter = float.NegativeInfinity;
        var leave = float.PositiveInfinity;
        for (var axis = 0; axis < 3; axis++)
        {
            var start = ray.Origin[axis] - Centre[axis] * scale[axis];
            var half = Math.Abs(Size[axis] * scale[axis]) / 2;
            if (ray.Direction[axis] == 0)
            {
                if (Math.Abs(start) > half)
                    return -1;
                continue;
            }
            var one = (-half - start) / ray.Direction[axis];
            var other = (half - start) / ray.Direction[axis];
            enter = Math.Max(enter, Math.Min(one, other));
            leave = Math.Min(leave, Math.Max(one, other));
        }
        return enter <= leave ? enter : -1;
    }
}

/// <summary>An upright cylinder with round ends; the height includes them.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Centre;
    public float Radius = 0.5f;
    public float Height = 2;

    private protected override float Distance(Ray ray, Vector3 scale)
    {
        var radius = Radius * Math.Max(Math.Abs(scale.X), Math.Abs(scale.Z));
        var straight = Math.Max(0, Math.Abs(Height * scale.Y) / 2 - radius);
        var start = new Vector3(
            ray.Origin.X - Centre.X * scale.X, ray.Origin.Y - Centre.Y * scale.Y, ray.Origin.Z - Centre.Z * scale.Z);

        var side = Enter(new Vector3(start.X, 0, start.Z), new Vector3(ray.Direction.X, 0, ray.Direction.Z), radius);
        if (side != null && Math.Abs(start.Y + ray.Direction.Y * side.Value) <= straight)
            return side.Value;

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
        return square == 0 || root < 0 ? null : (-half - (float)Math.Sqrt(root)) / square;
    }
}
