namespace Ostrel.Game;

/// <summary>One particle system that goes from effect to effect, lets each emit where it is, and then shows the particles of all.</summary>
public sealed class MoveableParticleWapper
{
    /// <summary>Long enough to empty the system, too short for a new particle.</summary>
    private const float SettleTime = 0.001f;

    private readonly ParticleSystem particle_system_;
    private readonly int max_particles_;

    /// <summary>The particles move along with their effect.</summary>
    private readonly bool is_local_;

    /// <summary>Where the system stands in its template.</summary>
    private readonly Vector3 offset;
    private readonly Quaternion turn;
    private readonly Dictionary<IEffectProvider, ParticleCollector> collectors_ = [];
    private readonly Stack<ParticleCollector> unused = [];

    public MoveableParticleWapper(ParticleSystem system)
    {
        particle_system_ = system;
        is_local_ = system.Space == ParticleSpace.Local;
        max_particles_ = system.Most;
        (offset, turn) = (system.Object.Position, system.Object.Rotation);
        system.Looping = true;
        system.Space = ParticleSpace.World;
        system.Pause();
        system.Clear();
    }

    public void addProvider(IEffectProvider provider)
    {
        if (!collectors_.ContainsKey(provider))
        {
            var collector = unused.Count > 0 ? unused.Pop() : new ParticleCollector();
            collector.count = 0;
            collectors_.Add(provider, collector);
        }
    }

    public void removeProvider(IEffectProvider provider)
    {
        if (collectors_.Remove(provider, out var collector))
        {
            unused.Push(collector);
        }
    }

    public void updateParticles(float seconds)
    {
        var system = particle_system_;
        var total = 0;
        system.Most = max_particles_;
        foreach (var (provider, collector) in collectors_)
        {
            if (!is_local_)
            {
                system.Object.Place(provider.position + Space.Rotate(provider.rotation, offset), Space.Combine(provider.rotation, turn));
            }

            system.Clear();
            system.Advance(SettleTime);
            system.Replace(collector.particles, collector.count);
            system.Advance(seconds);
            total = collect(provider, collector, system.Read(OptimizerDef.swapper_), total);
        }

        system.Object.Place(offset, turn);

        // Where one dies just now, a new one would come, in the middle of the map.
        system.Emits = false;
        OptimizerDef.commit(system, total);
        system.Emits = true;
    }

    private int collect(IEffectProvider provider, ParticleCollector collector, int read, int total)
    {
        var (swapper, buffer) = (OptimizerDef.swapper_, OptimizerDef.buffer_);
        collector.count = Math.Min(read, collector.particles.Length);
        swapper.AsSpan(0, collector.count).CopyTo(collector.particles);
        for (var i = 0; i < read && total < buffer.Length; i++)
        {
            if (!ParticleShare.shows(swapper[i], read))
            {
                continue;
            }

            buffer[total] = swapper[i];
            if (is_local_)
            {
                buffer[total].Position = provider.position + Space.Rotate(provider.rotation, swapper[i].Position);
            }

            total++;
        }

        return total;
    }
}
