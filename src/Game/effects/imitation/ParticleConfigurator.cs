namespace Ostrel.Game;

/// <summary>How a particle system of a template emits, read before its copy begins to emit for others.</summary>
public sealed class ParticleConfigurator
{
    /// <summary>The most that the template shows at a time.</summary>
    public readonly int max;

    /// <summary>As many as there are when it has been at work for a while.</summary>
    public readonly int amount;

    /// <summary>All particles come at once.</summary>
    public readonly bool bursts;

    public readonly float delay, duration;

    /// <summary>In the template.</summary>
    public readonly Vector3 position;
    public readonly Quaternion rotation;
    public readonly ParticleSpace space;
    private readonly float rate_;

    /// <summary>Seconds from one particle to the next. Whoever wants to see fewer waits longer.</summary>
    public float period => 1 / (rate_ * ParticleShare.part);

    /// <summary>From now on the system emits only what it is told to.</summary>
    public ParticleConfigurator(ParticleSystem system)
    {
        (max, delay, duration, space) = (system.Most, system.Delay, system.Duration, system.Space);
        (position, rotation) = (system.Object.Position, system.Object.Rotation);
        rate_ = Math.Max(system.Rate, 0.01f);
        amount = Math.Clamp((int)(system.Life * rate_), 1, Math.Max(1, max));
        bursts = duration <= system.Life && system.Rate > max;
        (system.Emits, system.Looping, system.Space, system.Most) = (false, true, ParticleSpace.World, OptimizerDef.swapper_.Length);
        system.Clear();
        system.Pause();
    }

    /// <summary>Brings the system to where it belongs in a template that stands here.</summary>
    public void place(ParticleSystem system, Vector3 here, Quaternion turn) =>
        system.Object.Place(here + Space.Rotate(turn, position), Space.Combine(turn, rotation));
}
