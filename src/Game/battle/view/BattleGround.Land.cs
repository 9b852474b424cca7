/*
 * Builds the ground of the battle as coloured triangles and quads in the mesh builders it is
 * handed. layMeadow covers the land and a margin around it with grass, leaves the pits out and has
 * dig line them with boards and bricks. layPaths cuts the planes into tiles, which layTile turns
 * into flat pavement or stairs, while layRound fills the rim of circles. The two read land, pits,
 * planes and buildAreas, so these must be filled before, and heightAt tells how high the pavement
 * lies.
 */
namespace Ostrel.Game;

// The meadow, and the paved ground of lanes, stairs and the kings' rooms.
public sealed partial class BattleGround
{
    private const float MeadowCell = 4;
    private const float PathCell = 2;

    /// <summary>Paths lie a little higher than the meadow, which gives them an edge.</summary>
    private const float Kerb = 0.14f;
    private const float PitDepth = 4;

    private static readonly Vector4 grass = new(0.49f, 0.69f, 0.33f, 1);
    private static readonly Vector4 dryGrass = new(0.63f, 0.74f, 0.38f, 1);
    private static readonly Vector4 sand = new(0.86f, 0.75f, 0.55f, 1);
    private static readonly Vector4 stone = new(0.79f, 0.77f, 0.72f, 1);
    private static readonly Vector4 wall = new(0.58f, 0.52f, 0.46f, 1);
    private static readonly Vector4 boards = new(0.62f, 0.47f, 0.32f, 1);

    private void layMeadow(MeshBuilder meadow)
    {
        // Pit edges become grid lines, so a cell lies either wholly inside a pit or wholly
        // outside, and testing its middle is enough to leave it out.
        float[] xs = lines(land.West - Margin, land.East + Margin, pits.SelectMany(static pit => new[] { pit.West, pit.East }));
        float[] zs = lines(land.South - Margin, land.North + Margin, pits.SelectMany(static pit => new[] { pit.South, pit.North }));
        for (int i = 0; i + 1 < xs.Length; i++)
        {
            for (int k = 0; k + 1 < zs.Length; k++)
            {
                float x = (xs[i] + xs[i + 1]) / 2, z = (zs[k] + zs[k + 1]) / 2;
                if (pits.Exists(pit => pit.Contains(x, z)))
                {
                    continue;
                }
                Vector3 southWest = meadowPoint(xs[i], zs[k]), northWest = meadowPoint(xs[i], zs[k + 1]);
                Vector3 northEast = meadowPoint(xs[i + 1], zs[k + 1]), southEast = meadowPoint(xs[i + 1], zs[k]);
                meadow.Triangle(southWest, northWest, northEast, grassAt(i, k, 0));
                meadow.Triangle(southWest, northEast, southEast, grassAt(i, k, 1));
            }
        }
        foreach (Area pit in pits)
        {
            dig(meadow, pit);
        }
    }

    /// <summary>Every few units, and wherever an edge must be met.</summary>
    private static float[] lines(float from, float to, IEnumerable<float> edges)
    {
        // The raster gives way to the edges: a line nearer to one of them than a third of a cell,
        // 1.33 units, is dropped, which avoids slivers. From 0 to 12 with an edge at 5 the raster
        // offers 0, 4, 8 and 12; 4 is too near, and 0, 5, 8 and 12 remain.
        List<float> all = [.. edges];
        int fixedLines = all.Count;
        for (float at = from; at <= to; at += MeadowCell)
        {
            if (!all.Take(fixedLines).Any(edge => Math.Abs(edge - at) < MeadowCell / 3))
            {
                all.Add(at);
            }
        }
        all.Sort();
        // Pits that share an edge name it twice, which would otherwise give cells of no width.
        return [.. all.Distinct()];
    }

    private static Vector4 grassAt(int i, int k, int half)
    {
        // Large patches of another green, and a little difference from piece to piece.
        float patch = (MathF.Sin(i * 0.31f) + MathF.Sin(k * 0.27f + i * 0.11f) + 2) / 4;
        // Two sines and the 2 add up to between 0 and 4, so patch stays within 0 to 1 and the
        // blend between the two greens.
        return lit(Vector4.Lerp(grass, dryGrass, patch), 0.97f + 0.06f * chance(i, k, half));
    }

    /// <summary>Flat where anybody plays, hilly further out.</summary>
    private Vector3 meadowPoint(float x, float z)
    {
        // Takes the larger excess over the land on either axis, less 14, so the meadow stays level
        // for 14 units around it.
        float outside = Math.Max(Math.Max(land.West - x, x - land.East), Math.Max(land.South - z, z - land.North)) - 14;
        // The slope climbs 0.12 per unit up to 7, and the waves multiply it by 0.1 to 1.1, so no
        // hill sinks below zero. At 24 units from the land outside is 10, and the height lies
        // between 0.12 and 1.32.
        float hill = outside <= 0 ? 0 : Math.Min(outside * 0.12f, 7) * (0.6f + 0.5f * MathF.Sin(x * 0.06f) * MathF.Cos(z * 0.08f));
        return new Vector3(x, hill, z);
    }

    /// <summary>A cellar of boards and bricks, with a row of stones around it.</summary>
    private void dig(MeshBuilder meadow, Area pit)
    {
        const float Board = 1;
        (float w, float s, float e, float n) = pit;
        // The last board is cut at the pit's edge, and the 0.01 keeps rounding from adding a
        // sliver behind it. Each board consists of two pieces whose joint shifts from row to row.
        for (float z = s; z < n - 0.01f; z += Board)
        {
            float next = Math.Min(z + Board, n), joint = w + (e - w) * (0.3f + 0.4f * chance((int)z, (int)w, 12));
            meadow.Quad(new(w, -PitDepth, z), new(w, -PitDepth, next), new(joint, -PitDepth, next), new(joint, -PitDepth, z), lit(boards, 0.88f + 0.2f * chance((int)z, 1, 13)));
            meadow.Quad(new(joint, -PitDepth, z), new(joint, -PitDepth, next), new(e, -PitDepth, next), new(e, -PitDepth, z), lit(boards, 0.88f + 0.2f * chance((int)z, 2, 13)));
        }
        // The order of the two points decides which way a wall faces: walking from the first to
        // the second, the pit is on the right. Swapped points would turn the bricks away from it.
        build(meadow, new(w, 0, n), new(e, 0, n));
        build(meadow, new(e, 0, s), new(w, 0, s));
        build(meadow, new(w, 0, s), new(w, 0, n));
        build(meadow, new(e, 0, n), new(e, 0, s));
        layKerb(meadow, new(w, 0, s), new(w, 0, n));
        layKerb(meadow, new(w, 0, n), new(e, 0, n));
        layKerb(meadow, new(e, 0, n), new(e, 0, s));
        layKerb(meadow, new(e, 0, s), new(w, 0, s));
    }

    /// <summary>A wall of bricks that goes down from a line and is seen from its right.</summary>
    private static void build(MeshBuilder meadow, Vector3 left, Vector3 right)
    {
        const int Rows = 4;
        const float Brick = 2, RowHeight = PitDepth / Rows;
        // The two points must differ, since the direction is divided by this length.
        float length = Vector3.Distance(left, right);
        Vector3 along = (right - left) / length;
        for (int row = 0; row < Rows; row++)
        {
            Vector3 top = new(0, -row * RowHeight, 0), bottom = new(0, -(row + 1) * RowHeight, 0);
            // Odd rows start half a brick early, so that the joints alternate, and both ends are
            // clipped to the wall. With a length of 5, even rows have bricks at 0-2, 2-4 and 4-5,
            // odd rows at 0-1, 1-3 and 3-5.
            for (float at = row % 2 == 0 ? 0 : -Brick / 2; at < length; at += Brick)
            {
                Vector3 from = left + along * Math.Max(0, at), to = left + along * Math.Min(length, at + Brick);
                meadow.Quad(from + bottom, from + top, to + top, to + bottom, lit(wall, 0.9f + 0.2f * chance((int)at, row, 14)));
            }
        }
    }

    /// <summary>A row of cut stones.</summary>
    private static void layKerb(MeshBuilder ground, Vector3 start, Vector3 end)
    {
        const float Stone = 1.4f, Half = 0.32f, Height = 0.3f, Gap = 0.07f;
        float length = Vector3.Distance(start, end);
        // The stones are stretched or squeezed to fill the line exactly, and a short line still
        // gets one. A length of 4 gives 2.86, hence 3 stones, each taking 1.33 units including a
        // gap of 0.07 at both ends.
        int stones = Math.Max(1, (int)MathF.Round(length / Stone));
        Vector3 along = (end - start) / length, aside = new(along.Z, 0, -along.X);
        for (int i = 0; i < stones; i++)
        {
            Vector3 from = start + along * (length * i / stones + Gap), to = start + along * (length * (i + 1) / stones - Gap);
            float luck = chance((int)(from.X * 7), (int)(from.Z * 7), 15);
            // The slope draws both upper edges inwards by 0.08, so a stone is 0.64 wide at its
            // foot and 0.48 on top. The foot reaches 0.3 below the line, so the stone does not
            // seem to float.
            Vector3 up = new(0, Height * (0.85f + 0.3f * luck), 0), down = new(0, -0.3f, 0), slope = aside * 0.08f;
            Vector4 colour = lit(stone, 0.9f + 0.14f * luck);
            Vector3 a = from - aside * Half, b = to - aside * Half, c = to + aside * Half, d = from + aside * Half;
            ground.Quad(a + up + slope, b + up + slope, c + up - slope, d + up - slope, colour);
            ground.Quad(b + down, b + up + slope, a + up + slope, a + down, colour);
            ground.Quad(d + down, d + up - slope, c + up - slope, c + down, colour);
            ground.Quad(a + down, a + up + slope, d + up - slope, d + down, colour);
            ground.Quad(c + down, c + up - slope, b + up + slope, b + down, colour);
        }
    }

    private void layPaths(MeshBuilder paths)
    {
        for (int i = 0; i < planes.Count; i++)
        {
            Plane plane = planes[i];
            (float west, float south, float east, float north) = plane.Area;
            // The first and last tile are cut to the plane, those between follow the shared
            // raster: from 3 to 9 the cuts are at 4, 6 and 8. The small addition in next takes
            // 3.9999 for 4 and goes on to 6, instead of leaving a sliver.
            for (float x = west; x < east - 0.01f; x = Math.Min(east, next(x)))
            {
                for (float z = south; z < north - 0.01f; z = Math.Min(north, next(z)))
                {
                    Area tile = new(x, z, Math.Min(east, next(x)), Math.Min(north, next(z)));
                    float middleX = (tile.West + tile.East) / 2, middleZ = (tile.South + tile.North) / 2;
                    // Where planes overlap, the one that comes first in the list lays the tile, so
                    // their order decides whose surface shows. Two tiles in the same place would
                    // flicker.
                    if (plane.Contains(middleX, middleZ) && !isLaidBefore(i, tile) && !crossesRim(plane, tile))
                    {
                        layTile(paths, plane, tile);
                    }
                }
            }
            if (plane.Circle)
            {
                layRound(paths, plane.Area);
            }
        }
    }

    /// <summary>
    /// A circle bulges outwards, so four corners inside mean that the whole tile is inside. Tiles
    /// that fail this are left to the disc from layRound.
    /// </summary>
    private static bool crossesRim(Plane plane, Area tile) => plane.Circle &&
        !(plane.Contains(tile.West, tile.South) && plane.Contains(tile.West, tile.North) && plane.Contains(tile.East, tile.South) && plane.Contains(tile.East, tile.North));

    /// <summary>What the square tiles leave of a round plane, with its wall and kerb.</summary>
    private void layRound(MeshBuilder paths, Area area)
    {
        const int Corners = 48;
        const float BelowTiles = 0.02f, Outside = 1.5f;
        float x = (area.West + area.East) / 2, z = (area.South + area.North) / 2, radius = (area.East - area.West) / 2;
        // The disc spans the whole circle, also below its tiles, and lies 0.02 lower so that it
        // shows only where they are missing. One height, that of the centre, serves for all of it.
        Vector3 middle = new(x, heightAt(x, z) + Kerb - BelowTiles, z);
        for (int i = 0; i < Corners; i++)
        {
            Vector3 left = onCircle(i, Corners), right = onCircle(i + 1, Corners);
            // The point 1.5 units outside the rim tells whether a way joins here. The kerb stays
            // open only if that point is paved and at most 1.5 higher or lower than the centre, so
            // a lane far below a plateau does not break it.
            Vector3 start = middle + left * radius, end = middle + right * radius, beyond = middle + (left + right) / 2 * (radius + Outside);
            Vector3 startFoot = start with { Y = -0.2f }, endFoot = end with { Y = -0.2f };
            paths.Triangle(middle, start, end, stone);
            paths.Quad(endFoot, end, start, startFoot, wall);

            // Where a way comes up one can pass.
            if (!isPaved(beyond.X, beyond.Z) || Math.Abs(heightAt(beyond.X, beyond.Z) - heightAt(x, z)) > 1.5f)
            {
                layKerb(paths, start, end);
            }
        }
    }

    /// <summary>All planes share one raster, so that nobody sees where they overlap.</summary>
    private static float next(float value) => (MathF.Floor(value / PathCell + 0.001f) + 1) * PathCell;

    /// <summary>
    /// Two opposite corners stand for the whole tile. They are moved inwards by 0.01, so that a
    /// tile ending exactly at the other plane's edge still counts as covered despite rounding.
    /// </summary>
    private bool isLaidBefore(int plane, Area tile) => planes.Take(plane).Any(other =>
        other.Contains(tile.West + 0.01f, tile.South + 0.01f) && other.Contains(tile.East - 0.01f, tile.North - 0.01f));

    private void layTile(MeshBuilder paths, Plane plane, Area tile)
    {
        (float w, float s, float e, float n) = tile;
        Vector4 colour = surfaceAt(plane, tile);
        // Heights are read just inside the corners, as on the edge itself the neighbour's height
        // might be found. Three corners suffice because a tile rises along one axis; any
        // difference above 0.01 makes it a stair.
        float low = heightAt(w + 0.01f, s + 0.01f), eastward = heightAt(e - 0.01f, s + 0.01f), northward = heightAt(w + 0.01f, n - 0.01f);
        if (Math.Abs(eastward - low) > 0.01f || Math.Abs(northward - low) > 0.01f)
        {
            layStairs(paths, tile, low, eastward, northward);
            return;
        }
        float y = low + Kerb;
        paths.Quad(new(w, y, s), new(w, y, n), new(e, y, n), new(e, y, s), colour);
        // The rim of a circle gets its wall and kerb from layRound, so its tiles must not add
        // their own.
        if (plane.Circle)
        {
            return;
        }
        // Each edge runs with the outside on its left, which makes the side wall face outwards,
        // and the last two numbers lead 0.1 units out to the neighbour.
        border(paths, new(w, y, s), new(w, y, n), -0.1f, 0);
        border(paths, new(w, y, n), new(e, y, n), 0, 0.1f);
        border(paths, new(e, y, n), new(e, y, s), 0.1f, 0);
        border(paths, new(e, y, s), new(w, y, s), 0, -0.1f);
    }

    /// <summary>Where the pavement ends it shows its side.</summary>
    private void border(MeshBuilder paths, Vector3 left, Vector3 right, float outX, float outZ)
    {
        Vector3 middle = (left + right) / 2;
        // The edge stays bare if the pavement goes on at the same height, higher, or less than
        // half a unit lower. Kerb is taken off because middle.Y includes it: for a tile at height
        // 3, a neighbour at 2.6 hides the edge and one at 2 shows it.
        if (isPaved(middle.X + outX, middle.Z + outZ) && heightAt(middle.X + outX, middle.Z + outZ) > middle.Y - Kerb - 0.5f)
        {
            return;
        }
        // Near the ground the kerb alone, standing on the meadow, covers the low side of the
        // pavement. Higher up a wall is needed, which ends at -0.2 so that no slit opens above the
        // grass.
        if (middle.Y < 1)
        {
            layKerb(paths, left with { Y = 0 }, right with { Y = 0 });
            return;
        }
        paths.Quad(right, left, left with { Y = -0.2f }, right with { Y = -0.2f }, wall);
        layKerb(paths, left, right);
    }

    private static void layStairs(MeshBuilder paths, Area tile, float low, float eastward, float northward)
    {
        const int Steps = 3;
        (float w, float s, float e, float n) = tile;
        // The steps follow the axis with the greater difference in height.
        bool alongX = Math.Abs(eastward - low) > Math.Abs(northward - low);
        float rise = (alongX ? eastward : northward) - low;
        for (int i = 0; i < Steps; i++)
        {
            float from = i / (float)Steps, to = (i + 1) / (float)Steps;
            // Each step lies at the height that a ramp would have at its middle, and before is the
            // height of the step ahead of it. Rising from 0 to 1.5 the steps lie at 0.25, 0.75 and
            // 1.25, plus Kerb. A following stair tile with the same rise thus continues evenly.
            float y = low + rise * (from + to) / 2 + Kerb, before = y - rise / Steps;
            Vector4 step = lit(stone, 0.94f + 0.06f * (i % 2));
            if (alongX)
            {
                float x1 = w + (e - w) * from, x2 = w + (e - w) * to;
                paths.Quad(new(x1, y, s), new(x1, y, n), new(x2, y, n), new(x2, y, s), step);
                riser(paths, new(x1, before, s), new(x1, y, s), new(x1, y, n), new(x1, before, n), rise > 0);
                paths.Quad(new(x2, -0.2f, s), new(x1, -0.2f, s), new(x1, y, s), new(x2, y, s), wall);
            }
            else
            {
                float z1 = s + (n - s) * from, z2 = s + (n - s) * to;
                paths.Quad(new(w, y, z1), new(w, y, z2), new(e, y, z2), new(e, y, z1), step);
                riser(paths, new(e, before, z1), new(e, y, z1), new(w, y, z1), new(w, before, z1), rise > 0);
            }
        }
    }

    private static void riser(MeshBuilder paths, Vector3 a, Vector3 b, Vector3 c, Vector3 d, bool upwards)
    {
        Vector4 colour = lit(wall, 1.1f);
        if (upwards)
        {
            paths.Quad(d, c, b, a, colour);
        }
        else
        {
            paths.Quad(a, b, c, d, colour);
        }
    }

    private Vector4 surfaceAt(Plane plane, Area tile)
    {
        float x = (tile.West + tile.East) / 2, z = (tile.South + tile.North) / 2;
        // Floor keeps the board regular across zero: x = -1 gives column -1 and x = 1 gives 0,
        // whereas a cast would give 0 for both and put two equal squares side by side.
        int column = (int)MathF.Floor(x / PathCell), row = (int)MathF.Floor(z / PathCell);
        float grain = 0.97f + 0.05f * chance(column, row, 2);
        // This comes before the build areas, so whatever lies higher than 1 is stone, even inside
        // one of them.
        if (plane.Name is "KingPlateau" or "king_battle_room" || heightAt(x, z) > 1)
        {
            return lit(stone, grain * ((column + row) % 2 == 0 ? 1.04f : 0.98f));
        }
        // Build areas are marked out like a board.
        return buildAreas.Exists(area => area.Contains(x, z)) ? lit(sand, grain * ((column + row) % 2 == 0 ? 1.05f : 0.99f)) : lit(sand, grain * 0.93f);
    }
}
