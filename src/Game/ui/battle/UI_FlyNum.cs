namespace Ostrel.Game;

/// <summary>A number that flies up over a place of the field and stays there while the camera moves.</summary>
public partial class UI_FlyNum : Component
{
    /// <summary>Each one drifts aside a little, so that several can be read.</summary>
    private const int Drift = 80;

    public Label lbl;

    /// <summary>What moves, grows and fades.</summary>
    public SceneObject tsSub;

    private Vector3 pos3D_;

    public void Init(Vector3 worldPos, int num, bool plusMark)
    {
        pos3D_ = worldPos;
        MatchPos2Screen();
        if (num != 0)
        {
            lbl.Text = plusMark && num > 0 ? $"+{num}" : $"{num}";
        }

        Tween.RestartAll(tsSub);
    }

    public void SelfDestroy() => Object.Recycle();

    protected override void OnCreated()
    {
        if (tsSub.GetInTree<TweenPosition>() is { } flight)
        {
            flight.To.X = Random.Shared.Next(-Drift, Drift);
        }
    }

    protected override void OnUpdate() => MatchPos2Screen();

    private void MatchPos2Screen()
    {
        if (CameraHelper.kVisibleDetector is { } view && view.Alive() && view.worldToScreenPoint(pos3D_, out var found))
        {
            Object.LocalPosition = found.screenPoint;
        }
    }
}
