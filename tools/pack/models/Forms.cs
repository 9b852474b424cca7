/*
 * Builds the triangles of a few basic bodies, which the caller then sizes, turns and moves. Make
 * picks the numbers for a form and hands them to Prism, which covers all but the ball. Prism adds
 * its flat faces through AddFace, where corners are not shared, so edges look hard; Ball shares
 * its corners between triangles and looks smooth. Sines and roots go through Sine and Unit, so
 * that the files come out the same everywhere.
 */
namespace Ostrel.Pack;

/// <summary>The simple shapes that bodies are made of, one unit large around their middle.</summary>
public static class Forms
{
    public sealed record Surface(List<Vector3> Positions, List<Vector3> Normals, List<int> Triangles);

    /// <summary>
    /// ModelSource accepts these names only. One that is added here but not in Make would come out
    /// as a ball.
    /// </summary>
    public static readonly string[] Known = ["box", "barrel", "ball", "cone", "wedge", "ring"];

    /// <param name="top">How wide the upper end is, beside the lower one.</param>
    public static Surface Make(string form, float top) => form switch
    {
        "box" => Prism(4, top, MathF.PI / 4, MathF.Sqrt(0.5f)),
        "barrel" => Prism(7, top, 0, 0.5f),
        "cone" => Prism(7, 0, 0, 0.5f),
        "wedge" => Prism(3, top, MathF.PI / 2, 0.577f),
        "ring" => Prism(9, top, 0, 0.5f),
        _ => Ball(),
    };

    /// <summary>The same direction with length 1. The processor's own way rounds differently on others, and the files would differ.</summary>
    public static Vector3 Unit(Vector3 vector) => vector / MathF.Sqrt(Space.Dot(vector, vector));

    /// <summary>
    /// Computes in double and narrows afterwards. The sine comes first, which Ball relies on when
    /// it takes the pair as radius and height.
    /// </summary>
    private static (float Sin, float Cos) Sine(float angle)
    {
        var (sine, cosine) = Math.SinCos(angle);
        return ((float)sine, (float)cosine);
    }

    /// <summary>
    /// The start angle and radius fit the outline into the unit: four corners from 45 degrees on at
    /// radius 0.7071 land on 0.5 and -0.5, and three at 0.577 stand 1 apart.
    /// </summary>
    private static Surface Prism(int sides, float top, float start, float radius)
    {
        var surface = new Surface([], [], []);
        var lower = new Vector3[sides];
        var upper = new Vector3[sides];
        for (var i = 0; i < sides; i++)
        {
            var (sin, cos) = Sine(start + MathF.Tau * i / sides);
            lower[i] = new Vector3(cos * radius, -0.5f, sin * radius);
            upper[i] = new Vector3(cos * radius * top, 0.5f, sin * radius * top);
        }

        for (var i = 0; i < sides; i++)
        {
            var next = (i + 1) % sides;
            if (top == 0)
            {
                // With no width on top both upper corners would coincide, the cross product in
                // AddFace would be zero and its normal not a number. One triangle to the tip
                // avoids that.
                AddFace(surface, lower[i], new Vector3(0, 0.5f, 0), lower[next]);
            }
            else
            {
                AddFace(surface, lower[i], upper[i], upper[next], lower[next]);
            }
        }

        AddFace(surface, lower);
        if (top > 0)
        {
            // Reversed, because the order that faces down for the lower end would face down here
            // as well.
            AddFace(surface, [.. upper.Reverse()]);
        }

        return surface;
    }

    /// <summary>Smooth, so that a few corners look round.</summary>
    private static Surface Ball()
    {
        const int around = 8;
        const int rings = 4;
        var surface = new Surface([new Vector3(0, 0.5f, 0)], [Vector3.UnitY], []);
        for (var ring = 1; ring < rings; ring++)
        {
            // With four rings the heights run 0.71, 0, -0.71. Together with the two poles that
            // makes 3 * 8 + 2 = 26 corners, the top at index 0 and the bottom last.
            var (radius, height) = Sine(MathF.PI * ring / rings);
            for (var i = 0; i < around; i++)
            {
                var (sin, cos) = Sine(MathF.Tau * i / around);
                var normal = new Vector3(cos * radius, height, sin * radius);
                surface.Positions.Add(normal / 2);
                surface.Normals.Add(normal);
            }
        }

        surface.Positions.Add(new Vector3(0, -0.5f, 0));
        surface.Normals.Add(-Vector3.UnitY);
        var last = surface.Positions.Count - 1;
        for (var i = 0; i < around; i++)
        {
            var next = (i + 1) % around;
            surface.Triangles.AddRange([0, 1 + next, 1 + i]);
            for (var ring = 0; ring < rings - 2; ring++)
            {
                // Ring r starts at index 1 + 8r, so a and b are neighbours on one ring, and adding
                // 8 leads to the ring below.
                var (a, b) = (1 + ring * around + i, 1 + ring * around + next);
                surface.Triangles.AddRange([a, b, a + around, b, b + around, a + around]);
            }

            surface.Triangles.AddRange([last, last - around + i, last - around + next]);
        }

        return surface;
    }

    /// <summary>Corners clockwise as seen from the front.</summary>
    private static void AddFace(Surface surface, params Vector3[] corners)
    {
        // The first three corners give the normal for the whole face, so they must not lie on one
        // line, and the others have to lie in their plane.
        var normal = Unit(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        var first = surface.Positions.Count;
        foreach (var corner in corners)
        {
            surface.Positions.Add(corner);
            surface.Normals.Add(normal);
        }

        // A fan from the first corner, which fits convex outlines only: four corners give 0 1 2
        // and 0 2 3.
        for (var i = 2; i < corners.Length; i++)
        {
            surface.Triangles.AddRange([first, first + i - 1, first + i]);
        }
    }
}
