namespace Ostrel.Engine;

/// <summary>What an image effect works with: the picture, where the result belongs, and room for steps in between.</summary>
public sealed class ImagePasses
{
    private readonly ImageDrawer drawer;

    public Texture Source { get; }
    public Texture Target { get; }

    internal ImagePasses(ImageDrawer drawer, Texture source, Texture target) => (this.drawer, Source, Target) = (drawer, source, target);

    /// <summary>A texture that is taken back when the frame is done.</summary>
    public Texture Temporary(int width, int height) => drawer.Borrow(Math.Max(1, width), Math.Max(1, height));

    /// <summary>Gives one back that no further step reads, so that the next one can have it.</summary>
    public void Release(Texture temporary) => drawer.Return(temporary);

    /// <summary>Copies a picture and stretches it to the target's size.</summary>
    public void Copy(Texture source, Texture target) => drawer.Draw(source, target, null, 0);

    /// <summary>Draws one picture into another through a step of the material's shader, which sees all values of the material.</summary>
    public void Draw(Texture source, Texture target, Material material, int step = 0) => drawer.Draw(source, target, material, step);
}
