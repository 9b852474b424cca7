namespace Ostrel.Game;

/// <summary>The battle camera's sight and pointing.</summary>
public static partial class CameraHelper
{
    public static VisibleDetector kVisibleDetector;
    public static bool getMouseSelectPos(out Vector3 pos) => throw new NotImplementedException();

    /// <summary>The ray from the main camera through the pointer; false without a camera.</summary>
    public static bool getPointerRay(out Ray ray)
    {
        Camera camera = Camera.Main;
        ray = camera.Alive() ? camera.ScreenRay(Input.Pointer) : default;
        return camera.Alive();
    }
}
