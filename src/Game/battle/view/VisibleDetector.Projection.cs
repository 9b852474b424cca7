namespace Ostrel.Game;

// Where the battle's things lie on the interface.
public sealed partial class VisibleDetector
{
    public struct W2spResult
    {
        /// <summary>In units of the interface, from the middle of the screen.</summary>
        public Vector3 screenPoint;
        public Vector3 worldPoint;

        /// <summary>Where the camera stood.</summary>
        public Vector3 camPos;
    }

    /// <summary>False behind the camera.</summary>
    public bool worldToScreenPoint(Vector3 worldPoint, out W2spResult result)
    {
        var pixel = Camera.WorldToScreen(worldPoint);
        var place = (new Vector2(pixel.X, pixel.Y) - new Vector2(Screen.Width, Screen.Height) / 2) / InterfaceRoot.PixelsPerUnit;
        result = new W2spResult { screenPoint = new Vector3(place, 0), worldPoint = worldPoint, camPos = Camera.Object.Position };
        return pixel.Z > 0;
    }
}
