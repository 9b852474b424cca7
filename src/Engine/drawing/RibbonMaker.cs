/*
 * Walks along a line's points and sets two corners at each, half the width to either side, turned
 * so that the strip between them faces the eye. Each point after the first closes a quad of two
 * triangles with the pair before it. The caller provides the space: at least two points, and six
 * corners for each stretch between them.
 */
namespace Ostrel.Engine;

/// <summary>Turns the points of a line into triangles that show their broad side to the camera.</summary>
internal static class RibbonMaker
{
    internal static void Add(LineRenderer line, Material? material, int layer, in View view, Span<RibbonCorner> corners)
    {
        var points = line.Points;
        var tint = material?.Colour ?? Vector4.One;
        var scale = material?.TextureScale ?? Vector2.One;
        var offset = material?.TextureOffset ?? Vector2.Zero;
        var run = line.TextureSpeed * Frame.Time;
        // Only the fraction of the way run is used, 0.25 for 7.25, so the coordinate stays small
        // and exact however long the game runs. A texture that repeats looks the same.
        offset.X -= run - MathF.Floor(run);
        var length = 0f;
        RibbonCorner lastLeft = default, lastRight = default;
        for (var i = 0; i < points.Count; i++)
        {
            var part = (float)i / (points.Count - 1);
            // The direction at a point is taken from both its neighbours, which makes bends
            // smooth. The ends have just one neighbour and use themselves as the other.
            var along = points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)];
            var side = Vector3.Cross(along, view.Eye - points[i]);
            // With points that coincide, or a line that runs straight at the eye, there is no side
            // to normalise, so the strip narrows to nothing there instead of getting invalid
            // numbers.
            side = side.LengthSquared() > 1e-10f ? Vector3.Normalize(side) * (Steps.At(line.Widths, part, 1) / 2) : Vector3.Zero;
            if (i > 0)
            {
                length += Vector3.Distance(points[i - 1], points[i]);
            }

            var u = (line.TextureLength > 0 ? length / line.TextureLength : part) * scale.X + offset.X;
            var colour = QuadVertex.Pack(tint * Steps.At(line.Colours, part, Vector4.One));
            var left = new RibbonCorner { Position = points[i] - side, Texture = new Vector3(u, offset.Y, layer), Colour = colour };
            var right = new RibbonCorner { Position = points[i] + side, Texture = new Vector3(u, offset.Y + scale.Y, layer), Colour = colour };
            if (i > 0)
            {
                ReadOnlySpan<RibbonCorner> quad = [lastLeft, lastRight, right, lastLeft, right, left];
                quad.CopyTo(corners[((i - 1) * 6)..]);
            }

            (lastLeft, lastRight) = (left, right);
        }
    }
}
