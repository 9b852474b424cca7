namespace Ostrel.Game;

// Where the battle's things lie on the interface. Hundreds ask in each frame, so what the camera has to do with it is computed once.
public sealed partial class VisibleDetector
{
    /// <summary>Each caller keeps his last one: what hasn't moved needn't be computed again.</summary>
    public struct W2spResult
    {
        /// <summary>In units of the interface, from the middle of the screen.</summary>
        public Vector3 screenPoint;
        public Vector3 worldPoint;

        /// <summary>Where the camera stood.</summary>
        public Vector3 camPos;

        /// <summary>Which view of the camera it was.</summary>
        internal int view;
    }

    private readonly record struct View(Vector3 Place, Quaternion Turn, float FieldOfView, int Width, int Height);

    /// <summary>For what lies behind the camera.</summary>
    private static readonly Vector3 outOfView = new(0, 10000, 0);

    private View currentView;
    private int views;
    private Quaternion towardsCamera;

    /// <summary>Units of the interface that a world unit takes at a distance of one.</summary>
    private float focus;

    /// <returns>False when nothing has changed since the result was made.</returns>
    public bool worldToScreenPoint(Vector3 worldPoint, ref W2spResult result)
    {
        look();
        if (result.view == views && result.worldPoint == worldPoint)
        {
            return false;
        }

        var seen = Space.Rotate(towardsCamera, worldPoint - currentView.Place);
        result = new W2spResult
        {
            screenPoint = seen.Z > 0 ? new Vector3(seen.X, seen.Y, 0) * (focus / seen.Z) : outOfView,
            worldPoint = worldPoint,
            camPos = currentView.Place,
            view = views,
        };
        return true;
    }

    private void look()
    {
        View now = new(Object.Position, Object.Rotation, Camera.FieldOfView, Screen.Width, Screen.Height);
        if (now != currentView)
        {
            currentView = now;
            views++;
            towardsCamera = Space.Inverse(now.Turn);
            focus = now.Height / 2f / MathF.Tan(now.FieldOfView * MathF.PI / 360) / InterfaceRoot.PixelsPerUnit;
        }
    }
}
