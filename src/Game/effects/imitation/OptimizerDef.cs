namespace Ostrel.Game;

/// <summary>Room in which the effects of a frame are put together. Main thread only, and nothing stays in it.</summary>
public static class OptimizerDef
{
    public const int kCacheMaxParticle = 3000;
    public const int kSwapperMaxParticle = 1000;

    /// <summary>Seconds of an effect in each step.</summary>
    public const float kParticleStepTime = 0.025f;

    /// <summary>Sizes and colours that change over life only show when a little of it passes.</summary>
    public const float kCommitParticleTime = 0.005f;

    /// <summary>Nothing shows below the ground.</summary>
    public const float kMinYOffset = 0.23f;

    public static readonly Particle[] buffer_ = new Particle[kCacheMaxParticle];
    public static readonly Particle[] swapper_ = new Particle[kSwapperMaxParticle];

    /// <summary>Puts an effect's particles, as they are to be seen at its place, behind those that are in the buffer already.</summary>
    /// <param name="growth">How much larger each is than it was recorded.</param>
    /// <returns>How many are in the buffer now.</returns>
    public static int gather(ReadOnlySpan<Particle> particles, in Matrix4x4 place, float growth, int count)
    {
        for (var i = 0; i < particles.Length && count < buffer_.Length; i++)
        {
            if (ParticleShare.shows(particles[i], particles.Length))
            {
                ref var shown = ref buffer_[count++];
                shown = particles[i];
                shown.Size *= growth;
                shown.Position = Vector3.Transform(shown.Position, place);
                shown.Position.Y = Math.Max(shown.Position.Y, kMinYOffset);
            }
        }

        return count;
    }

    /// <summary>Lets the system show these particles and no others.</summary>
    public static void commit(ParticleSystem system, int count)
    {
        system.Most = count;
        system.Replace(buffer_, count);
        system.Advance(kCommitParticleTime);
    }

    public static void cleanup()
    {
        Array.Clear(buffer_);
        Array.Clear(swapper_);
    }
}
