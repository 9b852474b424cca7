namespace Ostrel.Game;

/// <summary>The battle camera: how high it flies on each map, where it looks, and what lies below the pointer.</summary>
public static partial class CameraHelper
{
    private const float kNearClipPlane = 3;
    private const float kFarClipPlane = 350;
    private const float kFieldView = 45;
    private const float kBodyHeight = 2;

    public static VisibleDetector kVisibleDetector;

    public static Vector3 kEuler => new(SceneSwitcher.is1V1 ? 35 : 50, 0, 0);

    /// <summary>Also the greatest height.</summary>
    public static float kDefaultHight => SceneSwitcher.is1V1 ? 20 : 33;
    public static float kMinHight => SceneSwitcher.is1V1 ? 15 : 20;
    private static float kZoomStep => SceneSwitcher.is1V1 ? 0.5f : 1;

    public static Camera MainCamera => kVisibleDetector.Alive() ? kVisibleDetector.Camera : null;

    public static void initHelper()
    {
        if (MainCamera is not { } camera)
        {
            return;
        }

        camera.Object.Position = camera.Object.Position with { Y = kDefaultHight };
        camera.Object.Angles = kEuler;
        (camera.Near, camera.Far, camera.FieldOfView) = (kNearClipPlane, kFarClipPlane, kFieldView);
    }

    /// <summary>The point of the ground in the middle of the view.</summary>
    public static Vector3 getCurrentCenter()
    {
        if (MainCamera is not { } camera)
        {
            return default;
        }

        Vector3 from = camera.Object.Position, way = camera.Object.Forward;
        return way.Y < 0 ? from - way * (from.Y / way.Y) : default;
    }

    /// <summary>Moves the camera so that the point is in the middle of the view.</summary>
    /// <param name="cameraY">0 keeps the height.</param>
    public static void mainCameraLookAt(Vector3 p, float cameraY = 0)
    {
        if (MainCamera is not { } camera)
        {
            return;
        }

        var at = camera.Object.Position;
        camera.Object.Position = new Vector3(p.X, cameraY > 0 ? cameraY : at.Y, p.Z + (at.Z - getCurrentCenter().Z));
    }

    /// <summary>Raises the camera, for a wider view.</summary>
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
        }
    }
}
