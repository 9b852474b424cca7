/*
 * Distributes the renderers of one material over BatcherControllers. addRenderer copies the
 * renderer into a MeshMeta and gives it to a controller that accepts it, or to a new one. The
 * controllers get mesh_mapper_ with each call, because removeRenderer finds the owner there by
 * renderer id; here the map is only read and cleared.
 */
namespace Ostrel.Game;

/// <summary>Spreads what shares a material over as many merged meshes as it needs.</summary>
public sealed class MeshBatcher : IDisposable
{
    private readonly Material material_;
    private readonly IBatcherUpdater updater_;

    /// <summary>Which controller has a renderer, by the renderer's id.</summary>
    private readonly Dictionary<int, BatcherController> mesh_mapper_ = [];
    private readonly List<BatcherController> controllers_ = [];

    /// <summary>Of the material's shader when the first renderer came.</summary>
    public string Name { get; }
    [NoCaller("for tools that look at what was merged")]
    public Material sharedMaterial => material_;

    public MeshBatcher(Material material, IBatcherUpdater updater)
    {
        (material_, updater_, Name) = (material, updater, material.Shader);
        // Changes the caller's own material object, so whatever else uses it gets this shader too.
        material_.Shader = ShaderManager.obtainShader(Name);
    }

    public void addRenderer(SkinnedRenderer renderer)
    {
        if (mesh_mapper_.ContainsKey(renderer.Id))
        {
            return;
        }

        var meta = new MeshMeta(renderer);
        // The newest controller is asked first, and the first whose peek returns true takes the
        // mesh.
        var controller = controllers_.FindLast(controller => controller.peek(meta));
        if (controller == null)
        {
            controllers_.Add(controller = new BatcherController(material_, updater_));
        }

        controller.addMeta(meta, mesh_mapper_);
    }

    public void removeRenderer(SkinnedRenderer renderer)
    {
        if (mesh_mapper_.TryGetValue(renderer.Id, out var controller))
        {
            controller.removeMeta(renderer.Id, mesh_mapper_);
        }
    }

    public void recombine()
    {
        // ToArray takes a snapshot, since removing from controllers_ while the query still
        // enumerates it would throw.
        foreach (var controller in controllers_.Where(static controller => !controller.isAvailbale).ToArray())
        {
            controllers_.Remove(controller);
            controller.Dispose();
        }

        controllers_.ForEach(static controller => controller.recombineAvailable());
    }

    public void Dispose()
    {
        mesh_mapper_.Clear();
        controllers_.ForEach(static controller => controller.Dispose());
        controllers_.Clear();
    }
}
