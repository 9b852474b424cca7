namespace Ostrel.Game;

/// <summary>Shows a fighter as he lives, among the widgets: a camera of its own draws him into the object's picture.</summary>
public class LiveFighter : Component
{
    private const float FieldOfView = 22, CameraHeight = 9, CameraAside = 24;

    /// <summary>How much room he has beside and above him, to strike out.</summary>
    private const float Room = 1;

    /// <summary>Far from all that other cameras see.</summary>
    private static readonly Vector3 stage = new(0, -5000, 0);

    /// <summary>What he does when he comes, the first that he knows.</summary>
    private static readonly string[] greetings = ["win", "attack"];

    private readonly Texture picture_ = Texture.ForCamera(768, 768);
    private SceneObject? figure_, camera_;

    public void Show(string kind)
    {
        Clear();
        figure_ = ModelPrefabs.spawn(kind, stage);
        if (figure_ == null)
        {
            return;
        }

        var bounds = figure_.GetAllInTree<SkinnedRenderer>().Select(static part => part.WorldBounds).Aggregate(static (all, next) => all.With(next));
        camera_ = new SceneObject("Fighter's camera") { Rotation = Space.Turn(CameraHeight, 180 + CameraAside, 0) };
        var distance = bounds.Size.Length() * Room / 2 / MathF.Tan(FieldOfView * MathF.PI / 360);
        camera_.Position = bounds.Centre - (camera_.Forward * distance);
        var view = camera_.Add<Camera>();
        (view.FieldOfView, view.Target, view.Background) = (FieldOfView, picture_, Vector4.Zero);

        Need<TextureImage>().Texture = picture_;
        if (figure_.Get<ModelAnimation>() is { } body)
        {
            body.Play("idle");
            if (Array.Find(greetings, clip => body[clip] != null) is { } greeting)
            {
                body.CrossFade(greeting);
                body.CrossFadeQueued("idle");
            }
        }
    }

    public void Clear()
    {
        figure_?.ReleaseNow();
        camera_?.ReleaseNow();
        (figure_, camera_) = (null, null);
    }

    protected override void OnDisabled() => Clear();
}
