namespace Ostrel.Stage;

public sealed class Bloom : Exhibit
{
    public override string About => "an image effect: bright spots shine into their surroundings; a second camera in a corner";

    public override void Show()
    {
        var camera = Studio.Build(new Vector3(0, 3.2f, -7.5f), 14, 45);
        camera.Object.Add<Shine>();
        for (var i = 0; i < 5; i++)
        {
            WalkingToy.Make(new Vector3(i * 1.8f - 3.6f, 0, 0), 150 + i * 15);
            Studio.Box(new Vector3(i * 1.8f - 3.6f, 0.4f, 3), new Vector3(0.8f), new Vector4(1, 0.9f, 0.5f, 1)).SharedMaterial!.Glow = i * 0.4f;
        }

        var above = new SceneObject("Above") { Position = new Vector3(0, 12, 0), Angles = new Vector3(90, 0, 0) }.Add<Camera>();
        (above.Part, above.DrawOrder, above.ParallelSize) = (new Vector4(0.72f, 0.68f, 0.26f, 0.28f), 1, 3.5f);
    }

    private sealed class Shine : ImageEffect
    {
        private readonly Material material = new() { Shader = "MobileBloom" };

        protected override void Draw(ImagePasses passes)
        {
            material.SetVector("_Parameter", new Vector4(1.5f, 0, 1.2f, 0.75f));
            material.SetVector("_ColorMix", Vector4.One);
            var (width, height) = (passes.Source.Width / 4, passes.Source.Height / 4);
            var (bright, down, across) = (passes.Temporary(width, height), passes.Temporary(width, height), passes.Temporary(width, height));
            passes.Draw(passes.Source, bright, material, 0);
            passes.Draw(bright, down, material, 1);
            passes.Draw(down, across, material, 2);
            material.SetTexture("_Bloom", across);
            passes.Draw(passes.Source, passes.Target, material, 3);
        }
    }
}
