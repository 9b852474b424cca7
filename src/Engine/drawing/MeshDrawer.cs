/*
 * Draws batches of mesh instances with as few changes of card state as it can. DrawDepth fills a
 * depth target with a whole list of batches and resets the remembered state itself. Draw shows one
 * part in colour and relies on the program and surface remembered from the call before, so Begin
 * must come first whenever other code has touched the card or the view is a new one.
 */
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Draws batches of meshes.</summary>
internal sealed class MeshDrawer(BonePalette palette)
{
    private readonly MeshPrograms programs = new();
    private ShaderProgram? used;
    private Surface? set;

    internal bool PrepareNext() => programs.PrepareNext();

    /// <summary>Others may have changed what the card remembers.</summary>
    internal void Begin()
    {
        used = null;
        set = null;
    }

    internal void DrawDepth(List<BatchPart> batches, StreamBuffer<Instance> instances, in Matrix4x4 toClip)
    {
        Begin();
        var gl = GraphicsCard.Gl;
        gl.Disable(EnableCap.Blend);

        // A surface must not fall into the shadow that it casts itself.
        gl.Enable(EnableCap.PolygonOffsetFill);
        // Positive values push the written depth away from the light. Set puts its own values back
        // for the colour pass.
        gl.PolygonOffset(1.5f, 4);
        foreach (var (batch, first, count) in batches)
        {
            var mesh = CardMesh.Of(batch.Mesh);
            var program = programs.For(batch, mesh.OneBoneEach, depthOnly: true);
            // The matrix and the palette are handed over only on a change of program, so batches
            // that follow each other with the same program share them.
            if (program != used)
            {
                program.Use();
                program.Set("toClip", toClip);
                program.Set("palette", 0);
                palette.Bind(0);
                used = program;
            }

            Switch(EnableCap.CullFace, batch.Surface.Culled);
            mesh.Draw(instances, first, count);
        }

        gl.Disable(EnableCap.PolygonOffsetFill);
    }

    internal void Draw(in BatchPart part, StreamBuffer<Instance> instances, in View view)
    {
        var batch = part.Batch;
        var mesh = CardMesh.Of(batch.Mesh);
        var program = programs.For(batch, mesh.OneBoneEach, depthOnly: false, view.Shaded, view.Hazy);
        if (program != used)
        {
            // The view's values reach a program only here. Another view without a Begin in between
            // would be drawn with the old ones if the program stayed the same.
            view.UseLit(program, palette);
            used = program;
        }

        batch.Texture?.Bind(0);
        Set(batch.Surface);
        if (batch.Surface.KeepsDepth)
        {
            var gl = GraphicsCard.Gl;
            // This first of two draws writes depth alone. With the depth test on, the second then
            // blends no faces that lie behind the mesh's own front. It needs the depth mask that
            // Set has just switched on for such a surface.
            gl.ColorMask(false, false, false, false);
            mesh.Draw(instances, part.First, part.Count);
            gl.ColorMask(true, true, true, true);
        }

        mesh.Draw(instances, part.First, part.Count);
    }

    private void Set(Surface surface)
    {
        if (surface == set)
        {
            return;
        }

        set = surface;
        var gl = GraphicsCard.Gl;
        Switch(EnableCap.CullFace, surface.Culled);
        Switch(EnableCap.Blend, surface.Blending != Blending.None);
        Switch(EnableCap.PolygonOffsetFill, surface.LiesOnOthers);
        // Negative values pull a surface towards the camera, so that it wins against what it lies
        // on. They have no effect while the offset is disabled, so they can be set for every
        // surface.
        gl.PolygonOffset(-1, -4);
        gl.DepthMask(surface.Blending == Blending.None || surface.KeepsDepth);
    }

    private static void Switch(EnableCap what, bool on)
    {
        if (on)
        {
            GraphicsCard.Gl.Enable(what);
        }
        else
        {
            GraphicsCard.Gl.Disable(what);
        }
    }
}
