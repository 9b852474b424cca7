namespace Ostrel.Game;

/// <summary>The particles that one moving effect has left behind so far.</summary>
public sealed class ParticleCollector
{
    public readonly Particle[] particles = new Particle[OptimizerDef.kMaxParticleCount];
    public int count;
}
