namespace Ostrel.Game;

/// <summary>A particle system that goes on for ever, recorded step by step from when it has come into its stride.</summary>
public sealed class ParticleStepper
{
    private readonly List<Particle[]> container_ = [];

    /// <summary>The last recorded step.</summary>
    public int MaxID => container_.Count - 1;

    public ParticleStepper(ParticleSystem system)
    {
        system.Space = ParticleSpace.World;
        system.Pause();
        system.Clear();
        system.Emits = true;

        // A whole number of particles a second repeats itself after a second. Any other comes round later.
        var interval = system.Rate > 0 ? 1 / system.Rate : 0;
        var window = (int)(system.Rate * 10) % 10 > 0 ? 2 - interval : 1;
        var steps = Math.Max(0, (int)(window / OptimizerDef.kParticleStepTime));
        var before = (int)(interval / OptimizerDef.kParticleStepTime) + steps;
        for (var step = Math.Min(0, 1 - before); step <= steps; step++)
        {
            system.Advance(OptimizerDef.kParticleStepTime);
            if (step >= 0)
            {
                var particles = new Particle[system.Count];
                system.Read(particles);
                container_.Add(particles);
            }
        }

        system.Emits = false;
        system.Clear();
    }

    /// <summary>None beyond the recording.</summary>
    public Particle[]? at(int step, bool loops)
    {
        if (loops && step >= MaxID)
        {
            step = MaxID > 0 ? step % MaxID : 0;
        }

        return step < container_.Count ? container_[step] : null;
    }
}
