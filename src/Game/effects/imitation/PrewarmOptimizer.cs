namespace Ostrel.Game;

/// <summary>The imitators of a battle: one for each template, made when it is first asked for. Shows them once a frame.</summary>
public sealed class PrewarmOptimizer : Component
{
    private const string RootName = "_Particle_System_Explode_Root_";

    private static PrewarmOptimizer? optimizer_instance_;

    private readonly Dictionary<SceneObject, Iimitator> imitator_mapper_ = [];

    public static PrewarmOptimizer Instance
    {
        get
        {
            if (!optimizer_instance_.Alive())
            {
                optimizer_instance_ = new SceneObject(RootName).Add<PrewarmOptimizer>();
            }

            return optimizer_instance_;
        }
    }

    /// <param name="isFixed">From a recording. Only the first one who asks for a template decides.</param>
    public Iimitator getRunner(SceneObject template, bool isFixed)
    {
        if (!imitator_mapper_.TryGetValue(template, out var imitator))
        {
            imitator_mapper_.Add(template, imitator = isFixed ? new KeepImitator(template, Object) : new OnceImitator(template, Object));
        }

        return imitator;
    }

    public static void cleanupAll()
    {
        if (optimizer_instance_.Alive())
        {
            optimizer_instance_.imitator_mapper_.Clear();
            optimizer_instance_.Object.release();
        }

        optimizer_instance_ = null;
    }

    /// <summary>When everything has moved.</summary>
    protected override void OnLateUpdate()
    {
        foreach (var (template, imitator) in imitator_mapper_)
        {
            if (!template.Alive())
            {
                imitator_mapper_.Remove(template);
            }
            else if (imitator.isAlive())
            {
                imitator.onStepEvent();
                imitator.onStepDoneEvent(Frame.Delta);
            }
            else
            {
                imitator.cleanup();
            }
        }
    }
}
