namespace Ostrel.Game;

/// <summary>Room in which the effects of a frame are put together. Main thread only, and nothing stays in it.</summary>
public static class OptimizerDef
{
    /// <summary>Of one effect.</summary>
    public const int kMaxParticleCount = 100;

    /// <summary>Seconds of an effect in each step.</summary>
    public const float kParticleStepTime = 0.025f;

    /// <summary>Sizes and colours that change over life only show when a little of it passes.</summary>
    public const float kCommitParticleTime = 0.005f;

    public static readonly Particle[] buffer_ = new Particle[3000];
    public static readonly Particle[] swapper_ = new Particle[1000];

    /// <summary>Lets the system show these particles and no others.</summary>
    public static void commit(ParticleSystem system, int count)
    {
        system.Most = count;
        system.Replace(buffer_, count);
        system.Advance(kCommitParticleTime);
    }
}
