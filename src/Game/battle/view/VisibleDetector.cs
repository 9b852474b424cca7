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

    private bool isGliding_;
    private readonly VisionRange vision_range_ = new(), header_vision_range_ = new();
    private Vector3 previous_position_;
    private float previous_shape_;

    public Camera Camera { get; private set; }

    /// <summary>The camera sees other ground now.</summary>
    public event Action? OnCameraUpdate;

    /// <param name="checkPoint">Only x and z count.</param>
    /// <param name="forLookAt">Whether one would see it well.</param>
    public bool isInVision(Vector3 checkPoint, bool forLookAt)
    {
        var range = forLookAt ? header_vision_range_ : vision_range_;
        if (checkPoint.Z > range.UpperLeft.Z || checkPoint.Z < range.LowerLeft.Z || checkPoint.X < range.UpperLeft.X || checkPoint.X > range.UpperRight.X)
        {
            return false;
        }

        return isLeftOf(range.LowerRight, range.UpperRight, checkPoint) && isLeftOf(range.UpperLeft, range.LowerLeft, checkPoint);
    }

    /// <summary>Whether any of it may be in view; what is high counts as on the ground.</summary>
    public bool isSeen(Bounds bounds)
    {
        var range = vision_range_;
        return bounds.Min.X <= range.UpperRight.X && bounds.Max.X >= range.UpperLeft.X && bounds.Min.Z <= range.UpperLeft.Z && bounds.Max.Z >= range.LowerLeft.Z;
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

    /// <summary>Lets the camera glide there, as long as there is time to build.</summary>
    public void followAt(Vector3 posV3)
    {
        if (!isGliding_)
        {
            isGliding_ = true;
            StartRoutine(glide(posV3));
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

    protected override void OnUpdate()
    {
        var shape = Screen.Width / (float)Screen.Height;
        if (Object.Position != previous_position_ || shape != previous_shape_)
        {
            previous_shape_ = shape;
            updateRanges();
            OnCameraUpdate?.Invoke();
        }
    }

    protected override void OnDestroyed()
    {
        if (CameraHelper.kVisibleDetector == this)
        {
            CameraHelper.kVisibleDetector = null;
        }
    }

    private IEnumerator glide(Vector3 goal)
    {
        var start = Object.Position;
        for (float time = 0; PlayerControllerLogic.timeCountDown > 0 && Object.Position != goal;)
        {
            time = Math.Min(time + Frame.Delta, FollowSeconds);
            Object.Position = time == FollowSeconds ? goal : Vector3.Lerp(start, goal, time / FollowSeconds);
            UIManager.NoticeSceneCamChanged();
            yield return null;
        }

        isGliding_ = false;
    }

    private void updateRanges()
    {
        previous_position_ = Object.Position;
        cut(vision_range_, 0);
        cut(header_vision_range_, HeaderHeight);
        vision_range_.LowerLeft += new Vector3(-monster_size_, 0, -monster_size_);
        vision_range_.LowerRight += new Vector3(monster_size_, 0, -monster_size_);
        vision_range_.UpperLeft += new Vector3(-monster_size_, 0, monster_size_);
        vision_range_.UpperRight += new Vector3(monster_size_, 0, monster_size_);
        header_vision_range_.LowerLeft.Z += HeaderMargin;
        header_vision_range_.LowerRight.Z += HeaderMargin;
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
