/*
 * Draws see-through meshes, particles and ribbons in one order of distance, although each kind has
 * its own stream and its own way of drawing. Draw sorts the things, and Add writes each into its
 * stream and notes a run, which Append joins to the one before if they look alike. Only when all
 * streams are uploaded are the runs drawn in that order, meshes by the MeshDrawer and the others
 * by DrawFlat. As both change the card's state, the MeshDrawer has to forget what it remembers
 * whenever DrawFlat comes in between.
 */
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>
/// Draws what is see-through, from far to near: meshes, particles and ribbons. Neighbours in this order that look alike share a
/// draw call.
/// </summary>
internal sealed class SheerDrawer
{
    private readonly MeshCollector meshes;
    private readonly MeshDrawer meshDrawer;
    private readonly StreamBuffer<Instance> instances = new(BufferTargetARB.ArrayBuffer);
    private readonly StreamBuffer<Billboard> billboards = new(BufferTargetARB.ArrayBuffer);
    private readonly StreamBuffer<RibbonCorner> corners = new(BufferTargetARB.ArrayBuffer);
    /// <summary>
    /// Filled by DrawFlat as combinations turn up, so the first run of a new kind costs a
    /// compilation in the middle of a frame.
    /// </summary>
    private readonly Dictionary<(bool Ribbon, bool Textured, bool Added), ShaderProgram> programs = new();
    private readonly List<Run> runs = new();
    private readonly uint billboardLayout;
    private readonly uint ribbonLayout;

    internal unsafe SheerDrawer(MeshCollector meshes, MeshDrawer meshDrawer)
    {
        this.meshes = meshes;
        this.meshDrawer = meshDrawer;
        var gl = GraphicsCard.Gl;
        billboardLayout = gl.GenVertexArray();
        ribbonLayout = gl.GenVertexArray();
        gl.BindVertexArray(ribbonLayout);
        // The layout takes note of the buffer bound at this moment, so it can be set up once for
        // good, provided that the stream keeps its name. Runs then choose their corners by the
        // first index.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners.Name);
        var size = (uint)sizeof(RibbonCorner);
        // The offsets follow RibbonCorner: 12 bytes of position, 12 of texture and 4 of colour.
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 3, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)24);
        for (uint place = 0; place < 3; place++)
            gl.EnableVertexAttribArray(place);
        gl.BindVertexArray(0);
    }

    internal void Draw(List<Sheer> things, in View view)
    {
        if (things.Count == 0)
            return;
        // The farthest comes first, so that nearer things blend over it. This reorders the
        // caller's own list, and things at equal distance may come in any order.
        things.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        runs.Clear();
        instances.Clear();
        billboards.Clear();
        corners.Clear();
        foreach (var thing in things)
            Add(thing, view);
        instances.Upload();
        billboards.Upload();
        corners.Upload();

        var gl = GraphicsCard.Gl;
        // One function serves both kinds of blending. The colour is added in full and what lies
        // below is dimmed by alpha, so a fragment with alpha 0 only adds light. Which of the two
        // happens is up to the shader, through the define ADDED.
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        meshDrawer.Begin();
        foreach (var run in runs)
        {
            if (run.Batch != null)
            {
                meshDrawer.Draw(new BatchPart(run.Batch, run.First, run.Count), instances, view);
                continue;
            }
            // DrawFlat uses another program, and the lines below change state that the MeshDrawer
            // believes it has set. Without this, a mesh after a ribbon could be drawn with the
            // ribbon's program.
            meshDrawer.Begin();
            gl.Enable(EnableCap.Blend);
            gl.Disable(EnableCap.CullFace);
            gl.Disable(EnableCap.PolygonOffsetFill);
            // Flat things are hidden by what is in front of them but hide nothing themselves, so
            // overlapping particles all show.
            gl.DepthMask(false);
            DrawFlat(run, view);
        }
        // Clearing the depth buffer obeys this mask too, so leaving it off would keep old depths
        // in the next frame.
        gl.DepthMask(true);
        gl.Disable(EnableCap.PolygonOffsetFill);
    }

    /// <summary>
    /// The place in the stream is read before anything is added, because it becomes the run's first
    /// record. Particle systems without particles and lines with fewer than two points match no
    /// case and leave no run.
    /// </summary>
    private void Add(in Sheer thing, in View view)
    {
        var material = thing.Renderer.SharedMaterial;
        var texture = material?.Texture is { } picture ? CardTexture.Of(picture) : null;
        var added = thing.Surface.Blending == Blending.Add;
        switch (thing.Renderer)
        {
            case MeshRenderer shown:
                var batch = meshes.BatchOf(shown, thing.Surface);
                var place = instances.Count;
                // The record is filled in place, through a reference into the stream, so nothing
                // else may be added until that is done.
                meshes.Fill(ref instances.Add(), shown);
                Append(new Run(batch, false, texture?.Array, added, place, 1));
                break;
            case ParticleRenderer { System: { Count: > 0 } system } shown:
                var first = billboards.Count;
                BillboardMaker.Add(system, shown, material, texture?.Layer ?? 0, view, billboards.Add(system.Count));
                Append(new Run(null, false, texture?.Array, added, first, system.Count));
                break;
            case LineRenderer { Points.Count: > 1 } line:
                var start = corners.Count;
                // Each stretch between two points takes six corners: 4 points make 3 stretches and
                // 18 corners.
                RibbonMaker.Add(line, material, texture?.Layer ?? 0, view, corners.Add((line.Points.Count - 1) * 6));
                Append(new Run(null, true, texture?.Array, added, start, corners.Count - start));
                break;
        }
    }

    /// <summary>
    /// Two runs are alike if everything but First and Count is equal, which also means that they
    /// use the same stream. Neighbouring runs of one stream lie next to each other there, so adding
    /// the counts is enough: 6 corners from 10 and 12 from 16 become 18 from 10. Only the last run
    /// is looked at, as joining an earlier one would break the order of distance.
    /// </summary>
    private void Append(in Run run)
    {
        if (runs.Count > 0 && runs[^1] is var last && last with { First = 0, Count = 0 } == run with { First = 0, Count = 0 })
            runs[^1] = last with { Count = last.Count + run.Count };
        else
            runs.Add(run);
    }

    private void DrawFlat(in Run run, in View view)
    {
        var gl = GraphicsCard.Gl;
        var key = (run.Ribbon, run.Texture != null, run.Added);
        if (!programs.TryGetValue(key, out var program))
        {
            var features = (run.Ribbon ? "" : "ROUND ") + (run.Texture != null ? "TEXTURED " : "") + (run.Added ? "ADDED " : "") + "HAZY";
            programs.Add(key, program = new ShaderProgram(run.Ribbon ? "ribbon.vert" : "particles.vert", "glow.frag", features));
        }
        view.Use(program);
        run.Texture?.Bind(0);
        if (run.Ribbon)
        {
            gl.BindVertexArray(ribbonLayout);
            gl.DrawArrays(PrimitiveType.Triangles, run.First, (uint)run.Count);
        }
        else
        {
            program.Set("right", view.Right);
            program.Set("up", view.Up);
            // Instances are counted from 0 in this call, which has no argument for a first one, so
            // the layout itself is pointed at the run's first billboard.
            PointToBillboards(run.First);
            gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)run.Count);
        }
        GraphicsCard.DrawCalls++;
    }

    private unsafe void PointToBillboards(int first)
    {
        var gl = GraphicsCard.Gl;
        gl.BindVertexArray(billboardLayout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, billboards.Name);
        var size = (uint)sizeof(Billboard);
        // In bytes. The offsets added below must match the fields of Billboard.
        var start = first * size;
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)start);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Float, false, size, (void*)(start + 12));
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)(start + 28));
        gl.VertexAttribPointer(3, 1, VertexAttribPointerType.Float, false, size, (void*)(start + 32));
        for (uint place = 0; place < 4; place++)
        {
            gl.EnableVertexAttribArray(place);
            // Moves on by one record for each instance instead of each vertex, so all four corners
            // of a strip read the same billboard.
            gl.VertexAttribDivisor(place, 1);
        }
    }

    /// <summary>Records of one stream that one call draws: a batch's meshes, or else ribbons or particles.</summary>
    private readonly record struct Run(Batch? Batch, bool Ribbon, TextureArray? Texture, bool Added, int First, int Count);
}
