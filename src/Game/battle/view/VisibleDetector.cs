namespace Ostrel.Game;

/// <summary>
/// What the battle camera sees of the ground. Everything in the view asks it every frame, so it only computes when the
/// camera moves.
/// </summary>
public sealed partial class VisibleDetector : Component
{
    /// <summary>Where the rays through the corners of the screen meet a plane.</summary>
    private sealed class VisionRange
    {
        public Vector3 UpperLeft, LowerLeft, UpperRight, LowerRight;
    }

    /// <summary>Units reach into the picture before their middles do.</summary>
    private const float monster_size_ = 3;

    private const float HeaderHeight = 6;

    /// <summary>The nearest part of the view counts as out of it for who wants to look at something.</summary>
    private const float HeaderMargin = 9;

    /// <summary>Below this a unit is too thin for a finger.</summary>
    private const float LeastWidth = 2;
    private const float FollowSeconds = 1;

    /// <summary>Put around a unit to learn whether the pointer is on it.</summary>
    public BoxCollider cube;

    private bool isGliding;
    private readonly VisionRange vision_range_ = new(), header_vision_range_ = new();
    private Bounds vision_bounds;

    /// <summary>The view of the camera for which both ranges were made.</summary>
    private int seen_view;

    public Camera Camera { get; private set; }

    /// <summary>The camera sees other ground now.</summary>
    public event Action? OnCameraUpdate;

    /// <param name="checkPoint">Only x and z count.</param>
    /// <param name="forLookAt">Whether one would see it well.</param>
    public bool isInVision(Vector3 checkPoint, bool forLookAt)
    {
        var range = forLookAt ? header_vision_range_ : vision_range_;
        return isLeftOf(range.LowerLeft, range.LowerRight, checkPoint) && isLeftOf(range.UpperRight, range.UpperLeft, checkPoint)
            && isLeftOf(range.LowerRight, range.UpperRight, checkPoint) && isLeftOf(range.UpperLeft, range.LowerLeft, checkPoint);
    }

    /// <summary>Whether any of it may be in view; what is high counts as on the ground.</summary>
    public bool isSeen(Bounds bounds)
    {
        var seen = vision_bounds;
        return bounds.Min.X <= seen.Max.X && bounds.Max.X >= seen.Min.X && bounds.Min.Z <= seen.Max.Z && bounds.Max.Z >= seen.Min.Z;
    }

    /// <summary>The point of the ground below one of the screen, in pixels.</summary>
    public static Vector3 getGroundPosition(Vector2 screenPoint)
    {
        if (CameraHelper.MainCamera is not { } camera)
        {
            return default;
        }

        var ray = camera.ScreenRay(screenPoint);
        return new Plane3(Vector3.UnitY, default).Hit(ray, out var distance) ? ray.At(distance) : default;
    }

    /// <param name="extend">Half of the body's size.</param>
    public bool checkMouseSelect(Vector3 objPos, Vector3 extend)
    {
        cube.Object.Position = objPos + new Vector3(0, extend.Y, 0);
        cube.Object.LocalScale = new Vector3(Math.Max(extend.X * 2, LeastWidth), extend.Y * 2, Math.Max(extend.Z * 2, LeastWidth));
        return cube.Hit(Camera.ScreenRay(Input.Pointer), Camera.Far, out _);
    }

    /// <summary>Lets the camera glide there, as long as there is time to build and nobody else moves it.</summary>
    public void followAt(Vector3 posV3)
    {
        if (!isGliding)
        {
            isGliding = true;
            StartRoutine(glide(posV3));
        }
    }

    /// <summary>Whoever lets the camera leap calls it, so that nobody is missing from its first picture.</summary>
    public void lookAgain()
    {
        look();
        if (seen_view != views)
        {
            updateRanges();
            OnCameraUpdate?.Invoke();
        }
    }

    protected override void OnCreated()
    {
        Camera = Need<Camera>();
        CameraHelper.kVisibleDetector = this;
    }

    protected override void OnStarted()
    {
        CameraHelper.initHelper();
        updateRanges();
    }

    protected override void OnUpdate() => lookAgain();

    protected override void OnDestroyed()
    {
        if (CameraHelper.kVisibleDetector == this)
        {
            CameraHelper.kVisibleDetector = null;
        }
    }

    private IEnumerator glide(Vector3 goal)
    {
        var (start, moves) = (Object.Position, UIManager.sceneCamChangedTimes);
        for (float time = 0; PlayerControllerLogic.timeCountDown > 0 && Object.Position != goal && UIManager.sceneCamChangedTimes == moves;)
        {
            time = Math.Min(time + Frame.Delta, FollowSeconds);
            Object.Position = time == FollowSeconds ? goal : Vector3.Lerp(start, goal, time / FollowSeconds);
            moves = UIManager.NoticeSceneCamChanged();
            yield return null;
        }

        isGliding = false;
    }

    private void updateRanges()
    {
        look();
        seen_view = views;
        cut(vision_range_, 0);
        cut(header_vision_range_, HeaderHeight);

        // The camera turns around a king who falls.
        var turn = Space.Turn(0, Object.Yaw, 0);
        Vector3 aside = Space.Rotate(turn, new Vector3(monster_size_, 0, 0)), ahead = Space.Rotate(turn, new Vector3(0, 0, monster_size_));
        vision_range_.LowerLeft -= aside + ahead;
        vision_range_.LowerRight += aside - ahead;
        vision_range_.UpperLeft += ahead - aside;
        vision_range_.UpperRight += aside + ahead;
        vision_bounds = Bounds.Around([vision_range_.LowerLeft, vision_range_.LowerRight, vision_range_.UpperLeft, vision_range_.UpperRight]);
        var margin = ahead * (HeaderMargin / monster_size_);
        header_vision_range_.LowerLeft += margin;
        header_vision_range_.LowerRight += margin;
    }

    private void cut(VisionRange range, float height)
    {
        cut(0, 1, height, ref range.UpperLeft);
        cut(0, 0, height, ref range.LowerLeft);
        cut(1, 1, height, ref range.UpperRight);
        cut(1, 0, height, ref range.LowerRight);
    }

    /// <summary>A corner that looks into the sky keeps its last place.</summary>
    private void cut(float x, float y, float height, ref Vector3 corner)
    {
        var from = Object.Position;
        var way = Camera.ViewportToWorld(new Vector3(x, y, 1)) - from;
        if (way.Y < 0)
        {
            corner = from + way * ((height - from.Y) / way.Y);
        }
    }

    private static bool isLeftOf(Vector3 from, Vector3 to, Vector3 point) => (to.X - from.X) * (point.Z - to.Z) - (to.Z - from.Z) * (point.X - to.X) >= 0;
}
