namespace Ostrel.Game;

/// <summary>The particles that one moving effect has left behind so far.</summary>
public sealed class ParticleCollector
{
    public const int kMaxParticleCount = 100;

    public readonly Particle[] particles = new Particle[kMaxParticleCount];
    public int count;

    /// <summary>As many as there is room for.</summary>
    public void AddLast(ReadOnlySpan<Particle> more)
    {
        more = more[..Math.Min(more.Length, kMaxParticleCount - count)];
        more.CopyTo(particles.AsSpan(count));
        count += more.Length;
    }
}
