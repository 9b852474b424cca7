namespace Ostrel.Game;

/// <summary>
/// Keeps the camera above the field while it is dragged, and lets it glide on. Its own place stands for the point of the field in the
/// middle of the view; the scale of what it lies in says how far the field moves with the finger.
/// </summary>
public partial class UI_SceneCamCtl : Component
{
    /// <summary>Lasts as long as the battle.</summary>
    private sealed class Hold
    {
        public bool isHeld;
    }

    /// <summary>The camera moves so much of what the finger moves here.</summary>
    private const float Pace = 0.1f;
    private const float MomentumGain = 0.1f, MomentumShare = 0.67f, LeastMomentum = 0.0001f;

    /// <summary>What is left of the momentum after a millisecond.</summary>
    private const float Fade = 0.991f;
    private const float GlideFactor = 0.06f;

    /// <summary>Where the middle of the view can be.</summary>
    private static Vector2 size_ = new(174.5f, 82), middle = new(137.25f, 121.5f);

    private Vector3 momentum, last;
    private bool moves, pressed;

    /// <summary>The battle stands still, and so does the view.</summary>
    public static bool pausDrag { get => Battle.Current.part<Hold>().isHeld; set => Battle.Current.part<Hold>().isHeld = value; }

    public static void setIs_1v1_map_mode(bool is1v1) =>
        (size_, middle) = is1v1 ? (new(174.5f, 82), new(137.25f, 121.5f)) : (new Vector2(368.5f, 250), new Vector2(221.25f, 140.5f));

    /// <summary>As close to that point of the field as the view can come.</summary>
    public static void LookAt(Vector2 place)
    {
        place = middle + Vector2.Clamp(place - middle, -size_ / 2, size_ / 2);
        PlayerController.closeViewFollow();
        CameraHelper.mainCameraLookAt(new Vector3(place.X, 0, place.Y));
    }

    public void Press(bool pressed)
    {
        (moves, this.pressed) = (true, pressed);
        if (pressed)
        {
            MatchUIToCam();
            momentum = default;
            last = InterfaceRoot.ToWorld(Touches.Position);
        }
    }

    public void Drag()
    {
        if (!pressed)
        {
            return;
        }

        var finger = InterfaceRoot.ToWorld(Touches.Position);
        var offset = finger - last;
        last = finger;
        momentum += offset * MomentumGain * MomentumShare;
        MoveAbsolute(-offset * Pace);
    }

    /// <summary>Takes over where the camera looks.</summary>
    public void MatchUIToCam()
    {
        var centre = CameraHelper.getCurrentCenter();
        Object.LocalPosition = new Vector3(centre.X - middle.X, centre.Z - middle.Y, 0);
    }

    protected override void OnLateUpdate()
    {
        if (!moves || pausDrag)
        {
            return;
        }

        if (!pressed && momentum.Length() <= LeastMomentum)
        {
            moves = false;
            return;
        }

        var milliseconds = MathF.Round(Math.Min(Frame.RealDelta, 1) * 1000);
        var left = MathF.Pow(Fade, milliseconds);
        var glide = momentum * ((left - 1) / MathF.Log(Fade)) * GlideFactor;
        momentum *= left;
        if (!pressed)
        {
            MoveAbsolute(-glide * Pace);
        }
    }

    /// <param name="way">In the world of the interface.</param>
    private void MoveAbsolute(Vector3 way)
    {
        var ground = Object.Parent!;
        var wanted = Object.LocalPosition + ground.ToLocal(way) - ground.ToLocal(Vector3.Zero);
        var half = new Vector3(size_ / 2, 0);
        var place = Vector3.Clamp(wanted, -half, half);

        // At an edge the view stops, and doesn't stick to it afterwards.
        momentum = new Vector3(place.X == wanted.X ? momentum.X : 0, place.Y == wanted.Y ? momentum.Y : 0, 0);
        Object.LocalPosition = place;
        if (UI_PrefabMgr.isBattle() != null && !KingBattle.Instance.kingCamRotating_)
        {
            LookAt(new Vector2(place.X, place.Y) + middle);
        }
    }
}
