/*
 * Owns a mesh, its renderer and a pipeline that merges the members' meshes for it. Adding or
 * removing a member only marks the controller dirty; the updater's late update then pushes a
 * single merge command, however many members changed, and shows whatever result the pipeline has
 * ready. Dispose ends this by leaving the event.
 */
namespace Ostrel.Game;

/// <summary>One merged mesh and what shows it.</summary>
public sealed class BatcherController : IDisposable
{
    /// <summary>What comes beyond it goes into another one.</summary>
    public const int kMaxVectice = 30000;

    private readonly Mesh mesh_ = new();
    private readonly SkinnedRenderer renderer_;
    private readonly BatcherPipeline pipeline_ = new();
    private IBatcherUpdater? updater_;

    /// <summary>Somebody has come or left since the last merge was asked for.</summary>
    private bool is_dirty_;

    public BatcherController(Material material, IBatcherUpdater updater)
    {
        renderer_ = new SceneObject(material.Name, updater.ActiveObject).Add<SkinnedRenderer>();
        (renderer_.Mesh, renderer_.SharedMaterial, renderer_.Merged) = (mesh_, material, true);
        updater_ = updater;
        updater.lateUpdateEvent += _onLateUpdate;
    }

    /// <summary>
    /// Also true when all members have left but the mesh still has vertices, so that a merge can
    /// empty it.
    /// </summary>
    public bool isAvailbale => mesh_.Positions.Length > 0 || pipeline_.isAvailable;

    /// <summary>There is room for it.</summary>
    public bool peek(MeshMeta meta) => pipeline_.vertices + meta.vertices.Length <= kMaxVectice;

    /// <summary>
    /// Does not check for room, so ask peek first: with 29,000 vertices held, a mesh of 1,000 still
    /// fits and one of 1,001 does not.
    /// </summary>
    public void addMeta(MeshMeta meta, Dictionary<int, BatcherController> meshMapper)
    {
        meshMapper[meta.Index] = this;
        pipeline_.addPending(meta);
        is_dirty_ = true;
    }

    public void removeMeta(int index, Dictionary<int, BatcherController> meshMapper)
    {
        meshMapper.Remove(index);
        pipeline_.removePending(index);
        is_dirty_ = true;
    }

    public void recombineAvailable()
    {
        if (isAvailbale)
        {
            updater_?.pushMakerCommand(pipeline_.onMeshUpdateHandler);
        }
    }

    public void Dispose()
    {
        // A second call finds no updater and does nothing.
        if (updater_ != null)
        {
            updater_.lateUpdateEvent -= _onLateUpdate;
            updater_ = null;
            renderer_.Object.release();
        }
    }

    private void _onLateUpdate()
    {
        if (is_dirty_)
        {
            is_dirty_ = false;
            updater_?.pushMakerCommand(pipeline_.onMeshUpdateHandler);
        }

        pipeline_.onCommandHandler(mesh_, renderer_);
    }
}
