namespace Ostrel.Game;

/// <summary>
/// Draws all units of one kind together: who comes into sight hands over its renderer and is shown by its kind's. Main thread only.
/// </summary>
public static class CombinerManager
{
    /// <summary>Names the source in the log.</summary>
    public const string kFileName = "RendererCombiner";

    /// <summary>Frames a second. With fewer, changes wait for a while.</summary>
    public const int kLowFrameRate = 15;

    private const string HolderName = "__RENDER_COMBINER__";

    private static readonly Dictionary<string, RenderManager> render_manager_ = [];
    private static readonly List<string> hide_renderer_ = [];

    private static Combiner? combiner_;
    private static SceneObject? combiner_holder_;

    public static void initManager()
    {
        if (!combiner_holder_.Alive())
        {
            render_manager_.Clear();
            combiner_holder_ = new SceneObject(HolderName);
            combiner_ = combiner_holder_.Add<Combiner>();
            combiner_.initComponent();
        }
    }

    /// <summary>The unit shows itself until the picture of its kind has it.</summary>
    /// <returns>False for a unit that has to go on with it.</returns>
    public static bool addRenderer(SkinnedRenderer renderer)
    {
        if (!combiner_.Alive() || !renderer.Alive() || renderer.SharedMaterial is not { } material || renderer.Mesh is not { } mesh)
        {
            return false;
        }

        if (!render_manager_.TryGetValue(material.Name, out var manager))
        {
            render_manager_.Add(material.Name, manager = new RenderManager(combiner_, renderer, mesh, material));
        }

        if (!manager.shows(renderer))
        {
            return false;
        }

        manager.addRenderer(renderer);
        return true;
    }

    /// <summary>The unit stays hidden until it shows itself.</summary>
    public static void removeRenderer(SkinnedRenderer renderer)
    {
        renderer.Enabled = false;
        if (combiner_.Alive() && renderer.SharedMaterial is { } material && render_manager_.TryGetValue(material.Name, out var manager))
        {
            manager.removeRenderer(renderer);
        }
    }

    /// <summary>Forgets the kinds of which nobody is left.</summary>
    public static void recombine()
    {
        foreach (var (name, manager) in render_manager_)
        {
            if (!manager.isAlive())
            {
                hide_renderer_.Add(name);
                combiner_?.removeRequest(manager.ID);
                manager.release();
            }
        }

        hide_renderer_.ForEach(static name => render_manager_.Remove(name));
        hide_renderer_.Clear();
    }

    /// <summary>Returns when the combiner's thread has ended.</summary>
    public static void finiManager()
    {
        foreach (var manager in render_manager_.Values)
        {
            manager.release();
        }

        render_manager_.Clear();
        if (combiner_.Alive())
        {
            combiner_.cleanupComponent();
        }

        combiner_holder_.release();
        (combiner_, combiner_holder_) = (null, null);
    }
}
