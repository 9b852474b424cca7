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

    private readonly VisionRange vision_range_ = new(), header_vision_range_ = new();
    private Vector3 previous_position_;
    private float previous_shape_;

    public Camera Camera { get; private set; }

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

    protected override void OnCreated()
    {
        Camera = Get<Camera>();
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
        }
    }

    protected override void OnDestroyed()
    {
        if (CameraHelper.kVisibleDetector == this)
        {
            CameraHelper.kVisibleDetector = null;
        }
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
