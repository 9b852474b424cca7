namespace Ostrel.Game;

/// <summary>The battle camera: how high it flies on each map, where it looks, and what lies below the pointer.</summary>
public static partial class CameraHelper
{
    public const float kNearClipPlane = 3;

    /// <summary>So close to a king, what stands before him isn't to hide him.</summary>
    public const float kMinNearClipPlane = 7;
    private const float kFarClipPlane = 350;
    public const float kFieldView = 45;
    private const float kBodyHeight = 2;

    /// <summary>So many pixels between two fingers are worth a step of the wheel.</summary>
    private const float kPinchStep = 10;

    /// <summary>None without a battle's scene.</summary>
    public static VisibleDetector? kVisibleDetector;

    /// <summary>Not 0 while the window of wood monsters holds the camera: the count of camera moves by which it knows its own.</summary>
    public static int woodCamChangedTimesBak_;

    /// <summary>What shakes have left of the height: each ends where it happens to be, and a battle has dozens.</summary>
    private static float swayed;

    /// <summary>How far two fingers were apart in the last frame; 0 without them.</summary>
    private static float pinch;

    public static Vector3 kEuler => new(SceneSwitcher.is1V1 ? 35 : 50, 0, 0);

    /// <summary>Also the greatest height.</summary>
    public static float kDefaultHight => SceneSwitcher.is1V1 ? 20 : 33;
    public static float kMinHight => SceneSwitcher.is1V1 ? 15 : 20;

    /// <summary>The least height while it watches a fight at a king.</summary>
    public static float kMinKingHight => SceneSwitcher.is1V1 ? 17 : 26;

    private static float kZoomStep => SceneSwitcher.is1V1 ? 0.5f : 1;

    public static Camera? MainCamera => kVisibleDetector.Alive() ? kVisibleDetector.Camera : null;

    /// <summary>What <see cref="VisibleDetector.isInVision"/> tells; false without a battle's scene.</summary>
    public static bool isInVision(Vector3 place, bool forLookAt) => kVisibleDetector.Alive() && kVisibleDetector.isInVision(place, forLookAt);

    public static void initHelper()
    {
        if (MainCamera is not { } camera)
        {
            return;
        }

        camera.Object.Position = camera.Object.Position with { Y = kDefaultHight };
        camera.Object.Angles = kEuler;
        (camera.Near, camera.Far, camera.FieldOfView) = (kNearClipPlane, kFarClipPlane, kFieldView);
        (woodCamChangedTimesBak_, swayed) = (0, 0);
    }

    /// <summary>The point of the ground in the middle of the view.</summary>
    public static Vector3 getCurrentCenter() => getCenterPosition(0, out var center) ? center : default;

    /// <summary>The point in the middle of the view at a height.</summary>
    public static bool getCenterPosition(float y, out Vector3 center)
    {
        center = default;
        return MainCamera is { } camera && cut(new Ray(camera.Object.Position, camera.Object.Forward), y, out center);
    }

    /// <summary>Moves the camera so that the point is in the middle of the view.</summary>
    /// <param name="cameraY">0 keeps the height.</param>
    /// <returns>The new count of camera moves.</returns>
    public static int mainCameraLookAt(Vector3 p, float cameraY = 0)
    {
        if (MainCamera is { } camera)
        {
            if (cameraY > 0)
            {
                camera.Object.Position = camera.Object.Position with { Y = cameraY };
            }

            camera.Object.Position = placeToSee(p);
        }

        return UIManager.NoticeSceneCamChanged();
    }

    /// <summary>The same in a second's glide, unless one is under way.</summary>
    public static void mainCameraFollowAt(Vector3 p)
    {
        if (kVisibleDetector.Alive())
        {
            kVisibleDetector.followAt(placeToSee(p));
        }
    }

    /// <summary>Where the camera has the point in the middle of its view, at its height.</summary>
    public static Vector3 placeToSee(Vector3 point)
    {
        var at = MainCamera?.Object.Position ?? point;
        return new Vector3(point.X, at.Y, point.Z + (at.Z - getCurrentCenter().Z));
    }

    /// <summary>Whoever stands high is seen before the ground behind him.</summary>
    public static Vector3 groundBehind(Vector3 point) => new(point.X, 0, point.Z + point.Y / MathF.Tan(kEuler.X * MathF.PI / 180));

    /// <summary>One frame of a way that begins and ends softly: a spring without overshoot, exact for any length of frame.</summary>
    /// <param name="seconds">About how long the way takes.</param>
    public static Vector3 glide(Vector3 at, Vector3 goal, ref Vector3 velocity, float seconds)
    {
        var stiffness = 2 / seconds;
        var way = at - goal;
        var pull = (velocity + way * stiffness) * Frame.Delta;
        var fade = MathF.Exp(-stiffness * Frame.Delta);
        velocity = (velocity - pull * stiffness) * fade;
        return goal + (way + pull) * fade;
    }

    /// <summary>One step of a shake.</summary>
    public static void sway(float by)
    {
        if (MainCamera is { } camera)
        {
            camera.Object.Position += new Vector3(0, by, 0);
            swayed += by;
        }
    }

    /// <summary>A new round is seen from as high as the last one was.</summary>
    public static void restoreHeight()
    {
        if (MainCamera is { } camera && swayed != 0)
        {
            camera.Object.Position -= new Vector3(0, swayed, 0);
            changeHeight(0);
            swayed = 0;
        }
    }

    public static bool checkIntersects(Bounds bounds) => kVisibleDetector.Alive() && kVisibleDetector.isSeen(bounds);

    /// <summary>Whether the pointer is on a body of that size.</summary>
    /// <param name="extend">Half of its size.</param>
    public static bool checkMouseSelect(Vector3 objPos, Vector3 extend) => kVisibleDetector.Alive() && kVisibleDetector.checkMouseSelect(objPos, extend);

    /// <summary>Once a frame while the player may change the height, by wheel or with two fingers.</summary>
    public static void checkZoom()
    {
        if (woodCamChangedTimesBak_ != 0)
        {
            return;
        }

        if (Input.Wheel != 0)
        {
            // Whoever scrolls a list over the field, like the chat's, wants to stay where he is.
            if (!Touches.TakesWheel)
            {
                changeHeight(-MathF.Sign(Input.Wheel) * kZoomStep);
            }

            return;
        }

        var before = pinch;
        pinch = Input.Touches is [{ WentUp: false } first, { WentUp: false } second] ? Vector2.Distance(first.Position, second.Position) : 0;
        if (before > 0 && pinch > 0 && pinch != before)
        {
            zoomOut((pinch - before) / kPinchStep);
        }
    }

    /// <summary>Raises the camera, for a wider view.</summary>
    [NoCaller("for a guide that looks at one thing from near")]
    public static void zoomIn(float speed) => changeHeight(kZoomStep * speed);

    /// <summary>Lowers it.</summary>
    public static void zoomOut(float speed) => changeHeight(-kZoomStep * speed);

    /// <summary>The point at the height of a unit's body below the pointer, on raised ground too.</summary>
    public static bool getMouseSelectPos(out Vector3 pos)
    {
        if (!getPointerRay(out var ray) || !cut(ray, kBodyHeight, out pos))
        {
            pos = default;
            return false;
        }

        var ground = MonsterPosition.computeY(0, false, AstarDef.v3ToV2(pos)) / 1000f;
        return ground <= 0 || cut(ray, kBodyHeight + ground, out pos);
    }

    /// <summary>The ray from the main camera through the pointer; false without a camera.</summary>
    public static bool getPointerRay(out Ray ray)
    {
        var camera = Camera.Main;
        ray = camera.Alive() ? camera.ScreenRay(Input.Pointer) : default;
        return camera.Alive();
    }

    private static bool cut(Ray ray, float height, out Vector3 point)
    {
        var way = ray.Direction.Y < 0 ? (height - ray.Origin.Y) / ray.Direction.Y : -1;
        point = way >= 0 ? ray.Origin + ray.Direction * way : default;
        return way >= 0;
    }

    private static void changeHeight(float by)
    {
        if (MainCamera is { } camera)
        {
            var at = camera.Object.Position;
            camera.Object.Position = at with { Y = Math.Clamp(at.Y + by, kMinHight, kDefaultHight) };
            UIManager.NoticeSceneCamZoomed();
        }
    }
}
