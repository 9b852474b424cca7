namespace Ostrel.Engine;

/// <summary>Changes the picture of the camera on the same object, before the interface comes over it.</summary>
public abstract class ImageEffect : Component
{
    /// <summary>Puts the changed picture into <see cref="ImagePasses.Target"/>.</summary>
    protected internal abstract void Draw(ImagePasses passes);
}
