/*
 * Keeps a dictionary from template to collector on a single root object, which Instance creates on
 * demand. Flights fetch their collector through getRunner and register with it; the late update
 * then has each collector gather and redraw their particles.
 */
namespace Ostrel.Game;

/// <summary>The collectors of a battle: one for each template that flies, made when it is first asked for.</summary>
public sealed class MotionOptimizer : Component
{
    private const string RootName = "_Particle_System_Motion_Root_";

    private static MotionOptimizer? optimizer_instance_;

    private readonly Dictionary<SceneObject, MotionImitatorCollector> motion_mapper_ = [];

    public static MotionOptimizer Instance
    {
        get
        {
            if (!optimizer_instance_.Alive())
            {
                optimizer_instance_ = new SceneObject(RootName).Add<MotionOptimizer>();
            }

            return optimizer_instance_;
        }
    }

    public MotionImitatorCollector getRunner(SceneObject template)
    {
        if (!motion_mapper_.TryGetValue(template, out var collector))
        {
            motion_mapper_.Add(template, collector = new MotionImitatorCollector(template, Object));
        }

        return collector;
    }

    /// <summary>
    /// Drops the collectors along with the root they hang under. The next use of Instance builds a
    /// new root, and a shot that is reset then gets another collector and sizes its arrays anew.
    /// </summary>
    public static void cleanupAll()
    {
        if (optimizer_instance_.Alive())
        {
            optimizer_instance_.motion_mapper_.Clear();
            optimizer_instance_.Object.release();
        }

        optimizer_instance_ = null;
    }

    /// <summary>When everything has moved.</summary>
    protected override void OnLateUpdate()
    {
        foreach (var collector in motion_mapper_.Values)
        {
            collector.updateParticleRenderer();
        }
    }
}
