namespace Ostrel.Game;

/// <summary>
/// Draws a fading ribbon along the way that a point has come. Whoever moves the point keeps its way and hands it in with each
/// frame: the head first, which is the point itself, then the places where the way has turned or gone on for long.
/// </summary>
public sealed partial class PathTrailRenderer : Component
{
    /// <summary>The game time that all points of one trail share.</summary>
    public sealed class RunTimer
    {
        public float nowTime;
    }

    public sealed class Point(Vector3 position, Quaternion rotation, RunTimer timer)
    {
        public float timeCreated = timer.nowTime;
        public Vector3 position = position;
        public Quaternion rotation = rotation;

        public float timeAlive => timer.nowTime - timeCreated;
    }

    private const int MorePoints = 50;

    public Material? material;

    /// <summary>Seconds until a place is forgotten.</summary>
    public float lifeTime = 1;

    /// <summary>At even steps from the head to the end.</summary>
    public Vector4[] colors = [];
    public float[] widths = [];

    /// <summary>A place is kept when the way has turned by so many degrees and gone on for the least distance, or for the largest one.</summary>
    public float maxAngle = 2, minVertexDistance = 0.1f, maxVertexDistance = 1;

    /// <summary>With more places than this, fewer are kept from then on.</summary>
    public int optimizeCount = 30;
    public float optimizeAngleInterval = 0.1f, optimizeDistanceInterval = 0.05f;

    private readonly RunTimer timer_ = new();
    private MeshRenderer? renderer_;

    /// <summary>Makes the object that shows the ribbon.</summary>
    public void initRenderer()
    {
        if (renderer_ == null)
        {
            renderer_ = new SceneObject("Trail", Object.Parent) { Position = default, Rotation = Quaternion.Identity }.Add<MeshRenderer>();
            renderer_.Material = material?.Copy() ?? new Material { Shader = "Transparent" };
            renderer_.CastsShadow = false;
        }
    }

    /// <summary>Takes the point's new place into its way.</summary>
    /// <param name="points">Grows when it is full.</param>
    /// <returns>How many of them are in use.</returns>
    public int updatePointData(Vector3 position, Quaternion rotation, ref Point[] points, int count)
    {
        while (count > 0 && (points[count - 1] == null || points[count - 1].timeAlive > lifeTime))
        {
            points[--count] = null!;
        }

        if (count > optimizeCount)
        {
            maxAngle += optimizeAngleInterval;
            maxVertexDistance += optimizeDistanceInterval;
            optimizeCount++;
        }

        while (count < 2)
        {
            insert(ref points, count++);
        }

        var last = points[1];
        var way = Vector3.DistanceSquared(position, last.position);
        if (way > minVertexDistance * minVertexDistance && (way > maxVertexDistance * maxVertexDistance || angleBetween(rotation, last.rotation) > maxAngle))
        {
            insert(ref points, count++);
        }
        else
        {
            (points[0].position, points[0].rotation, points[0].timeCreated) = (position, rotation, timer_.nowTime);
        }

        return count;

        void insert(ref Point[] all, int used)
        {
            if (used == all.Length)
            {
                Array.Resize(ref all, used + MorePoints);
            }

            Array.Copy(all, 0, all, 1, used);
            all[0] = new Point(position, rotation, timer_);
        }
    }

    /// <summary>Both at once: takes the new place in and makes the ribbon.</summary>
    public MeshData updateTrailRendererData(Vector3 position, Quaternion rotation, ref Point[] points, ref int count)
    {
        count = updatePointData(position, rotation, ref points, count);
        return updateTrailRenderer(points, count);
    }

    /// <summary>The ribbon through the first points.</summary>
    public MeshData updateTrailRenderer(Point[] points, int length)
    {
        var mesh = MeshData.of(length);
        var (youngest, oldest) = (points[0].timeAlive, points[length - 1].timeAlive);
        for (var i = 0; i < length; i++)
        {
            var age = points[i].timeAlive / lifeTime;
            var half = new Vector3(widthAt(age) / 2, 0, 0);
            var along = oldest > youngest ? (points[i].timeAlive - youngest) / (oldest - youngest) : 0;
            mesh.set(i, points[i].position + half, points[i].position - half, colourAt(age), along);
        }

        return mesh;
    }

    /// <summary>Shows the ribbon, if the trail draws.</summary>
    public void setMeshDatas(MeshData data) => renderer_?.Mesh = data.build();

    /// <summary>Lets another trail look the same and draw with the same renderer, so that several ways make one ribbon mesh.</summary>
    public void cloneWithData(PathTrailRenderer target)
    {
        (target.material, target.lifeTime, target.colors, target.widths) = (material, lifeTime, colors, widths);
        (target.maxAngle, target.minVertexDistance, target.maxVertexDistance) = (maxAngle, minVertexDistance, maxVertexDistance);
        (target.optimizeAngleInterval, target.optimizeDistanceInterval, target.optimizeCount) = (optimizeAngleInterval, optimizeDistanceInterval, optimizeCount);
        target.renderer_ = renderer_;
    }

    /// <summary>Shows the trail's material on a square, to judge it without a way.</summary>
    public void makeView()
    {
        const float Side = 10;
        setMeshDatas(new MeshData
        {
            vertices = [default, new(Side, 0, 0), new(0, Side, 0), new(Side, Side, 0)],
            triangles = [0, 2, 1, 2, 3, 1],
            colors = [Vector4.One, Vector4.One, Vector4.One, Vector4.One],
            uvs = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)],
        });
    }

    protected override void OnStarted() => timer_.nowTime = Frame.Time;

    protected override void OnUpdate() => timer_.nowTime = Frame.Time;

    protected override void OnEnabled() => renderer_?.Mesh = null;

    private Vector4 colourAt(float age)
    {
        var gone = new Vector4(1, 1, 1, 0);
        return colors.Length switch
        {
            0 => Vector4.Lerp(Vector4.One, gone, Math.Clamp(age, 0, 1)),
            1 => Vector4.Lerp(colors[0], gone, Math.Clamp(age, 0, 1)),
            _ => between(colors, age, Vector4.Lerp),
        };
    }

    private float widthAt(float age) => widths.Length switch
    {
        0 => 1,
        1 => widths[0],
        _ => between(widths, age, float.Lerp),
    };

    private static T between<T>(T[] keys, float age, Func<T, T, float, T> mix)
    {
        var place = Math.Clamp(age, 0, 1) * (keys.Length - 1);
        var key = Math.Min((int)place, keys.Length - 2);
        return mix(keys[key], keys[key + 1], place - key);
    }

    private static float angleBetween(Quaternion a, Quaternion b) => (float)(Math.Acos(Math.Min(1, Math.Abs(Quaternion.Dot(a, b)))) * 360 / Math.PI);
}
