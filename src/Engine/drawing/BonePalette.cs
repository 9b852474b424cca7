/*
 * Collects bone matrices in one texture buffer that the shaders read. Clear comes first in a
 * frame, then Place appends a run of matrices for a renderer and notes in it where the run starts,
 * and Bind sends the data to the card when needed. A second Clear in the same frame would lose
 * renderers that already carry its number, because Place skips them.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>The matrices of all bones that are seen in a frame, one renderer's behind another's.</summary>
internal sealed class BonePalette
{
    private readonly StreamBuffer<BoneMatrix> bones = new(BufferTargetARB.TextureBuffer);
    private readonly uint texture = GraphicsCard.Gl.GenTexture();
    /// <summary>
    /// Number of matrices at the last upload. The list only grows between two clears, so an equal
    /// count means that the card is up to date.
    /// </summary>
    private int uploaded;

    internal void Clear()
    {
        bones.Clear();
        uploaded = 0;
    }

    /// <summary>Once a frame for each renderer, however many cameras see it.</summary>
    internal void Place(SkinnedRenderer renderer)
    {
        if (renderer.BonesOfFrame == Frame.Number)
        {
            return;
        }

        renderer.BonesOfFrame = Frame.Number;
        renderer.FirstBone = bones.Count;
        var bindPoses = renderer.Mesh!.BindPoses;
        // One run of bind poses for each body: 20 poses and 3 bodies make 60 matrices, and the
        // pose starts again at 0 for matrix 20.
        var added = bones.Add(Math.Max(1, bindPoses.Length) * renderer.Bodies);
        var last = Vector3.Zero;
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (int i = 0, pose = 0; i < added.Length; i++, pose++)
        {
            pose = pose == bindPoses.Length ? 0 : pose;
            var bone = i < renderer.Bones.Length ? renderer.Bones[i] : null;
            if (!bone.Alive() || bindPoses.Length == 0)
            {
                // Shrunk to a point beside the other bones, so that nothing stretches across the field.
                added[i] = new BoneMatrix(new Vector4(0, 0, 0, last.X), new Vector4(0, 0, 0, last.Y), new Vector4(0, 0, 0, last.Z));
                continue;
            }

            var matrix = bindPoses[pose] * bone.WorldMatrix;
            last = matrix.Translation;
            min = Vector3.Min(min, bone.Position);
            max = Vector3.Max(max, bone.Position);
            added[i] = new BoneMatrix(
                new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41),
                new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42),
                new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43));
        }

        // Without a living bone min keeps its huge start value, and the bounds stay empty.
        renderer.Joints = min.X <= max.X ? Bounds.Between(min, max) : default;
    }

    internal void Bind(int unit)
    {
        var gl = GraphicsCard.Gl;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        if (uploaded == bones.Count)
        {
            return;
        }

        bones.Upload();
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, bones.Name);
        uploaded = bones.Count;
    }

    /// <summary>The rows that give world x, y and z.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct BoneMatrix(Vector4 X, Vector4 Y, Vector4 Z);
}
