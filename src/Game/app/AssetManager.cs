namespace Ostrel.Game;

/// <summary>Assets of the loaded bundles, by group and name.</summary>
public partial class AssetManager
{
    public static AssetManager Instance => throw new NotImplementedException();
    public T getProtoClone<T>(string group, string name) where T : class => throw new NotImplementedException();
}
