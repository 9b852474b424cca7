/*
 * Keeps the units of one kind in a table and joins their bones into one array for a common
 * renderer. Adding or removing a unit changes the table and asks the combiner for a merge; its
 * thread runs _doUpdateMesh, and the result goes back through pushResponse to be shown in the
 * combiner's late update. Both threads use the table, so it is changed only under
 * render_collector_locker_, while bone_wrappers_ belongs to the merge alone.
 */
namespace Ostrel.Game;

/// <summary>
/// Shows all units of a kind at once: one renderer that has the bones of each of them. They go on moving their own bones; the graphics
/// card has their mesh only once.
/// </summary>
public sealed class RenderManager
{
    private static int kID;

    private readonly Combiner combiner_;
    private readonly RenderContext context_;
    private readonly SkinnedRenderer renderer_;
    private readonly Action merge;
    private readonly Lock render_collector_locker_ = new();
    private readonly Dictionary<int, BoneWrapper> render_collector_ = [];

    /// <summary>The combiner's thread takes them out of the table, so that nobody waits for it.</summary>
    private readonly List<BoneWrapper> bone_wrappers_ = [];
    private volatile bool released_;

    /// <summary>
    /// Key of its requests and results at the combiner: a newer one replaces one still waiting, so
    /// ten changes in a frame can end in one merge.
    /// </summary>
    public int ID { get; } = kID++;
    public string Name { get; }

    /// <param name="first">Shows what all the others look like.</param>
    public RenderManager(Combiner combiner, SkinnedRenderer first, Mesh mesh, Material material)
    {
        (Name, combiner_, context_, merge) = (material.Name, combiner, new RenderContext(mesh), _doUpdateMesh);
        material.Shader = ShaderManager.obtainShader(material.Shader);
        renderer_ = new SceneObject(Name, combiner.root).Add<SkinnedRenderer>();
        // Stays off until _pushToMesh brings the first bones.
        renderer_.Enabled = false;
        (renderer_.Mesh, renderer_.SharedMaterial, renderer_.CastsShadow) = (mesh, material, first.CastsShadow);
        renderer_.Object.Layer = first.Object.Layer;
    }

    public bool shows(SkinnedRenderer renderer) => !released_ && context_.fits(renderer);

    /// <summary>
    /// When the last unit has left, the kind lives on until an empty result has switched the common
    /// renderer off.
    /// </summary>
    public bool isAlive() => !released_ && (renderer_ is { Enabled: true } || render_collector_.Count > 0);

    /// <summary>
    /// Ask shows() first: the merge reserves exactly bonesLength slots for each unit.
    /// </summary>
    public void addRenderer(SkinnedRenderer renderer)
    {
        if (released_ || !renderer.Alive())
        {
            return;
        }

        lock (render_collector_locker_)
        {
            render_collector_.TryAdd(renderer.Id, new BoneWrapper(renderer));
        }

        combiner_.pushRequest(ID, new MeshExecuter(merge));
    }

    public void removeRenderer(SkinnedRenderer renderer)
    {
        if (released_)
        {
            return;
        }

        lock (render_collector_locker_)
        {
            if (render_collector_.Remove(renderer.Id, out var wrapper))
            {
                // The thread may have picked this wrapper already; with no bones to copy, the
                // unit's slots stay null.
                wrapper.bones = [];
            }
        }

        combiner_.pushRequest(ID, new MeshExecuter(merge));
    }

    public void release()
    {
        // Set first, so that no new merge begins; a result already on its way finds the table
        // empty and hides nobody.
        released_ = true;
        renderer_.Object.release();
        lock (render_collector_locker_)
        {
            render_collector_.Clear();
        }
    }

    /// <summary>On the combiner's thread.</summary>
    private void _doUpdateMesh()
    {
        if (released_)
        {
            return;
        }

        var merged = _doMergeMesh(out var owners);
        combiner_.pushResponse(ID, new PushToMeshExecuter(renderer_, merged)
        {
            Action = (target, bones) =>
            {
                _pushToMesh(target, bones);
                // Only after the common renderer has the bones, or the units would vanish in
                // between.
                takeOver(owners);
            },
        });
    }

    private SceneObject?[] _doMergeMesh(out SkinnedRenderer[] owners)
    {
        lock (render_collector_locker_)
        {
            foreach (var (id, wrapper) in render_collector_)
            {
                if (wrapper.owner.Alive())
                {
                    bone_wrappers_.Add(wrapper);
                }
                else
                {
                    render_collector_.Remove(id);
                }
            }
        }

        // Three units of 20 bones make 60 slots, starting at 0, 20 and 40. The place moves on by
        // 20 even for a unit that has just left, so the others keep their slots.
        var merged = new SceneObject?[bone_wrappers_.Count * context_.bonesLength];
        var place = 0;
        foreach (var wrapper in bone_wrappers_)
        {
            wrapper.bones.AsSpan().CopyTo(merged.AsSpan(place));
            place += context_.bonesLength;
        }

        owners = [.. bone_wrappers_.Select(static wrapper => wrapper.owner)];
        bone_wrappers_.Clear();
        return merged;
    }

    /// <summary>Whoever is in the common picture no longer shows himself, unless he has left it meanwhile.</summary>
    private void takeOver(SkinnedRenderer[] owners)
    {
        lock (render_collector_locker_)
        {
            foreach (var owner in owners)
            {
                if (owner.Alive() && render_collector_.ContainsKey(owner.Id))
                {
                    owner.Enabled = false;
                }
            }
        }
    }

    private static void _pushToMesh(SkinnedRenderer target, SceneObject?[] bones)
    {
        if (target.Alive())
        {
            target.Bones = bones;
            target.Enabled = bones.Length > 0;
        }
    }
}
