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
            {
                hits.Add(hit);
            }
        }

        return hits.OrderBy(hit => hit.Distance).ToList();
    }

    protected internal override void OnEnabled() => working.Add(this);
    protected internal override void OnDisabled() => working.Remove(this);

    /// <summary>From the ray's start to the surface; negative when the ray misses.</summary>
    private protected abstract float Distance(Ray ray, Vector3 scale);

    private bool IsOn(int layers) => (layers >> Object.Layer & 1) != 0;
}
