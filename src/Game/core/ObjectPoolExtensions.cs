/*
 * Lets templates and copies call the static ObjectPool as if its operations were their own. The
 * SceneObject forms fill in whatever the caller left out and pass the call on. The Component forms
 * go through the component's Object to the matching SceneObject form and, for a spawn, return the
 * component looked up on the new copy. CreatePool, Spawn and RecycleAll are called on the
 * template, Recycle on a spawned copy. No state is kept here.
 */
namespace Ostrel.Game;

/// <summary>The pool's operations on templates and copies themselves.</summary>
public static class ObjectPoolExtensions
{
    public static void CreatePool(this SceneObject prototype, int initialPoolSize = 0) => ObjectPool.CreatePool(prototype, initialPoolSize);
    public static void Recycle(this SceneObject copy) => ObjectPool.Recycle(copy);
    [NoCaller("for whoever knows how many copies he needs before he needs them")]
    public static void RecycleAll(this SceneObject prototype) => ObjectPool.RecycleAll(prototype);

    /// <summary>
    /// Without a parent or a place the copy gets null, Vector3.Zero and no turn. The active flag
    /// has no default in these forms, so the caller must choose it each time.
    /// </summary>
    public static SceneObject Spawn(this SceneObject prototype, bool active) =>
        ObjectPool.Spawn(prototype, null, Vector3.Zero, Quaternion.Identity, active);
    /// <summary>
    /// A literal null as second argument lands here and means no parent: Vector3 is a struct, so
    /// null can't select the position form.
    /// </summary>
    public static SceneObject Spawn(this SceneObject prototype, SceneObject? parent, bool active) =>
        ObjectPool.Spawn(prototype, parent, Vector3.Zero, Quaternion.Identity, active);
    public static SceneObject Spawn(this SceneObject prototype, SceneObject? parent, Vector3 position, bool active) =>
        ObjectPool.Spawn(prototype, parent, position, Quaternion.Identity, active);
    public static SceneObject Spawn(this SceneObject prototype, SceneObject? parent, Vector3 position, Quaternion rotation, bool active) =>
        ObjectPool.Spawn(prototype, parent, position, rotation, active);
    public static SceneObject Spawn(this SceneObject prototype, Vector3 position, bool active) =>
        ObjectPool.Spawn(prototype, null, position, Quaternion.Identity, active);
    public static SceneObject Spawn(this SceneObject prototype, Vector3 position, Quaternion rotation, bool active) =>
        ObjectPool.Spawn(prototype, null, position, rotation, active);

    /// <summary>
    /// The Object is a SceneObject, so the inner call binds to the non-generic form above and
    /// doesn't come back to this one.
    /// </summary>
    [NoCaller("one of several forms; the others are in use")]
    public static void CreatePool<T>(this T prototype, int initialPoolSize = 0) where T : Component => prototype.Object.CreatePool(initialPoolSize);
    /// <summary>
    /// Gives back the whole object that carries the component, not the component alone.
    /// </summary>
    [NoCaller("one of several forms; the others are in use")]
    public static void Recycle<T>(this T copy) where T : Component => copy.Object.Recycle();
    public static void RecycleAll<T>(this T prototype) where T : Component => prototype.Object.RecycleAll();

    /// <summary>
    /// Need&lt;T&gt; is asked of the spawned copy, so the caller holds the copy's component and not
    /// the template's.
    /// </summary>
    public static T Spawn<T>(this T prototype, bool active) where T : Component => prototype.Object.Spawn(active).Need<T>();
    public static T Spawn<T>(this T prototype, SceneObject? parent, bool active) where T : Component =>
        prototype.Object.Spawn(parent, active).Need<T>();
    public static T Spawn<T>(this T prototype, SceneObject? parent, Vector3 position, bool active) where T : Component =>
        prototype.Object.Spawn(parent, position, active).Need<T>();
    public static T Spawn<T>(this T prototype, SceneObject? parent, Vector3 position, Quaternion rotation, bool active) where T : Component =>
        prototype.Object.Spawn(parent, position, rotation, active).Need<T>();
    public static T Spawn<T>(this T prototype, Vector3 position, bool active) where T : Component =>
        prototype.Object.Spawn(position, active).Need<T>();
    public static T Spawn<T>(this T prototype, Vector3 position, Quaternion rotation, bool active) where T : Component =>
        prototype.Object.Spawn(position, rotation, active).Need<T>();
}
