namespace Ostrel.Engine;

/// <summary>
/// A view of the scene; also converts between screen, viewport and world. Screen points count pixels, viewport points from 0
/// to 1, both from the lower left; their z is the distance in front of the camera.
/// </summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> working = new();

    /// <summary>So long a player is still at the game, and the eye sees how smoothly things move.</summary>
    private const float CalmAfter = 5;

    /// <summary>What is behind a window comes into it meanwhile.</summary>
    private const float SettledAfter = 1;

    private float appeared;
    private float? backdropSince;

    /// <summary>The first working camera that is marked as the main one.</summary>
    public static Camera? Main => working.Find(static camera => camera.IsMain);

    public bool IsMain;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView = 60;

    /// <summary>Half the height of a parallel view; 0 for a perspective one.</summary>
    public float ParallelSize;
    public float Near = 0.3f;
    public float Far = 1000;

    /// <summary>Cameras draw in ascending order.</summary>
    public int DrawOrder;

    /// <summary>One bit a layer.</summary>
    public int Layers = -1;

    /// <summary>Left, bottom, width and height of the camera's part of the screen, each from 0 to 1.</summary>
    public Vector4 Part = new(0, 0, 1, 1);

    /// <summary>What lies behind everything where no sky is shown.</summary>
    public Vector4 Background = new(0, 0, 0, 1);

    /// <summary>Draws over what earlier cameras drew, instead of in its place.</summary>
    public bool KeepsPicture;

    /// <summary>Made by <see cref="Texture.ForCamera"/>; without one the camera draws to the screen.</summary>
    public Texture? Target;

    /// <summary>
    /// For what only decorates a window: so many seconds after the player last did anything its picture stands still, and costs nothing.
    /// 0 for one that always moves.
    /// </summary>
    public float RestsAfter;

    /// <summary>A window lies before it. Its picture stands still whatever the player does there.</summary>
    public bool IsBackdrop
    {
        get => backdropSince != null;
        set => backdropSince = value ? backdropSince ?? Frame.RealTime : null;
    }

    /// <summary>Something changes behind the window: the picture moves once more, until it has settled.</summary>
    public void Stir() => backdropSince = IsBackdrop ? Frame.RealTime : null;

    /// <summary>There are cameras, and all of them rest.</summary>
    internal static bool AllRest => working.Count > 0 && working.TrueForAll(static camera => camera.Rests);

    /// <summary>Nobody has touched the game for a while, and what the cameras see is only there to look nice.</summary>
    internal static bool AllCalm => Frame.RealTime - Input.LastUsed > CalmAfter && working.TrueForAll(static camera => camera.RestsAfter > 0);

    /// <summary>The frame in which a backdrop has settled is still drawn, however long it took.</summary>
    private bool Rests => backdropSince is { } since ? Frame.RealTime - Frame.RealDelta - Math.Max(since, appeared) > SettledAfter
        : RestsAfter > 0 && Frame.RealTime - Math.Max(Input.LastUsed, appeared) > RestsAfter;

    private float Aspect => (Target?.Width ?? Screen.Width) * Part.Z / ((Target?.Height ?? Screen.Height) * Part.W);

    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Space.Rotate(Space.Inverse(Object.Rotation), point - Object.Position);
        var half = HalfHeight(seen.Z);
        return new Vector3(seen.X / (half * Aspect) / 2 + 0.5f, seen.Y / half / 2 + 0.5f, seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var half = HalfHeight(point.Z);
        var seen = new Vector3((point.X - 0.5f) * 2 * half * Aspect, (point.Y - 0.5f) * 2 * half, point.Z);
        return Object.Position + Space.Rotate(Object.Rotation, seen);
    }

    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = WorldToViewport(point);
        return new Vector3((Part.X + seen.X * Part.Z) * Screen.Width, (Part.Y + seen.Y * Part.W) * Screen.Height, seen.Z);
    }

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(ScreenToViewport(point));

    public Vector3 ScreenToViewport(Vector3 point) =>
        new((point.X / Screen.Width - Part.X) / Part.Z, (point.Y / Screen.Height - Part.Y) / Part.W, point.Z);

    /// <summary>From the near plane into the scene.</summary>
    public Ray ScreenRay(Vector2 point)
    {
        var start = ScreenToWorld(new Vector3(point, Near));
        var further = ScreenToWorld(new Vector3(point, Near + 1));
        return new Ray(start, Vector3.Normalize(further - start));
    }

    /// <summary>In the order in which they draw.</summary>
    internal static void Collect(List<Camera> cameras)
    {
        cameras.Clear();
        foreach (var camera in working)
        {
            var place = cameras.Count;
            while (place > 0 && cameras[place - 1].DrawOrder > camera.DrawOrder)
            {
                place--;
            }

            cameras.Insert(place, camera);
        }
    }

    /// <summary>For drawing only.</summary>
    internal Matrix4x4 ViewMatrix =>
        Matrix4x4.CreateTranslation(-Object.Position) * Matrix4x4.CreateFromQuaternion(Space.Inverse(Object.Rotation));

    /// <summary>To the card's clip space, whose depth goes from -1 to 1.</summary>
    internal Matrix4x4 Projection
    {
        get
        {
            var depth = Far - Near;
            var seen = default(Matrix4x4);
            if (ParallelSize > 0)
            {
                (seen.M11, seen.M22) = (1 / (ParallelSize * Aspect), 1 / ParallelSize);
                (seen.M33, seen.M43, seen.M44) = (2 / depth, -(Far + Near) / depth, 1);
                return seen;
            }

            var half = HalfHeight(1);
            (seen.M11, seen.M22) = (1 / (half * Aspect), 1 / half);
            (seen.M33, seen.M34, seen.M43) = ((Far + Near) / depth, 1, -2 * Far * Near / depth);
            return seen;
        }
    }

    protected internal override void OnEnabled()
    {
        appeared = Frame.RealTime;
        working.Add(this);
    }

    protected internal override void OnDisabled() => working.Remove(this);

    private float HalfHeight(float distance) =>
        ParallelSize > 0 ? ParallelSize : distance * (float)Math.Tan(FieldOfView * (Math.PI / 360));
}
