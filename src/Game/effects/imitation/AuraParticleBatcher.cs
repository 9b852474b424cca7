namespace Ostrel.Game;

/// <summary>Lies on the ground below a unit, or stands over its head, for as long as one sees it live.</summary>
public sealed class AuraParticleBatcher : Component, IImitatorMounter
{
    /// <summary>What it shows.</summary>
    public SceneObject bullet_prefab_;

    public bool isOverHead;

    /// <summary>Its own copies of what is no particles.</summary>
    private readonly List<SceneObject> kids_ = [];
    private Agent? agent_;
    private Iimitator? imitator_;
    private bool is_alive_;
    private int step_id_;
    private float life_timer_;

    /// <summary>Only while it shows on a unit.</summary>
    private Agent unit => agent_!;
    private Vector3 place => unit.transform.Position + new Vector3(0, isOverHead ? unit.monster_data.headerYOffset : 0, 0);

    public int getID() => Id;

    public bool isAlive() => is_alive_;

    public bool isLoop() => true;

    public int getStepID() => step_id_;

    public float lifeTimer() => life_timer_;

    /// <summary>As large as the unit; it doesn't turn with it.</summary>
    public Matrix4x4 getMatrix() => Matrix4x4.CreateScale(unit.bodySize) * Matrix4x4.CreateTranslation(place);

    public void onStepDone(float deltaTime)
    {
        life_timer_ += deltaTime;
        step_id_ += Frame.EffectSteps;
        for (var i = 0; i < kids_.Count; i++)
        {
            var source = imitator_!.UnParticleRenderers[i];
            kids_[i].Place(place + source.Position * unit.bodySize, source.Rotation);
        }
    }

    /// <summary>The unit tells when it is seen. Each time the effect begins anew.</summary>
    public void show(bool shown)
    {
        if (shown == is_alive_ || bullet_prefab_ == null)
        {
            return;
        }

        (is_alive_, step_id_, life_timer_) = (shown, 0, 0);
        if (shown)
        {
            initComponent().addMounter(this);
        }
        else
        {
            imitator_?.removeMounter(this);
        }

        foreach (var kid in kids_)
        {
            kid.Active = shown;
        }
    }

    protected override void OnUpdate()
    {
        if (agent_ == null)
        {
            agent_ = Object.GetInAncestors<Agent>();
            agent_?.registerAura(this);
        }
    }

    /// <summary>It may come back on another unit.</summary>
    protected override void OnDisabled()
    {
        show(false);
        agent_?.removeAura(this);
        agent_ = null;
    }

    private Iimitator initComponent()
    {
        var imitator = PrewarmOptimizer.Instance.getRunner(bullet_prefab_, true);
        if (imitator != imitator_)
        {
            imitator_ = imitator;
            kids_.ForEach(static kid => kid.release());
            kids_.Clear();
            kids_.AddRange(imitator.UnParticleRenderers.Select(source => source.Copy(source.Name, Object)));
        }

        return imitator;
    }
}
