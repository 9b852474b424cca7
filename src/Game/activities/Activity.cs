namespace Ostrel.Game;

/// <summary>A limited activity with its package of windows and pictures.</summary>
public partial class Activity(ActivityMeta meta) : IDisposable
{
    private ActivityMeta meta_ = meta;
    private Bundle asset_bundle_;

    public ActivityMeta Meta => meta_;

    public int ID => meta_.id_;

    /// <summary>What was taken out of the package stays.</summary>
    public void Dispose() => asset_bundle_ = null;

    /// <summary>A new copy; none when the package has no such template.</summary>
    public SceneObject getPrefab(string name) => asset_bundle_?.Get<SceneObject>(name)?.Copy();

    public void getPrefabAsync<T, U>(string name, T para, Action<T, U> onCompleted) where U : class =>
        load(name, found => onCompleted?.Invoke(found == null ? default : para, found?.Copy() as U));

    public void getPrefabProtoAsync<T>(string name, Action<T> onCompleted) where T : class =>
        load(name, found => onCompleted?.Invoke(found as T));

    /// <summary>Without a package the answer is none, at once; what an open package lacks is never answered.</summary>
    private void load(string name, Action<SceneObject> completed)
    {
        if (asset_bundle_ == null || string.IsNullOrEmpty(name))
        {
            completed(null);
        }
        else if (asset_bundle_.Get<SceneObject>(name) is { } found)
        {
            TaskManager.addTask(0, () => completed(found));
        }
    }
}
