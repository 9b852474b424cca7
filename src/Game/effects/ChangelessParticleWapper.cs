namespace Ostrel.Game;

/// <summary>One particle system, played through once and recorded step by step.</summary>
public sealed class ChangelessParticleWapper
{
    /// <summary>Ends a recording whose system would never come to rest.</summary>
    private const int MostSteps = 400;

    private readonly ParticleSystem particle_system_;
    private readonly Renderer? renderer_;
    private readonly List<Particle[]> particles_ = [];

    /// <summary>The particles move along with their effect.</summary>
    private readonly bool is_local_;
    private readonly bool is_loop_;
    private readonly bool lies;

    public ChangelessParticleWapper(ParticleSystem system)
    {
        particle_system_ = system;
        renderer_ = system.Get<Renderer>();
        is_local_ = system.Space == ParticleSpace.Local;
        is_loop_ = system.Looping;
        lies = renderer_ is ParticleRenderer { Flat: true };
        record();
        cleanup();
    }

    /// <summary>The particles of a step; none when the effect is over.</summary>
    public Particle[]? getParticles(int stepIdx)
    {
        if (is_loop_ && particles_.Count > 0 && stepIdx >= 0)
        {
            stepIdx %= particles_.Count;
        }

        return stepIdx < 0 || stepIdx >= particles_.Count ? null : particles_[stepIdx];
    }

    public void show(List<IEffectProvider> providers)
    {
        var count = 0;
        foreach (var provider in providers)
        {
            if (getParticles(provider.stepIndex) is { } particles)
            {
                count = place(particles, provider, count);
            }
        }

        if (count == 0)
        {
            cleanup();
            return;
        }

        if (renderer_ != null)
        {
            renderer_.Enabled = true;
        }

        OptimizerDef.commit(particle_system_, count);
    }

    public void cleanup()
    {
        if (renderer_ is { Enabled: true })
        {
            renderer_.Enabled = false;
        }
    }

    private void record()
    {
        var system = particle_system_;
        system.Space = ParticleSpace.World;
        system.Looping = false;
        system.Pause();
        system.Clear();
        while (particles_.Count < MostSteps)
        {
            system.Advance(OptimizerDef.kParticleStepTime);
            if (!system.Emits && system.Count == 0)
            {
                break;
            }

            var step = new Particle[system.Count];
            system.Read(step);
            particles_.Add(step);
            if (system.Time >= system.Duration)
            {
                system.Emits = false;
            }
        }

        // A last step of which nothing is left when it is drawn would let whatever goes on blink.
        while (particles_.Count > 1 && Array.TrueForAll(particles_[^1], static particle => particle.Remaining <= OptimizerDef.kCommitParticleTime))
        {
            particles_.RemoveAt(particles_.Count - 1);
        }

        system.Emits = false;
        system.Clear();
        system.Time = 0;
    }

    private int place(Particle[] particles, IEffectProvider provider, int count)
    {
        var (position, rotation) = is_local_ ? (provider.position, provider.rotation) : (provider.originalPosition, provider.origianlRotation);
        var size = provider.size;

        // What lies on the ground covers all of a larger area; what flies about there stays what it is, or it would hide the units.
        var growth = lies || size.Y == size.X ? size.X : MathF.Sqrt(size.X);
        var place = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);
        return OptimizerDef.gather(particles, place, growth, count);
    }
}
