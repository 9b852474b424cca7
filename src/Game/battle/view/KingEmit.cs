namespace Ostrel.Game;

/// <summary>
/// What one deed of a king shows. Armed, it waits for his arm, then it sounds, flares up where it hangs on him, shakes the
/// camera and sends its shot to the target.
/// </summary>
public sealed class KingEmit : Component
{
    private const float SlowestSpeed = 0.09f, FastestSpeed = 10;

    /// <summary>Shows at the king.</summary>
    public SceneObject? m_effectShoot;

    /// <summary>Flies to the target.</summary>
    public SceneObject? m_effectShootTrail;

    /// <summary>Seconds before a posted one fires.</summary>
    public float m_startTime = 1;

    /// <summary>How long its effect shows, and after how long it fires again when it is to go on; in seconds.</summary>
    public float m_time = 3;
    public SoundName? Sound;
    public float audio_delay_;

    private SkillCameraShake? camShake_;
    private float startTime_;
    private bool loop_;
    private bool init_;
    private float speed_ = 1;
    private SceneObject? shootInstance_;
    private float shootLeft;

    /// <summary>Where its shots fly.</summary>
    public KingTrailTarget? m_target { get; set; }

    /// <summary>Fires after its delay.</summary>
    /// <param name="loop">Again and again, until it is closed.</param>
    public void post(bool loop, SkillCameraShake? camShake) => arm(m_startTime / speed_, loop, camShake);

    /// <summary>Fires in its next frame.</summary>
    public void trigger(bool loop, SkillCameraShake? camShake) => arm(-1, loop, camShake);

    public void close()
    {
        init_ = false;
        closeShootEffect();
    }

    public void closeShootEffect()
    {
        if (camShake_.Alive())
        {
            camShake_.stop();
        }

        shootInstance_?.Recycle();
        shootInstance_ = null;
    }

    /// <summary>Of 1, the speed for which its times are made.</summary>
    public void setSpeed(float speed)
    {
        var valid = speed is >= SlowestSpeed and <= FastestSpeed;
        Logger.Assert(valid, "Invalid speed:" + speed);
        speed_ = valid ? speed : speed_;
    }

    protected override void OnCreated()
    {
        m_effectShoot?.CreatePool(ObjectPool.kMinPoolLength);
        m_effectShootTrail?.CreatePool(ObjectPool.kMinPoolLength);
    }

    protected override void OnUpdate()
    {
        if (shootInstance_ != null && (shootLeft -= Frame.Delta) <= 0)
        {
            closeShootEffect();
        }

        if (!init_)
        {
            return;
        }

        if (startTime_ <= 0)
        {
            fire();
        }

        startTime_ -= Frame.Delta;
    }

    protected override void OnDisabled() => close();

    private void arm(float startTime, bool loop, SkillCameraShake? camShake) => (startTime_, loop_, camShake_, init_) = (startTime, loop, camShake, true);

    private void fire()
    {
        if (Sound != null)
        {
            AudioManager.playAudioAt(Sound.ID, Object.Position, audio_delay_);
        }

        if (m_effectShoot != null)
        {
            closeShootEffect();
            shootInstance_ = m_effectShoot.Spawn(Emitter.Root, Object.Position, Object.Rotation, true);
            shootLeft = m_time / speed_;
        }

        if (camShake_.Alive())
        {
            camShake_.shake();
        }

        if (m_effectShootTrail != null && m_target.Alive())
        {
            shoot(m_effectShootTrail, m_target);
        }

        init_ = loop_;
        startTime_ = m_time / speed_;
    }

    private void shoot(SceneObject shot, KingTrailTarget target)
    {
        var way = target.Object.Position - Object.Position;
        if (way.X != 0 || way.Z != 0)
        {
            shot.Spawn(Emitter.Root, Object.Position, Space.LookAlong(way with { Y = 0 }), true).Get<KingShoot>()?.init(target);
        }
    }
}
