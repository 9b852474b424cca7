namespace Ostrel.Engine;

/// <summary>A node of the scene: a name, a placement, children and components.</summary>
public sealed class SceneObject
{
    public string Name { get; set; } = "";

    /// <summary>Unique in the process; also the hash code.</summary>
    public int Id => throw new NotImplementedException();
    public int Layer { get; set; }

    /// <summary>Setting it keeps the world placement; see <see cref="SetParent"/>.</summary>
    public SceneObject? Parent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public IReadOnlyList<SceneObject> Children => throw new NotImplementedException();

    public Vector3 Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion Rotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion LocalRotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalScale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 WorldScale => throw new NotImplementedException();

    /// <summary>Pitch, yaw and roll in degrees as x, y and z; a yaw reads back from 0 to below 360.</summary>
    public Vector3 Angles { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalAngles { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public float Yaw { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 Forward => throw new NotImplementedException();
    public Vector3 Right => throw new NotImplementedException();
    public Vector3 Up => throw new NotImplementedException();

    /// <summary>The object's own flag; it is active in the tree when all its ancestors are, too.</summary>
    public bool Active { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool ActiveInTree => throw new NotImplementedException();

    public SceneObject(string name = "", SceneObject? parent = null) => throw new NotImplementedException();

    public void SetParent(SceneObject? parent, bool keepWorldPlacement = true) => throw new NotImplementedException();
    public void Place(Vector3 position, Quaternion rotation) => throw new NotImplementedException();
    public Vector3 ToWorld(Vector3 localPoint) => throw new NotImplementedException();
    public Vector3 ToLocal(Vector3 worldPoint) => throw new NotImplementedException();

    public T Add<T>() where T : Component, new() => throw new NotImplementedException();
    public Component Add(Type component) => throw new NotImplementedException();

    /// <summary>Look-ups include the object itself and go depth first in child order.</summary>
    public T? Get<T>() where T : class => throw new NotImplementedException();
    public T? GetInAncestors<T>() where T : class => throw new NotImplementedException();
    public T? GetInTree<T>(bool hiddenToo = false) where T : class => throw new NotImplementedException();
    public List<T> GetAllInTree<T>(bool hiddenToo = false) where T : class => throw new NotImplementedException();
    public IReadOnlyList<Component> Components => throw new NotImplementedException();

    public SceneObject? Child(string name) => throw new NotImplementedException();
    public SceneObject? ChildByPath(string path) => throw new NotImplementedException();
    public SceneObject? Below(string name) => throw new NotImplementedException();

    /// <summary>Calls the handler of that name on every component here and on each ancestor.</summary>
    public void SendUpwards(string message, object? argument = null) => throw new NotImplementedException();

    /// <summary>Copies the object with its tree; name, placement and parent are set before the hooks run.</summary>
    public SceneObject Copy(string? name = null, SceneObject? parent = null, Vector3? position = null, Quaternion? rotation = null) => throw new NotImplementedException();

    /// <summary>Goes at the end of the frame.</summary>
    public void Release() => throw new NotImplementedException();

    /// <summary>Goes before the call returns.</summary>
    public void ReleaseNow() => throw new NotImplementedException();
}
