namespace Ostrel.Pack;

/// <summary>Finds which triangle shows at each of many samples. Whole numbers decide, so that all machines agree on every edge.</summary>
public sealed class Raster
{
    /// <summary>Corners stand on a grid so much finer than the samples.</summary>
    private const int Steps = 16;

    private readonly float[] depths;

    public Raster(int size)
    {
        Size = size;
        depths = new float[size * size];
        Triangles = new int[size * size];
        Array.Fill(depths, float.PositiveInfinity);
        Array.Fill(Triangles, -1);
    }

    /// <summary>Samples along each side.</summary>
    public int Size { get; }

    /// <summary>Row by row from the upper left; -1 where nothing shows.</summary>
    public int[] Triangles { get; }

    /// <summary>Beyond the picture nothing shows.</summary>
    public float Depth(int x, int y) => (uint)x < Size && (uint)y < Size ? depths[y * Size + x] : float.PositiveInfinity;

    /// <param name="places">Samples to the right and down, and the distance from the viewer.</param>
    /// <param name="corners">Three for each triangle, clockwise as seen from its front; backs are not drawn.</param>
    public void Draw(Vector3[] places, int[] corners)
    {
        for (var triangle = 0; triangle < corners.Length / 3; triangle++)
        {
            Draw(triangle, places[corners[triangle * 3]], places[corners[triangle * 3 + 1]], places[corners[triangle * 3 + 2]]);
        }
    }

    private void Draw(int triangle, Vector3 a, Vector3 b, Vector3 c)
    {
        var (ax, ay, bx, by, cx, cy) = (Snap(a.X), Snap(a.Y), Snap(b.X), Snap(b.Y), Snap(c.X), Snap(c.Y));
        var area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax);
        if (area <= 0)
        {
            return;
        }

        var (left, right) = (Math.Max(0, Math.Min(ax, Math.Min(bx, cx)) / Steps), Math.Min(Size - 1, Math.Max(ax, Math.Max(bx, cx)) / Steps));
        var (top, bottom) = (Math.Max(0, Math.Min(ay, Math.Min(by, cy)) / Steps), Math.Min(Size - 1, Math.Max(ay, Math.Max(by, cy)) / Steps));
        for (var y = top; y <= bottom; y++)
        {
            var (px, py) = (left * Steps + Steps / 2, y * Steps + Steps / 2);
            var towardsC = (bx - ax) * (py - ay) - (by - ay) * (px - ax);
            var towardsA = (cx - bx) * (py - by) - (cy - by) * (px - bx);
            var towardsB = (ax - cx) * (py - cy) - (ay - cy) * (px - cx);
            var inside = false;
            for (var x = left; x <= right; x++)
            {
                if ((towardsA | towardsB | towardsC) >= 0)
                {
                    inside = true;
                    var depth = (a.Z * towardsA + b.Z * towardsB + c.Z * towardsC) / area;
                    var place = y * Size + x;
                    if (depth < depths[place])
                    {
                        (depths[place], Triangles[place]) = (depth, triangle);
                    }
                }
                else if (inside)
                {
                    break;
                }

                towardsC -= (by - ay) * Steps;
                towardsA -= (cy - by) * Steps;
                towardsB -= (ay - cy) * Steps;
            }
        }
    }

    private static int Snap(float place) => (int)MathF.Round(place * Steps);
}
