using System.Security.Cryptography;

namespace Ostrel.Game;

/// <summary>A limited activity with its package of windows.</summary>
public class Activity : IDisposable
{
    private Bundle asset_bundle_;

    /// <summary>Opens the package that the record names.</summary>
    public Activity(ActivityMeta meta)
    {
        Meta = meta;
        loadFiles();
    }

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

    /// <summary>A new copy; none when the package has no such template.</summary>
    public SceneObject getPrefab(string name) => asset_bundle_?.Get<SceneObject>(name)?.Copy();

    /// <summary>The package's own template, some frames later; not a copy of it.</summary>
    public void getPrefabProtoAsync<T>(string name, Action<T> onCompleted) where T : class
    {
        if (asset_bundle_ != null && !string.IsNullOrEmpty(name))
        {
            ActivitySystem.startRoutine(wait(asset_bundle_.GetLater<SceneObject>(name)));
        }

        IEnumerator wait(Engine.Request<SceneObject> request)
        {
            yield return Wait.For(request);
            if (request.Result is T template)
            {
                onCompleted?.Invoke(template);
            }
        }
    }

    /// <summary>The same some frames later. Without a package the answer is none, at once; what an open package lacks is never answered.</summary>
    public void getPrefabAsync<T, U>(string name, T para, Action<T, U> onCompleted) where U : class
    {
        if (asset_bundle_ == null || string.IsNullOrEmpty(name))
        {
            onCompleted?.Invoke(default, null);
            return;
        }

        ActivitySystem.startRoutine(wait(asset_bundle_.GetLater<SceneObject>(name)));

        IEnumerator wait(Engine.Request<SceneObject> request)
        {
            yield return Wait.For(request);
            if (request.Result != null)
            {
                onCompleted?.Invoke(para, request.Result.Copy() as U);
            }
        }
    }

    private void loadFiles()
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
