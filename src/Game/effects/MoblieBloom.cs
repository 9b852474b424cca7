namespace Ostrel.Game;

/// <summary>Bright spots shine into their surroundings.</summary>
public sealed class MoblieBloom : ImageEffect
{
    /// <summary>The shine is worked out on so small a part of the picture.</summary>
    private const int Smaller = 4;

    public Vector4 colorMix = Vector4.One;

    /// <summary>How much darkness a spot may have and still shine.</summary>
    public float threshold = 0.25f;
    public float intensity = 0.75f;
    public float BlurSize = 1;

    private readonly Material material = new() { Shader = "MobileBloom" };

    protected override void Draw(ImagePasses passes)
    {
        if (threshold == 0 || intensity == 0)
        {
            passes.Copy(passes.Source, passes.Target);
            return;
        }

        material.SetVector("_ColorMix", colorMix);
        material.SetVector("_Parameter", new Vector4(BlurSize * 1.5f, 0, intensity, 0.8f - threshold));
        var (width, height) = (passes.Source.Width / Smaller, passes.Source.Height / Smaller);
        var bright = passes.Temporary(width, height);
        passes.Draw(passes.Source, bright, material, 0);
        var down = passes.Temporary(width, height);
        passes.Draw(bright, down, material, 1);
        passes.Release(bright);
        var across = passes.Temporary(width, height);
        passes.Draw(down, across, material, 2);
        material.SetTexture("_Bloom", across);
        passes.Draw(passes.Source, passes.Target, material, 3);
        passes.Release(across);
        passes.Release(down);
    }
}
