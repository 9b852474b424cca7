namespace Ostrel.Game;

/// <summary>Puts what a camera sees out of focus, for instance behind windows.</summary>
public class BlurUI : ImageEffect
{
    /// <summary>How far the blur spreads; 0 for a sharp picture.</summary>
    public float BlurSize = 0.5f;

    /// <summary>The blur works on a picture that is so many times smaller.</summary>
    public int DownSample = 8;

    private readonly Material material = new() { Shader = "Qarvo/Unlit/BlurBox" };

    protected override void Draw(ImagePasses passes)
    {
        if (BlurSize == 0)
        {
            passes.Copy(passes.Source, passes.Target);
            return;
        }

        var picture = blur(passes, passes.Source, 1);
        for (var pass = 0; pass < 2; pass++)
        {
            picture = blur(passes, picture, pass * BlurSize + 0.5f);
        }

        passes.Copy(picture, passes.Target);
    }

    private Texture blur(ImagePasses passes, Texture source, float spread)
    {
        var smaller = passes.Temporary(passes.Source.Width / DownSample, passes.Source.Height / DownSample);
        material.SetFloat("_Spread", spread);
        passes.Draw(source, smaller, material);
        return smaller;
    }
}
