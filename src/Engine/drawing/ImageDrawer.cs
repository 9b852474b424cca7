/*
 * Runs a camera's picture through a chain of image effects by drawing whole pictures from texture
 * to texture. Apply copies the target into a borrowed texture, lets each effect draw into another
 * one and fills the target with the last. Draw does a single pass into a texture; both end in
 * Fill, which picks the program by material and step. Borrowed textures count as in use until
 * Return or EndFrame, so EndFrame belongs after the frame's last camera.
 */
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Draws whole pictures into others, for image effects.</summary>
internal sealed class ImageDrawer
{
    private readonly Dictionary<(string Shader, int Step), ShaderProgram> programs = new();
    private readonly Dictionary<(int Width, int Height), Stack<Texture>> free = new();
    private readonly List<Texture> borrowed = new();
    /// <summary>
    /// Set by Return and cleared by EndFrame, so a frame in which nothing was borrowed drops the
    /// whole stock.
    /// </summary>
    private bool used;
    private readonly uint target = GraphicsCard.Gl.GenFramebuffer();
    private readonly uint layout = GraphicsCard.Gl.GenVertexArray();

    internal Texture Borrow(int width, int height)
    {
        // A texture from the stock still holds what was last drawn into it, so a borrower can't
        // count on an empty one.
        if (!free.TryGetValue((width, height), out var same) || !same.TryPop(out var texture))
        {
            texture = Texture.ForCamera(width, height);
        }

        borrowed.Add(texture);
        return texture;
    }

    internal void Return(Texture texture)
    {
        // A texture that isn't lent out is ignored. Otherwise one returned twice would lie in the
        // stack twice and go to two borrowers at once.
        if (!borrowed.Remove(texture))
        {
            return;
        }

        if (!free.TryGetValue((texture.Width, texture.Height), out var same))
        {
            free.Add((texture.Width, texture.Height), same = new Stack<Texture>());
        }

        same.Push(texture);
        used = true;
    }

    internal void EndFrame()
    {
        // Return takes the texture off the list, which ends the loop, and sets used, so used may
        // only be read afterwards.
        while (borrowed.Count > 0)
        {
            Return(borrowed[^1]);
        }

        // A window that changes its size would otherwise leave textures of every size behind.
        if (!used || free.Count > 16)
        {
            free.Clear();
        }

        used = false;
    }

    /// <summary>Lets the effects change the picture that stands in <paramref name="camera"/>.</summary>
    internal void Apply(List<ImageEffect> effects, DrawTarget camera)
    {
        var picture = Borrow(camera.Width, camera.Height);
        camera.CopyTo(CardTexture.Of(picture));
        foreach (var effect in effects)
        {
            var changed = Borrow(camera.Width, camera.Height);
            Frame.Guard(effect, component => ((ImageEffect)component).Draw(new ImagePasses(this, picture, changed)));
            // The former picture stays borrowed until the frame ends, so three effects hold at
            // least four textures.
            picture = changed;
        }

        // Copying and the effects' passes bind other framebuffers, so the target has to be bound
        // again before the last fill.
        camera.Bind();
        Fill(picture, camera.Width, camera.Height, null, 0);
    }

    internal void Draw(Texture source, Texture into, Material? material, int step)
    {
        var gl = GraphicsCard.Gl;
        var card = CardTexture.Of(into);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        gl.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, card.Array.Name, 0, card.Layer);
        Fill(source, into.Width, into.Height, material, step);
    }

    private void Fill(Texture source, int width, int height, Material? material, int step)
    {
        var gl = GraphicsCard.Gl;
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        var program = ProgramOf(material, step);
        program.Use();
        program.Set("picture", 0);
        program.Set("texel", new Vector2(1f / source.Width, 1f / source.Height));
        CardTexture.Of(source).Array.Bind(0);
        material?.BringTo(program, firstUnit: 1);
        gl.BindVertexArray(layout);
        // One triangle without any vertex buffer: the layout has no attributes, so the vertex
        // shader has to place the three corners by their number.
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        GraphicsCard.DrawCalls++;
    }

    /// <summary>"Anything/Bloom" is the file "image-bloom.frag"; what has no such file copies the picture.</summary>
    private ShaderProgram ProgramOf(Material? material, int step)
    {
        // Without a slash LastIndexOf gives -1, so the name starts at 0 and is taken whole.
        var name = material == null ? "copy" : material.Shader[(material.Shader.LastIndexOf('/') + 1)..].ToLowerInvariant();
        if (!ShaderProgram.Exists($"image-{name}.frag"))
        {
            // Changed before the lookup, so that materials without a file share one program for
            // each step.
            name = "copy";
        }

        if (!programs.TryGetValue((name, step), out var program))
        {
            programs.Add((name, step), program = new ShaderProgram("image.vert", $"image-{name}.frag", $"STEP_{step}"));
        }

        return program;
    }
}
