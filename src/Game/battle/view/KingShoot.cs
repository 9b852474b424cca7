namespace Ostrel.Game;

/// <summary>What a king sends: it flies straight to where its target stood and shows its hit there.</summary>
public sealed class KingShoot : Component
{
    private const float ArrivalDistance = 0.3f;

    public SceneObject? m_effectHit;
    public float m_speed = 40;

    /// <summary>The longest flight, in seconds.</summary>
    public float m_life = 2;

    /// <summary>How long the hit shows, in seconds.</summary>
    public float m_hitLife = 0.5f;

    private KingTrailTarget? m_target;
    private Vector3 target_;
    private bool move_;

    public void init(KingTrailTarget target)
    {
        m_target = target;
        target_ = target.Object.Position;
        target.destroyTrailEffect(m_life, Object);
        if (target_ != Object.Position)
        {
            Object.Rotation = Space.LookAlong(target_ - Object.Position);
        }

        fly(true);
    }

    protected override void OnCreated() => m_effectHit?.CreatePool(ObjectPool.kMinPoolLength);

    protected override void OnUpdate()
    {
        if (!move_)
        {
            return;
        }

        var distance = Vector3.Distance(Object.Position, target_);
        Object.Position += Object.Forward * Math.Min(m_speed * ArcFlight.pace * Frame.Delta, distance);
        if (distance < ArrivalDistance)
        {
            arrive();
        }
    }

    protected override void OnDisabled() => (move_, m_target) = (false, null);

    private void arrive()
    {
        fly(false);
        if (m_effectHit != null && m_target.Alive())
        {
            m_target.destroyTrailEffect(m_hitLife, m_effectHit.Spawn(Emitter.Root, target_, Object.Rotation, true));
        }
    }

    /// <summary>The dust on its way settles when it has arrived; all else goes at once.</summary>
    private void fly(bool flies)
    {
        move_ = flies;
        foreach (var part in Object.Children)
        {
            if (part.Get<ParticleSystem>() is { } system)
            {
                system.Emits = flies;
            }
            else
            {
                part.Active = flies;
            }
        }
    }
}
