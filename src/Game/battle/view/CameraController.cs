namespace Ostrel.Game;

/// <summary>Lets whoever looks at a scene move its camera: the wheel raises and lowers it, the pointer drags it along.</summary>
public sealed class CameraController : Component
{
    private const float LowestForSinking = 27, HighestForRising = 100, HeightStep = 2;

    /// <summary>Of a finger's drag from the edges of the ground, and from the near one, which the camera sees from farther away.</summary>
    private const float Margin = 20, NearMargin = 70;

    /// <summary>The ground: its south-western corner and its size; a size of zero sets no limit.</summary>
    public Vector3 terrainPosition, terrainSize;
    public float move_speed_ = 15;

    private Vector2 previous_position_mouse_1_;
    private bool mouse_button_;

    public Camera Current { get; private set; }

    protected override void OnCreated() => Current = Get<Camera>();

    protected override void OnUpdate() => detectMouseEvent();

    private void detectMouseEvent()
    {
        var height = Object.Position.Y;
        if ((Input.Wheel < 0 && height <= HighestForRising) || (Input.Wheel > 0 && height > LowestForSinking))
        {
            Object.Position -= new Vector3(0, MathF.Sign(Input.Wheel) * HeightStep, 0);
        }

        if (Input.WentDown(Key.MouseLeft))
        {
            mouse_button_ = true;
            previous_position_mouse_1_ = Input.Pointer;
        }

        if (mouse_button_)
        {
            var way = (Input.Pointer - previous_position_mouse_1_) * (move_speed_ * Frame.Delta);
            Object.Position -= new Vector3(way.X, 0, way.Y);
            previous_position_mouse_1_ = Input.Pointer;
            mouse_button_ = !Input.WentUp(Key.MouseLeft);
        }
    }

    /// <summary>One finger drags the camera, but not beyond the ground.</summary>
    public void detectTouchEvent(Vector2 moved)
    {
        var place = Object.Position - new Vector3(moved.X, 0, moved.Y) * move_speed_;
        var (from, to) = (terrainPosition, terrainPosition + terrainSize);
        if (terrainSize == default || (place.X > from.X + Margin && place.X < to.X - Margin && place.Z > from.Z + NearMargin && place.Z < to.Z - Margin))
        {
            Object.Position = place;
        }
    }

    /// <summary>Two fingers have moved apart.</summary>
    public static bool isEnlarge(Vector2 oP1, Vector2 oP2, Vector2 nP1, Vector2 nP2) => Vector2.DistanceSquared(nP1, nP2) > Vector2.DistanceSquared(oP1, oP2);
}
