namespace Ostrel.Game;

/// <summary>Emits for one use of a template.</summary>
public sealed class MounterHelper(List<ParticleSystem> systems, List<ParticleConfigurator> configurators)
{
    /// <summary>For each system the seconds until it emits again; none for one that has emitted all.</summary>
    private readonly float?[] timers_ = new float?[systems.Count];

    public IImitatorMounter? Mounter { get; private set; }

    public void begin(IImitatorMounter mounter)
    {
        Mounter = mounter;
        for (var i = 0; i < timers_.Length; i++)
        {
            timers_[i] = configurators[i].delay + (configurators[i].bursts ? 0 : configurators[i].period);
        }
    }

    public void update(float seconds)
    {
        if (Mounter is not { } mounter || !mounter.isAlive())
        {
            return;
        }

        for (var i = 0; i < timers_.Length; i++)
        {
            var how = configurators[i];
            if (timers_[i] is not { } left || (!how.bursts && mounter.lifeTimer() > how.duration))
            {
                continue;
            }

            left -= seconds;
            timers_[i] = left;
            if (left <= 0)
            {
                timers_[i] = how.bursts ? null : how.delay + how.period;
                var place = mounter.getMatrix();
                how.place(systems[i], place.Translation, Quaternion.CreateFromRotationMatrix(place));
                systems[i].Emit(how.bursts ? ParticleShare.of(how.max) : 1);
            }
        }
    }
}
