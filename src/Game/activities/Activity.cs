using System.Security.Cryptography;

namespace Ostrel.Game;

/// <summary>A limited activity with its package of windows.</summary>
public class Activity : IDisposable
{
    private Bundle? asset_bundle_;

    /// <summary>With its package open.</summary>
    public Activity(ActivityMeta meta)
        : this(meta, isNoFileName: true) => loadFiles();

    /// <summary>Opens nothing yet.</summary>
    public Activity(ActivityMeta meta, bool isNoFileName) => Meta = meta;

    public ActivityMeta Meta { get; }

    public int ID => Meta.id_;

    /// <summary>Whether the file is what the server announced.</summary>
    public bool verify() => verify(Meta.file_name_, Meta.hash_);

    public static bool verify(string fileName, string hash)
    {
        try
        {
            using var content = File.OpenRead(fileName);
            return Convert.ToHexString(SHA1.HashData(content)).Equals(hash, StringComparison.OrdinalIgnoreCase);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            EngineLog.Warning($"{fileName} can't be read: {failure.Message}");
            return false;
        }
    }

    /// <summary>A package lives as long after its download as the activity lasts.</summary>
    public bool isExpire()
    {
        var age = DateTime.UtcNow - File.GetLastWriteTimeUtc(Meta.file_name_);
        return (long)age.TotalMilliseconds > Meta.end_time_ - Meta.start_time_;
    }

    public void deleteFiles()
    {
        try
        {
            File.Delete(Meta.file_name_);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{Meta.file_name_} can't be deleted: {failure.Message}");
        }
    }

    /// <summary>What was taken out of the package stays.</summary>
    public void Dispose() => asset_bundle_ = null;

    /// <summary>The asset itself, which all share; none when the package lacks it.</summary>
    public T? getPrefabProto<T>(string name) where T : class => asset_bundle_?.Get<T>(name);

    /// <summary>A new copy of a template.</summary>
    public SceneObject? getPrefab(string name) => getPrefabProto<SceneObject>(name)?.Copy();

    /// <summary>The same some frames later. Without a package the answer is none, at once; what an open package lacks is never answered.</summary>
    public void getPrefabAsync<T, U>(string name, T para, Action<T, U?> onCompleted) where U : class =>
        getPrefabProtoAsync<T, SceneObject>(name, para, (given, template) => onCompleted(given, template?.Copy() as U));

    public void getPrefabAsync<T>(string name, Action<T?> onCompleted) where T : class =>
        getPrefabProtoAsync<SceneObject>(name, template => onCompleted(template?.Copy() as T));

    public void getPrefabProtoAsync<T, U>(string name, T para, Action<T, U?> onCompleted) where U : class =>
        getPrefabProtoAsync<U>(name, asset => onCompleted(para, asset));

    public void getPrefabProtoAsync<T>(string name, Action<T?> onCompleted) where T : class
    {
        if (asset_bundle_ == null || string.IsNullOrEmpty(name))
        {
            onCompleted(null);
            return;
        }

        ActivitySystem.startRoutine(wait(asset_bundle_.GetLater<T>(name)));

        IEnumerator wait(Engine.Request<T> request)
        {
            yield return Wait.For(request);
            if (request.Result != null)
            {
                onCompleted(request.Result);
            }
        }
    }

    /// <summary>Opens the package that the record names.</summary>
    public void loadFiles()
    {
        try
        {
            asset_bundle_ = ActivityPackage.Read(Meta.name_, File.ReadAllBytes(Meta.file_name_));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException or InvalidDataException)
        {
            EngineLog.Warning($"The package of activity {Meta.id_} stays closed: {failure.Message}");
        }
    }
}
