namespace Ostrel.Game;

/// <summary>What a shot, a hit or a death shows, once each time. The particles of all uses of a template are drawn together.</summary>
public sealed class ExplodeParticleBatcher : Component, IImitatorMounter
{
    /// <summary>What it shows.</summary>
    public SceneObject? prefab_;

    /// <summary>Its own copies of what is no particles.</summary>
    private readonly List<SceneObject> renderer_ = [];
    private Iimitator? imitator_;

    /// <summary>A template without parts is shown as it is.</summary>
    private SceneObject? runner_entity_;
    private bool is_alive_;
    private int step_id_;
    private float life_timer_;
    private Matrix4x4 local2world_ = Matrix4x4.Identity;

    /// <summary>Plays from a recording instead of emitting anew. Counts before the first start.</summary>
    public bool IsFixedImitator { get; set; } = true;

    public int getID() => Id;

    public bool isAlive() => is_alive_;

    public bool isLoop() => false;

    public int getStepID() => step_id_;

    public float lifeTimer() => life_timer_;

    public Matrix4x4 getMatrix() => local2world_;

    public void onStepDone(float deltaTime)
    {
        life_timer_ += deltaTime;
        step_id_ += Frame.EffectSteps;
        takePlace();
    }

    /// <summary>Begins where its object stands now.</summary>
    public void initComponent()
    {
        takePlace();
        initProtoData();
        if (imitator_ != null)
        {
            (step_id_, is_alive_, life_timer_) = (0, true, 0);

            // Whoever has joined already begins anew, too.
            imitator_.removeMounter(this);
            imitator_.addMounter(this);
            resetTrailsAnimation(true);
        }
    }

    /// <summary>Shows or hides what is no particles.</summary>
    public void resetComponent(bool enable) => resetTrailsAnimation(enable);

    protected override void OnDisabled()
    {
        imitator_?.removeMounter(this);
        (is_alive_, step_id_, life_timer_) = (false, 0, 0);
        resetTrailsAnimation(false);
    }

    private void takePlace() => local2world_ = Matrix4x4.CreateFromQuaternion(Object.Rotation) * Matrix4x4.CreateTranslation(Object.Position);

    /// <summary>Once in a battle: the imitators of an earlier one have gone.</summary>
    private void initProtoData()
    {
        if (prefab_ == null)
        {
            return;
        }

        if (prefab_.Children.Count == 0)
        {
            runner_entity_ ??= prefab_.Copy(prefab_.Name, Object);
            return;
        }

        var imitator = PrewarmOptimizer.Instance.getRunner(prefab_, IsFixedImitator);
        if (imitator != imitator_)
        {
            imitator_ = imitator;
            renderer_.ForEach(static copy => copy.release());
            renderer_.Clear();
            renderer_.AddRange(imitator.UnParticleRenderers.Select(source => source.Copy(source.Name, Object)));
        }
    }

    private void resetTrailsAnimation(bool enable)
    {
        foreach (var copy in renderer_)
        {
            copy.Active = enable;
            if (enable)
            {
                (copy.Get<Renderer>() as LineRenderer)?.Clear();
                Tween.RestartAll(copy);
            }
        }
    }
}
