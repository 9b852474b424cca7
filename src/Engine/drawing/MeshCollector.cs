/*
 * Sorts what a camera or a light sees into batches of solid meshes, which share a draw call's
 * mesh, surface and texture array, and a list of see-through things. Collect starts afresh each
 * time: it leaves out what is on other layers or out of sight, fills one Instance for each solid
 * mesh into its batch, and at the end moves the batches into the common buffer. Its results hold
 * until the next Collect. BoundsOfCasters measures the shadow casters separately and leaves those
 * results alone.
 */
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Groups the solid meshes that are seen from somewhere into batches, and lists what is see-through.</summary>
internal sealed class MeshCollector(BonePalette palette)
{
    /// <summary>
    /// Batches that got their first instance during this Collect; empty between calls.
    /// </summary>
    private readonly List<Batch> filled = new();

    internal List<BatchPart> Batches { get; } = new();
    internal StreamBuffer<Instance> Instances { get; } = new(BufferTargetARB.ArrayBuffer);
    internal List<Sheer> Sheer { get; } = new();

    /// <summary>Heights between which everything stands that was seen.</summary>
    internal float Lowest { get; private set; }
    internal float Highest { get; private set; }

    internal void Collect(in Sight sight, Vector3 eye, int layers, bool castersOnly)
    {
        Batches.Clear();
        Instances.Clear();
        Sheer.Clear();
        (Lowest, Highest) = (float.MaxValue, float.MinValue);

        foreach (var renderer in Renderer.Shown)
        {
            // Each bit of layers stands for one layer. With layers 5, layer 2 gives 5 >> 2 & 1 = 1
            // and is seen, while layer 1 gives 0 and is skipped.
            if ((layers >> renderer.Object.Layer & 1) == 0)
                continue;
            var (centre, radius, height) = Surround(renderer);
            if (radius < 0 || !sight.Meets(centre, radius))
                continue;
            // Counted before the casters are picked, so things that cast no shadow widen the range
            // too. If nothing is seen, Lowest stays above Highest.
            Lowest = Math.Min(Lowest, centre.Y - height);
            Highest = Math.Max(Highest, centre.Y + height);
            var surface = SurfaceOf(renderer);
            if (surface.Blending == Blending.None && renderer is MeshRenderer solid)
            {
                if (castersOnly && !solid.CastsShadow)
                    continue;
                var batch = BatchOf(solid, surface);
                // A count of 0 means that the batch isn't listed yet. It has to be asked before
                // Add, or the batch would never be listed.
                if (batch.Count == 0)
                    filled.Add(batch);
                Fill(ref batch.Add(), solid);
            }
            else if (!castersOnly)
            {
                // What lies on the ground is behind everything that flies over it, however far its middle is.
                Sheer.Add(new Sheer(renderer, surface, surface.LiesOnOthers ? float.MaxValue : Vector3.Distance(centre, eye)));
            }
        }
        // Only now is each batch complete, so its instances can lie next to each other in the
        // buffer.
        foreach (var batch in filled)
            Batches.Add(batch.MoveTo(Instances));
        filled.Clear();
    }

    /// <summary>Smallest and largest coordinates of all that can cast a shadow, as seen along the light.</summary>
    internal (Vector3 Min, Vector3 Max) BoundsOfCasters(in Matrix4x4 toSun, int layers)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var renderer in Renderer.Shown)
        {
            if (renderer is not MeshRenderer { CastsShadow: true } || (layers >> renderer.Object.Layer & 1) == 0)
                continue;
            var (centre, radius, _) = Surround(renderer);
            if (radius < 0)
                continue;
            // Only the centre is turned; the radius is added as it is, which holds as long as
            // toSun doesn't scale. Without any caster, Min stays above Max.
            var point = Vector3.Transform(centre, toSun);
            min = Vector3.Min(min, point - new Vector3(radius));
            max = Vector3.Max(max, point + new Vector3(radius));
        }
        return (min, max);
    }

    /// <summary>What the renderer is drawn together with.</summary>
    internal Batch BatchOf(MeshRenderer shown, Surface surface)
    {
        var texture = shown.SharedMaterial?.Texture is { } picture ? CardTexture.Of(picture).Array : null;
        var batch = shown.Batch;
        // The batch found last time is kept at the renderer and looked up again only when
        // something it depends on has changed. The array is compared, not the layer, so atlas
        // pages in one array share a batch; the layer goes into each instance. The mesh must not
        // be null here, which Collect ensures through Surround.
        if (batch == null || batch.Mesh != shown.Mesh || batch.Surface != surface || batch.Texture != texture)
        {
            shown.Batch = batch = CardMesh.Of(shown.Mesh!).BatchFor(surface, texture, shown is SkinnedRenderer);
        }
        return batch;
    }

    internal void Fill(ref Instance instance, MeshRenderer shown)
    {
        if (shown is SkinnedRenderer skinned)
        {
            palette.Place(skinned);
            instance.FirstBone = skinned.FirstBone;
        }
        else
        {
            var matrix = shown.Object.WorldMatrix;
            // The matrix keeps its shift in the fourth row, so each world coordinate takes a
            // column. Moved by 5 along x, X is (1, 0, 0, 5), and a point at x = 2 comes to 2 + 5 =
            // 7.
            instance.X = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
            instance.Y = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
            instance.Z = new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
        }
        var material = shown.SharedMaterial;
        // Without a material the texture coordinates stay as they are: scale 1, offset 0.
        instance.TextureFit = material == null ? new Vector4(1, 1, 0, 0) : new Vector4(material.TextureScale, material.TextureOffset.X, material.TextureOffset.Y);
        instance.Colour = material?.Colour ?? Vector4.One;
        instance.Layer = material?.Texture is { } picture ? CardTexture.Of(picture).Layer : 0;
        instance.Glow = material?.Glow ?? 0;
    }

    private static Surface SurfaceOf(Renderer renderer)
    {
        if (renderer.SharedMaterial is not { } material)
            return Surface.Plain;
        var surface = material.Culling ? material.Surface : material.Surface.DoubleSided;
        // An alpha below 1 makes any material see-through, whatever its own surface says.
        return material.Colour.W < 1 ? surface.SeeThrough : surface;
    }

    /// <summary>
    /// A ball that holds it for certain, and how far it reaches up and down. The radius is below 0 when there is nothing to see.
    /// </summary>
    private (Vector3 Centre, float Radius, float Height) Surround(Renderer renderer)
    {
        // The pattern also matches a missing mesh, not just one without triangles.
        if (renderer is MeshRenderer { Mesh: not { Triangles.Length: > 0 } })
            return (default, -1, 0);
        if (renderer is not SkinnedRenderer skinned)
        {
            var bounds = renderer.WorldBounds;
            // Half the box's diagonal reaches its corners: extents of (1, 2, 2) give a radius of 3
            // and a height of 2.
            return (bounds.Centre, bounds.Extents.Length(), bounds.Extents.Y);
        }

        // The bones of one body stay near each other; those of many may be anywhere.
        const int bodyBones = 128;
        var root = skinned.Bones.Length is > 0 and <= bodyBones ? skinned.Bones[0] : null;
        if (!root.Alive())
        {
            // Without a usable root bone the ball goes around the joints, which are read after the
            // palette has placed them. The mesh's own reach is added because its points stand off
            // from the joints.
            palette.Place(skinned);
            var (joints, around) = (skinned.Joints, skinned.Mesh!.Bounds.Extents.Length());
            return (joints.Centre, joints.Extents.Length() + around, joints.Extents.Y + around);
        }
        var scale = root.WorldScale;
        // A mirrored body has a negative scale, so only the size counts. Extents of (1, 2, 2) and
        // a scale of (1, -2, 1) give 3 * 2 * 2 = 12. The doubling leaves room, as the root bone
        // needn't be in the mesh's middle.
        var size = Math.Max(Math.Abs(scale.X), Math.Max(Math.Abs(scale.Y), Math.Abs(scale.Z)));
        var reach = skinned.Mesh!.Bounds.Extents.Length() * 2 * size;
        return (root.Position, reach, reach);
    }
}
