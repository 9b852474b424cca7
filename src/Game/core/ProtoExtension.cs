namespace Ostrel.Game;

/// <summary>Copies of templates outside the pool, and the ways to destroy them.</summary>
public static class ProtoExtension
{
    public static SceneObject Clone(this SceneObject prototype) => prototype.Copy();
    public static SceneObject Clone(this SceneObject prototype, Vector3 position, Quaternion rotation) =>
        prototype.Copy(position: position, rotation: rotation);

    /// <summary>Turned about the vertical axis by whole degrees.</summary>
    public static SceneObject Clone(this SceneObject prototype, Vector3 position, int yaw)
    {
        var copy = prototype.Copy(position: position);
        copy.Angles = new Vector3(0, yaw, 0);
        return copy;
    }

    /// <summary>Copies the component's whole object and returns the copy's component.</summary>
    public static T Clone<T>(this T prototype) where T : Component => prototype.Object.Clone().Need<T>();
    public static T Clone<T>(this T prototype, Vector3 position, Quaternion rotation) where T : Component =>
        prototype.Object.Clone(position, rotation).Need<T>();

    /// <summary>At the end of the frame.</summary>
    public static void release(this SceneObject? thing)
    {
        if (thing.Alive())
        {
            thing.Release();
        }
    }

    /// <summary>Destroys the component only; its object stays.</summary>
    [NoCaller("one of several forms; the others are in use")]
    public static void release<T>(this T? component) where T : Component
    {
        if (component.Alive())
        {
            component.Release();
        }
    }

    public static void releaseImmediate(this SceneObject? thing)
    {
        if (thing.Alive())
        {
            thing.ReleaseNow();
        }
    }

    /// <summary>Destroys the component's whole object.</summary>
    [NoCaller("one of several forms; the others are in use")]
    public static void releaseImmediate<T>(this T? component) where T : Component
    {
        if (component.Alive())
        {
            component.Object.ReleaseNow();
        }
    }

    /// <summary>As large as it was made, however large its parent is.</summary>
    public static void takeTrueSize(this SceneObject thing) => thing.LocalScale = Vector3.One / (thing.Parent?.WorldScale ?? Vector3.One);

    /// <summary>Detaches every child and destroys it at the end of the frame.</summary>
    public static void releaseChildren(this SceneObject parent)
    {
        while (parent.Children.Count > 0)
        {
            var child = parent.Children[0];
            child.Parent = null;
            child.Release();
        }
    }

    [NoCaller("one of several forms; the others are in use")]
    public static void releaseImmediateChildren(this SceneObject parent) => parent.releaseChildren();
}
