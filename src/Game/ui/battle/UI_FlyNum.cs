namespace Ostrel.Game;

/// <summary>A number that flies up over the field.</summary>
public partial class UI_FlyNum : Component
{
    /// <summary>Numbers that begin at one place drift apart.</summary>
    private const int Drift = 40;

    public Label lbl;

    /// <summary>What moves and fades.</summary>
    public SceneObject tsSub;

    private Vector3 pos3D_;
    private VisibleDetector.W2spResult place;

    /// <param name="worldPos">It stays above this place while the camera moves.</param>
    /// <param name="num">0 keeps the template's own text.</param>
    public void Init(Vector3 worldPos, int num, bool plusMark)
    {
        pos3D_ = worldPos;
        MatchPos2Screen();
        if (num != 0)
        {
            lbl.Text = plusMark && num > 0 ? $"+{num}" : num.ToString();
        }

        if (tsSub.Get<TweenPosition>() is { } way)
        {
            way.To = way.To with { X = Random.Shared.Next(-Drift, Drift) };
        }

        Tween.RestartAll(Object);
    }

    public void MatchPos2Screen()
    {
        if (CameraHelper.kVisibleDetector.Alive())
        {
            CameraHelper.kVisibleDetector.worldToScreenPoint(pos3D_, ref place);
            Object.LocalPosition = place.screenPoint;
        }
    }

    public void SelfDestroy() => Object.Recycle();

    protected override void OnUpdate() => MatchPos2Screen();
}
