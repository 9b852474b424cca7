namespace Ostrel.Game;

/// <summary>
/// Merges the meshes of whatever shares a material, also of different bodies, into a few large ones. It doesn't hide what it has
/// merged: whoever hands it over does. Main thread only.
/// </summary>
public static class MeshBatcherManager
{
    private static MeshBatcherManagerImpl? impl_;

    public static bool isAlive => impl_ != null;

    public static void initManager() => impl_ ??= new MeshBatcherManagerImpl();

    public static void finiManager()
    {
        impl_?.Dispose();
        impl_ = null;
    }

    /// <returns>False before the start.</returns>
    public static bool addRenderer(SkinnedRenderer renderer)
    {
        impl_?.addRenderer(renderer);
        return isAlive;
    }

    public static void removeRenderer(SkinnedRenderer renderer) => impl_?.removeRenderer(renderer);

    /// <summary>Gives up what has become empty and merges the rest anew.</summary>
    [NoCaller("for scenes that change after they were merged")]
    public static void recombine() => impl_?.recombine();
}
