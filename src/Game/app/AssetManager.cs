namespace Ostrel.Game;

/// <summary>Assets of the loaded bundles, by group and name.</summary>
public partial class AssetManager
{
    private static AssetManager? ins_;

    private readonly Dictionary<string, Bundle> asset_map_ = [];

    public static AssetManager Instance => ins_ ??= new AssetManager();

    public void addAssetBundle(string typeName, string fileName, Bundle? bundle)
    {
        if (bundle == null)
        {
            Logger.Log($"failed load {typeName}, {fileName}. The bundle=null.");
            return;
        }

        asset_map_[typeName] = bundle;
    }

    /// <summary>With the program. Who asks later begins anew.</summary>
    public void finiAsset()
    {
        unloadAll();
        asset_map_.Clear();
        ins_ = null;
    }

    /// <summary>The bundles forget their assets; who shows one keeps it.</summary>
    public void unloadAll()
    {
        foreach (var bundle in asset_map_.Values)
        {
            bundle.Unload();
        }
    }

    /// <summary>None when the group isn't loaded.</summary>
    public IReadOnlyList<string> namesOf(string protoType) => asset_map_.GetValueOrDefault(protoType)?.AssetNames ?? [];

    /// <summary>The asset itself, which callers copy; none when the group isn't loaded or holds no such asset.</summary>
    public T? getProtoClone<T>(string protoType, string protoName) where T : class
    {
        if (asset_map_.TryGetValue(protoType, out var bundle))
        {
            return bundle.Get<T>(protoName);
        }

        Logger.Log($"failed to get proto! {protoType}=>{protoName}");
        return null;
    }

    /// <summary>Answers on the main thread in a later frame; within the call, with none, when the group isn't loaded.</summary>
    public void getProtoAsync<T>(string protoType, string protoName, Action<T?> onCompleted) where T : class
    {
        if (asset_map_.TryGetValue(protoType, out var bundle))
        {
            TaskManager.addTask(0, () => onCompleted(bundle.Get<T>(protoName)));
            return;
        }

        Logger.Log($"failed to get proto! {protoType}=>{protoName}");
        onCompleted(null);
    }

    /// <summary>The same for what is large: its file is read beside the game.</summary>
    public void loadProtoAsync<T>(string protoType, string protoName, Action<T?> onCompleted) where T : class
    {
        if (asset_map_.TryGetValue(protoType, out var bundle))
        {
            TaskManager.scheduler().StartCoroutine(wait(bundle.GetLater<T>(protoName), onCompleted));
            return;
        }

        Logger.Log($"failed to get proto! {protoType}=>{protoName}");
        onCompleted(null);
    }

    private static IEnumerator wait<T>(Engine.Request<T> request, Action<T?> onCompleted) where T : class
    {
        while (!request.Done)
        {
            yield return null;
        }

        onCompleted(request.Result);
    }
}
