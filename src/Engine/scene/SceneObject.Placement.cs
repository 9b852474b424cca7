namespace Ostrel.Engine;

// Where the object stands. The world placement is worked out when somebody asks for it and kept until something above moves.
public sealed partial class SceneObject
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Vector3 worldPosition;
    private Quaternion worldRotation = Quaternion.Identity;
    private Vector3 worldScale = Vector3.One;
    private volatile bool worldKnown;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Moved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            Moved();
        }
    }

    /// <summary>The whole local placement at once.</summary>
    internal Pose LocalPose
    {
        get => new(localPosition, localRotation, localScale);
        set
        {
            (localPosition, localRotation, localScale) = (value.Position, value.Rotation, value.Scale);
            Moved();
        }
    }

    public Vector3 Position
    {
        get
        {
            FindWorld();
            return worldPosition;
        }
        set => LocalPosition = parent == null ? value : parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            FindWorld();
            return worldRotation;
        }
        set => LocalRotation = parent == null ? value : Space.Combine(Space.Inverse(parent.Rotation), value);
    }

    /// <summary>The product of all scales above, axis by axis: a turned child of a stretched parent is not sheared.</summary>
    public Vector3 WorldScale
    {
        get
        {
            FindWorld();
            return worldScale;
        }
        internal set => LocalScale = parent == null ? value : Divide(value, parent.WorldScale);
    }

    /// <summary>Pitch, yaw and roll in degrees as x, y and z, each read back from 0 to below 360.</summary>
    public Vector3 Angles { get => Space.Angles(Rotation); set => Rotation = Space.Turn(value); }
    public Vector3 LocalAngles { get => Space.Angles(localRotation); set => LocalRotation = Space.Turn(value); }

    /// <summary>Setting it turns the object upright.</summary>
    public float Yaw { get => Angles.Y; set => Rotation = Space.Turn(0, value, 0); }
    public Vector3 Forward => Space.Rotate(Rotation, Vector3.UnitZ);
    public Vector3 Right => Space.Rotate(Rotation, Vector3.UnitX);
    public Vector3 Up => Space.Rotate(Rotation, Vector3.UnitY);

    /// <summary>For drawing only: matrices round by processor.</summary>
    public Matrix4x4 WorldMatrix =>
        Matrix4x4.CreateScale(WorldScale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    /// <summary>Sets the world position and rotation.</summary>
    public void Place(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public Vector3 ToWorld(Vector3 localPoint)
    {
        FindWorld();
        return worldPosition + Space.Rotate(worldRotation, Multiply(worldScale, localPoint));
    }

    public Vector3 ToLocal(Vector3 worldPoint)
    {
        FindWorld();
        return Divide(Space.Rotate(Space.Inverse(worldRotation), worldPoint - worldPosition), worldScale);
    }

    private void FindWorld()
    {
        if (worldKnown)
        {
            return;
        }

        if (parent == null)
        {
            worldPosition = localPosition;
            worldRotation = localRotation;
            worldScale = localScale;
        }
        else
        {
            worldPosition = parent.ToWorld(localPosition);
            worldRotation = Space.Combine(parent.worldRotation, localRotation);
            worldScale = Multiply(parent.worldScale, localScale);
        }

        worldKnown = true;
    }

    private void Moved()
    {
        // Whoever knows its world placement has ancestors that know theirs, so below an unknowing one nobody does.
        if (!worldKnown)
        {
            return;
        }

        worldKnown = false;
        foreach (var child in children)
        {
            child.Moved();
        }
    }

    private static Vector3 Multiply(Vector3 a, Vector3 b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    /// <summary>What was scaled to nothing stays at the origin instead of turning into no number.</summary>
    private static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);

    /// <summary>Bounds in this object's own space, seen from the world.</summary>
    internal Bounds ToWorld(Bounds bounds)
    {
        var scale = WorldScale;
        var rotation = Rotation;
        var x = Space.Rotate(rotation, new Vector3(bounds.Extents.X * scale.X, 0, 0));
        var y = Space.Rotate(rotation, new Vector3(0, bounds.Extents.Y * scale.Y, 0));
        var z = Space.Rotate(rotation, new Vector3(0, 0, bounds.Extents.Z * scale.Z));
        return new Bounds(ToWorld(bounds.Centre), new Vector3(
            Math.Abs(x.X) + Math.Abs(y.X) + Math.Abs(z.X),
            Math.Abs(x.Y) + Math.Abs(y.Y) + Math.Abs(z.Y),
            Math.Abs(x.Z) + Math.Abs(y.Z) + Math.Abs(z.Z)));
    }
}
