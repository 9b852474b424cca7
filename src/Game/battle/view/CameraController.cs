/*
 * Moves its own object by mouse or finger. Each frame OnUpdate picks one of the two handlers, and
 * both shift the object through drag, measured from the pointer's place in an earlier frame.
 * OnStarted turns the terrain into limits, which the touch handler checks after each move.
 */
namespace Ostrel.Game;

/// <summary>A free camera: the wheel changes its height, dragging moves it over the land.</summary>
public sealed class CameraController : Component
{
    private const float Highest = 100, Lowest = 27, HeightStep = 2;

    /// <summary>A finger doesn't get nearer to the terrain's edges; in front the camera looks farther.</summary>
    private const float Margin = 20, MarginBefore = 70;

    public float move_speed_ = 15;

    /// <summary>Its place is its south-western corner and its scale the size; without one a finger may go anywhere.</summary>
    public SceneObject? terrain_;

    /// <summary>
    /// Without a terrain these stay at the ends of the float range, so no drag is undone.
    /// </summary>
    private float max_width_ = float.MaxValue, max_height_ = float.MaxValue, min_width_ = float.MinValue, min_height_ = float.MinValue;
    private Vector2 previous_position_mouse_1_, previous_position_touch1_;

    [NoCaller("for cameras of other devices; the battle's own follows the finger")]
    public static bool IsMouseOverUI => false;

    [NoCaller("for cameras of other devices; the battle's own follows the finger")]
    public Camera Current { get; private set; }

    /// <summary>Whether two fingers move apart.</summary>
    [NoCaller("for cameras of other devices; the battle's own follows the finger")]
    public static bool isEnlarge(Vector2 oP1, Vector2 oP2, Vector2 nP1, Vector2 nP2) => Vector2.Distance(nP1, nP2) > Vector2.Distance(oP1, oP2);

    public void detectMouseEvent()
    {
        var height = Object.Position.Y;
        // Tested before the step, so the last one may pass a limit: from 100 up to 102, from 28
        // down to 26.
        if ((Input.Wheel < 0 && height <= Highest) || (Input.Wheel > 0 && height > Lowest))
        {
            Object.Position += new Vector3(0, -MathF.Sign(Input.Wheel) * HeightStep, 0);
        }

        if (Input.IsHeld(Key.MouseLeft) && !Input.WentDown(Key.MouseLeft))
        {
            // At speed 15, ten pixels in a frame of 0.02 seconds move the camera 3 units.
            drag((Input.Pointer - previous_position_mouse_1_) * Frame.Delta);
        }

        // Kept up to date with the button released too, so a drag starts from the last frame's
        // pointer.
        previous_position_mouse_1_ = Input.Pointer;
    }

    /// <summary>One finger drags, but not beyond the terrain.</summary>
    public void detectTouchEvent()
    {
        if (Input.Touches is not [var finger])
        {
            return;
        }

        // A finger just put down has no earlier place; measuring from the previous finger's would
        // make the camera jump.
        var moved = finger.WentDown ? default : finger.Position - previous_position_touch1_;
        previous_position_touch1_ = finger.Position;
        var before = Object.Position;
        drag(moved);
        // Undoes the whole move, so a slanting drag against one edge doesn't slide along it.
        if (Object.Position.X >= max_width_ || Object.Position.X <= min_width_ || Object.Position.Z >= max_height_ || Object.Position.Z <= min_height_)
        {
            Object.Position = before;
        }
    }

    protected override void OnCreated() => Current = Need<Camera>();

    protected override void OnStarted()
    {
        if (terrain_ != null)
        {
            // A terrain at 0 with size 200 allows X from 20 to 180 and Z from 70 to 180.
            var (corner, size) = (terrain_.Position, terrain_.LocalScale);
            (max_width_, max_height_) = (corner.X + size.X - Margin, corner.Z + size.Z - Margin);
            (min_width_, min_height_) = (corner.X + Margin, corner.Z + MarginBefore);
            Logger.Log($"width = [{max_width_}:{min_width_}], height = [{max_height_}:{min_height_}]");
        }
    }

    protected override void OnUpdate()
    {
        // Two fingers, or one with Id 0, go to the mouse handler.
        if (Input.Touches is [{ Id: > 0 }])
        {
            detectTouchEvent();
        }
        else
        {
            detectMouseEvent();
        }
    }

    /// <summary>
    /// Subtracts, so that the land goes along with the pointer; screen Y becomes world Z and the
    /// height stays.
    /// </summary>
    private void drag(Vector2 moved) => Object.Position -= new Vector3(moved.X, 0, moved.Y) * move_speed_;
}
