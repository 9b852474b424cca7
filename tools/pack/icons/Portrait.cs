namespace Ostrel.Pack;

/// <summary>
/// A figure as its icon shows it: standing, from the side and a little above, in the light of the game and its own shadow.
/// All arithmetic is plain, because icons must come out the same on every machine.
/// </summary>
public sealed class Portrait
{
    /// <summary>Where the figure looks beside the viewer, and how far down the viewer looks, in degrees.</summary>
    private const float Aside = 32, Down = 20;

    /// <summary>Wings and long legs show from higher up: when a figure is so much wider than high.</summary>
    private const float Flat = 2, DownOnFlat = 48;

    /// <summary>Along each side of a pixel.</summary>
    private const int Samples = 4;

    private const int ShadowSize = 360;

    private readonly int[] corners;
    private readonly Vector3[] places;
    private readonly Vector3[] inShade;
    private readonly Vector3[] fromSun;
    private readonly Vector3[] shadowPlaces;
    private readonly Raster shadow = new(ShadowSize);
    private readonly float shadowDepth;

    public Portrait(Model model, Daylight light)
    {
        var mesh = model.Mesh;
        corners = mesh.Triangles;
        var (positions, normals) = Stand(model);
        var (least, most) = Bounds(positions);
        var view = Space.Turn(most.X - least.X > Flat * (most.Y - least.Y) ? -DownOnFlat : -Down, 0, 0);
        places = Fit([.. positions.Select(position => Flip(Space.Rotate(view, position)))]);

        var sun = light.Object.LocalRotation;
        var seenBySun = Fit([.. positions.Select(position => Flip(Space.Rotate(Space.Inverse(sun), position)))]);
        shadow.Draw([.. seenBySun.Select(place => place * new Vector3(ShadowSize, ShadowSize, 1))], corners);

        // A little above the surface, so that it does not shade itself.
        shadowPlaces = [.. seenBySun.Select((place, i) => place + Flip(Space.Rotate(Space.Inverse(sun), normals[i])) * 0.012f)];
        shadowDepth = light.Shadow;

        var toSun = -Space.Rotate(sun, Vector3.UnitZ);
        var toEye = -Space.Rotate(Space.Inverse(view), Vector3.UnitZ);
        (inShade, fromSun) = (new Vector3[positions.Length], new Vector3[positions.Length]);
        for (var i = 0; i < positions.Length; i++)
        {
            var own = Linear(mesh.Colours[i]);
            var up = normals[i].Y * 0.5f + 0.5f;
            var edge = 1 - Math.Max(Space.Dot(normals[i], toEye), 0);
            var ambient = Linear(light.Ground) * (1 - up) + Linear(light.Sky) * up;
            inShade[i] = own * ambient * (1 + 1.5f * edge * edge * edge * up);
            fromSun[i] = own * Linear(light.Sun) * Math.Max(Space.Dot(normals[i], toSun), 0);
        }
    }

    /// <summary>Colours on the screen and how much of each pixel is covered, row by row; colours are not yet multiplied by that.</summary>
    /// <param name="margin">Pixels that stay free on every side.</param>
    public Vector4[] Draw(int pixels, float margin)
    {
        var raster = new Raster(pixels * Samples);
        var scale = pixels - 2 * margin;
        Vector3[] onScreen = [.. places.Select(place => new Vector3(place.X * scale + margin, place.Y * scale + margin, place.Z))];
        raster.Draw([.. onScreen.Select(place => place * new Vector3(Samples, Samples, 1))], corners);

        var picture = new Vector4[pixels * pixels];
        for (var y = 0; y < pixels; y++)
        {
            for (var x = 0; x < pixels; x++)
            {
                var (last, colour, sum, covered) = (-1, Vector3.Zero, Vector3.Zero, 0);
                for (var sample = 0; sample < Samples * Samples; sample++)
                {
                    var triangle = raster.Triangles[(y * Samples + sample / Samples) * raster.Size + x * Samples + sample % Samples];
                    if (triangle < 0)
                    {
                        continue;
                    }

                    if (triangle != last)
                    {
                        (last, colour) = (triangle, Shade(triangle, onScreen, x + 0.5f, y + 0.5f));
                    }

                    sum += colour;
                    covered++;
                }

                if (covered > 0)
                {
                    picture[y * pixels + x] = new Vector4(sum / covered, covered / (float)(Samples * Samples));
                }
            }
        }

        return picture;
    }

    /// <summary>The figure as its clip "icon" begins, or else its idle one, turned aside.</summary>
    private static (Vector3[] Positions, Vector3[] Normals) Stand(Model model)
    {
        var clip = Array.Find(model.Clips, clip => clip.Name == "icon") ?? Array.Find(model.Clips, clip => clip.Name == "idle");
        var joints = new Vector3[model.Bones.Length];
        var poses = new Pose[model.Bones.Length];
        for (var i = 0; i < poses.Length; i++)
        {
            var (_, parent, rest) = model.Bones[i];
            var pose = clip == null ? rest : clip.Motion.Poses[i];
            var above = parent < 0 ? new Pose(Vector3.Zero, Space.Turn(0, 180 - Aside, 0), Vector3.One) : poses[parent];
            joints[i] = rest.Position + (parent < 0 ? Vector3.Zero : joints[parent]);
            poses[i] = new Pose(above.Position + Space.Rotate(above.Rotation, pose.Position * above.Scale), Space.Combine(above.Rotation, pose.Rotation), above.Scale * pose.Scale);
        }

        var mesh = model.Mesh;
        var (positions, normals) = (new Vector3[mesh.Positions.Length], new Vector3[mesh.Positions.Length]);
        for (var i = 0; i < positions.Length; i++)
        {
            var bone = mesh.Weights[i].Bone0;
            positions[i] = poses[bone].Position + Space.Rotate(poses[bone].Rotation, (mesh.Positions[i] - joints[bone]) * poses[bone].Scale);
            normals[i] = Space.Rotate(poses[bone].Rotation, mesh.Normals[i]);
        }

        return (positions, normals);
    }

    /// <summary>Into a square from 0 to 1, in its middle; depths keep their measure.</summary>
    private static Vector3[] Fit(Vector3[] places)
    {
        var (least, most) = Bounds(places);
        var size = Math.Max(most.X - least.X, most.Y - least.Y);
        var corner = ((least + most) * 0.5f - new Vector3(size / 2)) with { Z = least.Z };
        return [.. places.Select(place => (place - corner) / size)];
    }

    private static (Vector3 Least, Vector3 Most) Bounds(Vector3[] places)
    {
        var (least, most) = (places[0], places[0]);
        foreach (var place in places)
        {
            (least, most) = (Vector3.Min(least, place), Vector3.Max(most, place));
        }

        return (least, most);
    }

    private Vector3 Shade(int triangle, Vector3[] onScreen, float x, float y)
    {
        var (a, b, c) = (corners[triangle * 3], corners[triangle * 3 + 1], corners[triangle * 3 + 2]);
        var (shareA, shareB, shareC) = (Side(onScreen[b], onScreen[c], x, y), Side(onScreen[c], onScreen[a], x, y), Side(onScreen[a], onScreen[b], x, y));

        // The middle of a pixel can lie beside a triangle that covers a corner of it.
        (shareA, shareB, shareC) = (Math.Max(shareA, 0), Math.Max(shareB, 0), Math.Max(shareC, 0));
        var whole = shareA + shareB + shareC;
        if (whole == 0)
        {
            (shareA, whole) = (1, 1);
        }

        Vector3 mix(Vector3[] values) => (values[a] * shareA + values[b] * shareB + values[c] * shareC) / whole;
        return OnScreen(mix(inShade) + mix(fromSun) * (1 - shadowDepth * Shadow(mix(shadowPlaces))));
    }

    /// <summary>From 0 in the sun to 1 in the shadow, soft between them.</summary>
    private float Shadow(Vector3 place)
    {
        const float bias = 0.012f;
        const int reach = 2;
        var (x, y, hidden) = ((int)(place.X * ShadowSize), (int)(place.Y * ShadowSize), 0);
        for (var row = -reach; row <= reach; row++)
        {
            for (var column = -reach; column <= reach; column++)
            {
                hidden += shadow.Depth(x + column, y + row) < place.Z - bias ? 1 : 0;
            }
        }

        return hidden / (float)((2 * reach + 1) * (2 * reach + 1));
    }

    private static float Side(Vector3 from, Vector3 to, float x, float y) => (to.X - from.X) * (y - from.Y) - (to.Y - from.Y) * (x - from.X);

    private static Vector3 Flip(Vector3 place) => place with { Y = -place.Y };

    private static Vector3 Linear(Vector4 colour) => new(colour.X * colour.X, colour.Y * colour.Y, colour.Z * colour.Z);

    /// <summary>As the game's shaders do it ("light.glsl").</summary>
    private static Vector3 OnScreen(Vector3 light) => new(OnScreen(light.X), OnScreen(light.Y), OnScreen(light.Z));

    private static float OnScreen(float light) => Math.Min(1, light / MathF.Sqrt(light * (0.72f + 0.35f * light) + 1e-6f));
}
