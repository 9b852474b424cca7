/*
 * Routes each renderer to the MeshBatcher of its shared material and creates that batcher with the
 * first renderer that needs it. The batchers are all given the same MeshBatchUpdater, a component
 * on mesh_root_, so they share its thread and its late-update event.
 */
namespace Ostrel.Game;

/// <summary>One batcher for each material, and the object below which they show what they have merged.</summary>
public sealed class MeshBatcherManagerImpl : IDisposable
{
    private const string RootName = "__MESH_VIEW_ROOT__";

    private readonly SceneObject mesh_root_ = new(RootName);
    private readonly Dictionary<Material, MeshBatcher> batchers_ = [];

    public MeshBatchUpdater Updater { get; }

    public MeshBatcherManagerImpl() => Updater = mesh_root_.Add<MeshBatchUpdater>();

    public void addRenderer(SkinnedRenderer renderer)
    {
        if (!renderer.Alive() || renderer.SharedMaterial is not { } material)
        {
            return;
        }

        if (!batchers_.TryGetValue(material, out var batcher))
        {
            batchers_.Add(material, batcher = new MeshBatcher(material, Updater));
        }

        batcher.addRenderer(renderer);
    }

    public void removeRenderer(SkinnedRenderer renderer)
    {
        // The lookup goes by the material that the renderer has now, so removal has to come before
        // a change of material.
        if (renderer.SharedMaterial is { } material && batchers_.TryGetValue(material, out var batcher))
        {
            batcher.removeRenderer(renderer);
        }
    }

    public void recombine()
    {
        foreach (var batcher in batchers_.Values)
        {
            batcher.recombine();
        }
    }

    public void Dispose()
    {
        // The batchers go before the root, because the Updater they were given lives on it.
        foreach (var batcher in batchers_.Values)
        {
            batcher.Dispose();
        }

        batchers_.Clear();
        mesh_root_.releaseImmediate();
    }
}
