/*
 * Finds where a ray enters a box by cutting it with the two faces across each axis, in the turned
 * but unscaled space that Collider.Hit prepares.
 */
namespace Ostrel.Engine;

public class BoxCollider : Collider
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
                {
                    return -1;
                }

                continue;
            }

            // From start -5 in direction 1 with half 0.5 these are 4.5 and 5.5; a negative
            // direction swaps them.
            var one = (-half - start) / ray.Direction[axis];
            var other = (half - start) / ray.Direction[axis];
            enter = Math.Max(enter, Math.Min(one, other));
            leave = Math.Min(leave, Math.Max(one, other));
        }

        // A start inside gives a negative entry, which Hit takes for a miss.
        return enter <= leave ? enter : -1;
    }
}
