namespace Ostrel.Game;

/// <summary>Shows a fighter as he lives, among the widgets: a camera of its own draws him into the object's picture.</summary>
public class LiveFighter : Component
{
    private const float FieldOfView = 22, CameraHeight = 9, CameraAside = 24, RestsAfter = 20;

    /// <summary>So much of the picture's breadth he may fill: who spreads his wings stands farther away.</summary>
    private const float Widest = 0.7f;

    /// <summary>Far from all that other cameras see.</summary>
    private static readonly Vector3 stage = new(0, -5000, 0);

    /// <summary>What he does when he comes, the first that he knows.</summary>
    private static readonly string[] greetings = ["win", "attack"];

    private readonly Texture picture = Texture.ForCamera(768, 768);
    private SceneObject? figure, camera;

    public void Show(string kind)
    {
        Clear();
        figure = ModelPrefabs.spawn(kind, stage);
        if (figure == null)
        {
            return;
        }

        // Who holds something over his head needs more room than he would with his arms down.
        var body = figure.Get<ModelAnimation>();
        body?.Play("idle");
        body?.MoveBones();
        var bounds = figure.GetAllInTree<SkinnedRenderer>().Select(static part => part.WorldBounds.With(part.PosedBounds)).Aggregate(static (all, next) => all.With(next));
        camera = new SceneObject("Fighter's camera") { Rotation = Space.Turn(CameraHeight, 180 + CameraAside, 0) };
        var distance = Math.Max(bounds.Size.Length(), bounds.Size.X / Widest) / 2 / MathF.Tan(FieldOfView * MathF.PI / 360);
        camera.Position = bounds.Centre - (camera.Forward * distance);
        var view = camera.Add<Camera>();
        (view.FieldOfView, view.Target, view.Background, view.RestsAfter) = (FieldOfView, picture, Vector4.Zero, RestsAfter);

        Need<TextureImage>().Texture = picture;
        if (body != null && Array.Find(greetings, clip => body[clip] != null) is { } greeting)
        {
            body.CrossFade(greeting);
            body.CrossFadeQueued("idle");
        }
    }

    public void Clear()
    {
        figure?.ReleaseNow();
        camera?.ReleaseNow();
        (figure, camera) = (null, null);
    }

    protected override void OnDisabled() => Clear();
}
