namespace Ostrel.Game;

/// <summary>
/// What one sees of a shot on its way. Its particles are drawn together with those of all shots like it; the rest of its template it
/// has for itself.
/// </summary>
public sealed class MotionParticleBatcher : Component, IMotionImitator
{
    /// <summary>What flies.</summary>
    public SceneObject? bullet_prefab_;

    private readonly List<Renderer> children_renderers_ = [];
    private MotionImitatorCollector? runner_;

    /// <summary>For each system the particles that move along with the shot.</summary>
    private ParticleCollector[] particle_collectors_ = [];

    /// <summary>For each system the seconds until its first particles come, and until the next one does.</summary>
    private float[] delays = [], timers = [];
    private bool flies;
    private Vector3 start_position, previous_position_, delta_position_;
    private Quaternion start_rotation, previous_rotation_;

    public Vector3 getPosition() => previous_position_;

    public Quaternion getRotation() => previous_rotation_;

    /// <summary>Begins a flight where the object stands now.</summary>
    public void resetComponent()
    {
        if (bullet_prefab_ == null)
        {
            return;
        }

        var runner = initComponentWithPrefab(bullet_prefab_);
        (start_position, start_rotation) = (previous_position_, previous_rotation_) = (Object.Position, Object.Rotation);
        delta_position_ = Vector3.Zero;
        flies = true;
        for (var i = 0; i < timers.Length; i++)
        {
            particle_collectors_[i].count = 0;
            delays[i] = runner.Configurators[i].delay;
            timers[i] = runner.Configurators[i].period;
        }

        emitDue(runner, 0);
        showTrails(true);
    }

    public int simulateParticle(int index, bool needDeltaPosition, ParticleSystem particleSystem, out Particle[] particles)
    {
        var own = particle_collectors_[index];
        particles = own.particles;
        if (needDeltaPosition)
        {
            delta_position_ = Object.Position - previous_position_;
            (previous_position_, previous_rotation_) = (Object.Position, Object.Rotation);
        }

        for (var i = 0; i < own.count; i++)
        {
            particles[i].Position += delta_position_;
        }

        particleSystem.Replace(particles, own.count);
        particleSystem.Advance(Frame.Delta);
        return own.count = particleSystem.Read(particles);
    }

    protected override void OnUpdate()
    {
        if (flies && runner_ is { } runner)
        {
            emitDue(runner, Frame.Delta);
        }
    }

    /// <summary>The flight is over. What it has left in the world fades there.</summary>
    protected override void OnDisabled()
    {
        flies = false;
        runner_?.removeObserver(this);
        showTrails(false);
    }

    /// <summary>Takes the template's collector. That of an earlier battle has gone.</summary>
    private MotionImitatorCollector initComponentWithPrefab(SceneObject template)
    {
        var runner = MotionOptimizer.Instance.getRunner(template);
        if (runner != runner_)
        {
            runner_ = runner;
            var count = runner.ParticleSystems.Count;
            (delays, timers) = (new float[count], new float[count]);
            particle_collectors_ = [.. runner.ParticleSystems.Select(static _ => new ParticleCollector())];
            initTrails(runner);
        }

        runner.addObserver(this);
        return runner;
    }

    /// <summary>Once: they stay with the shot, which is used again and again.</summary>
    private void initTrails(MotionImitatorCollector runner)
    {
        if (children_renderers_.Count > 0)
        {
            return;
        }

        foreach (var trail in runner.Trails)
        {
            var copy = trail.Copy(trail.Name, Object);
            copy.Active = true;
            copy.Get<TrailRenderer>()?.ReleasesObject = false;
            children_renderers_.AddRange(copy.GetAllInTree<Renderer>());
        }
    }

    private void showTrails(bool shown)
    {
        foreach (var renderer in children_renderers_)
        {
            if (renderer.Alive())
            {
                (renderer as LineRenderer)?.Clear();
                renderer.Enabled = shown;
                if (shown)
                {
                    Tween.RestartAll(renderer.Object);
                }
            }
        }
    }

    private void emitDue(MotionImitatorCollector runner, float seconds)
    {
        for (var i = 0; i < timers.Length; i++)
        {
            var how = runner.Configurators[i];
            if (delays[i] >= 0 && (delays[i] -= seconds) <= 0)
            {
                delays[i] = -1;
                emit(runner, i, ParticleShare.of(how.amount), start_position, start_rotation);
            }

            timers[i] -= seconds;
            if (timers[i] <= 0)
            {
                timers[i] += Math.Max(how.period, seconds);
                emit(runner, i, 1, Object.Position, Object.Rotation);
            }
        }
    }

    private void emit(MotionImitatorCollector runner, int index, int count, Vector3 position, Quaternion rotation)
    {
        var (system, how) = (runner.ParticleSystems[index], runner.Configurators[index]);
        if (how.space == ParticleSpace.World)
        {
            how.place(system, position, rotation);
            system.Emit(count);
            return;
        }

        // The system only makes them: what it shows is put together when all have moved. They will be moved along with the others.
        how.place(system, previous_position_, previous_rotation_);
        system.Clear();
        system.Emit(Math.Min(count, how.max - particle_collectors_[index].count));
        system.Pause();
        particle_collectors_[index].AddLast(OptimizerDef.swapper_.AsSpan(0, system.Read(OptimizerDef.swapper_)));
        system.Clear();
    }
}
